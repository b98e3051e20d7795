#pragma once

#include "engine/World.h"

namespace engine {
class CanvasGroup;
class Slider;
}  // namespace engine
class AnimationOpenClose;
class UITextLanguage;
using namespace engine;

/// The health of the boss that the player fights, on the HUD. Hidden at first.
class EnemyBossHealthDisplay : public Component {
    COMPONENT(EnemyBossHealthDisplay, Component);

  public:
    Ref<UITextLanguage> nameTag, healtText;
    Ref<Slider> healthSlider;
    Ref<AnimationOpenClose> uiAnimator;
    Ref<CanvasGroup> canvasGroup;

    void SetBossHP(int value, const std::string& enemyName);  ///< full; the name is a text key
    void UpdateBossHealthUI(int value);                       ///< what is left
    void DisplayHealth();
    void HideHealth(bool instant);

  protected:
    void OnCreated() override { HideHealth(true); }
};
