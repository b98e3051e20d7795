// The player's health, level and XP on the HUD.
#pragma once

#include "engine/World.h"

namespace engine {
class Slider;
class Text;
}
using namespace engine;

class PlayerStatUI : public Component {
    COMPONENT(PlayerStatUI, Component);

  public:
    Ref<Slider> healtPointSlide;
    Ref<Text> healthText;
    Ref<Slider> expSlider;
    Ref<Text> lvlText;
    Ref<Text> xpProgressText;
    Ref<Object> maxLevelText;  ///< in place of the XP when no more can be gained

    void UpdateHPVisual();
    void UpdateXPVisual(float prog = 0);  ///< reads the level manager, whatever the number

  protected:
    void OnStarted() override;
};
