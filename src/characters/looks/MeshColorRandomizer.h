#pragma once

#include "characters/looks/SlotLooks.h"

ENUM(ColorType, Skin = 0, Hair = 1, Custom = 2);

/// Gives slots a colour: one of its own, or for skin and hair the one it was given, else one of RandomColorManager.
class MeshColorRandomizer : public SlotLooks {
    COMPONENT(MeshColorRandomizer, SlotLooks);

  public:
    ColorType type = ColorType::Skin;
    std::vector<Color> customColors;
    Color _colorToApply{1, 1, 1, 1};  ///< white: none was given

    Color ColorToApply() const { return _colorToApply; }
    void SetColor();

  protected:
    void OnStarted() override;
};

/// Takes the colour that the first active one of others has chosen, so that two parts match.
class MeshColorFollower : public SlotLooks {
    COMPONENT(MeshColorFollower, SlotLooks);

  public:
    std::vector<Ref<MeshColorRandomizer>> colorRandomizers;
    void SetFollowColor();  ///< a moment later, when they have chosen

  protected:
    void OnStarted() override { SetFollowColor(); }

  private:
    void SetColor();
};

/// Colours that go together.
struct ColorPaket {
    RECORD(ColorPaket);
    std::vector<Color> colors;  ///< for the slots, in their order
};

/// Draws a set of colours for its slots.
class MeshColorRandomizerPaketan : public SlotLooks {
    COMPONENT(MeshColorRandomizerPaketan, SlotLooks);

  public:
    std::vector<ColorPaket> paketColors;
    std::vector<Color> colorsToApply;  ///< the drawn set
    void SetColors();

  protected:
    void OnStarted() override { SetColors(); }
};
