// Level and XP on the HUD.
#pragma once

#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

using namespace engine;

class LevelXPUI : public Component {
    COMPONENT(LevelXPUI, Component);

  public:
    Ref<Text> lvlText;
    Ref<Slider> xpBar;  ///< 0 to 1
    Ref<Text> xpProgressText;
    Ref<Object> _maxLvel;  ///< shown at the highest level

  protected:
    void OnStarted() override;

  private:
    void Refresh(float);
};
