// The player's hands in view, as they were chosen in the wardrobe: one model for each gender and kind, tinted to
// the colour of the skin.
#pragma once

#include "engine/World.h"

using namespace engine;

/// A colour of skin that can be chosen.
struct SkinColor {
    RECORD(SkinColor);
    int colorID = 0;  ///< in the save
    std::string color;  ///< of the palette
};

/// On every model of a hand.
class PlayerHandSkin : public Component {
    COMPONENT(PlayerHandSkin, Component);

  public:
    Ref<Object> CloverBracelet, FightingBracelet;

    /// Empty: the one in the save.
    void ChangeSkinColor(std::string color);
    void isUsingCloverBracelete(bool on) { Show(CloverBracelet, on); }
    void isUsingFightingBracelet(bool on) { Show(FightingBracelet, on); }

  protected:
    void OnStarted() override;

  private:
    static void Show(const Ref<Object>& bracelet, bool on);
};

class PlayerHandChangeSystem : public Component {
    COMPONENT(PlayerHandChangeSystem, Component);

  public:
    Ref<Object> defaultHandSkin;   ///< in view until the save is read
    Ref<Object> handModelDisplay;  ///< a stand that the wardrobe shows
    Ref<Object> handModelRoot;
    std::vector<Asset<Template>> maleHandPrefabs, femaleHandPrefabs;  ///< by kind
    std::vector<SkinColor> skinMaterial;

    void LoadCurrentHandSkin();
    void SetHandModel(int gender, int type, int skinColor);
    /// Empty for a kind that doesn't exist.
    Asset<Template> GetHandModel(int gender, int type) const;
    void SetSkinColor(int skinID);
    std::string FindSkinColor(int skinID) const;  ///< empty for one that doesn't exist

  private:
    void UseHand(const Ref<Object>& hand);
};
