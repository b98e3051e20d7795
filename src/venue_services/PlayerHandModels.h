// The models of hands to choose from, by gender and kind, and the colours of skin. The player's own hands and those
// in cutscenes are put on in the same way.
#pragma once

#include "engine/World.h"

using namespace engine;

/// A colour of skin that can be chosen.
struct SkinColor {
    RECORD(SkinColor);
    int colorID = 0;    ///< in the save
    std::string color;  ///< of the palette
};

/// Of a list; empty for one that it doesn't have.
std::string FindSkinColor(const std::vector<SkinColor>& skins, int colorID);

class PlayerHandModels : public Component {
    COMPONENT(PlayerHandModels, Component);

  public:
    Ref<Object> defaultHandSkin;  ///< in view until the save is read
    Ref<Object> handModelRoot;
    std::vector<Asset<Template>> maleHandPrefabs, femaleHandPrefabs;  ///< by kind
    std::vector<SkinColor> skinMaterial;

    void LoadCurrentHandSkin();  ///< the one in the save
    void SetHandModel(int gender, int type, int skinColor);
    /// Empty for a kind that doesn't exist.
    Asset<Template> GetHandModel(int gender, int type) const;
    void SetSkinColor(int skinID);

  protected:
    PlayerHandModels() = default;
    virtual Ref<Object> CurrentHand() const = 0;
    /// In place of the one before, which is gone already.
    virtual void UseHand(const Ref<Object>& hand) = 0;
};
