// A bar that floats over something in the world and faces the player: an enemy's health, a fire, the work
// left on a repair. The template combat/health-bar is one.
#pragma once

#include "characters/LookAtCamScript.h"

namespace engine {
class CanvasGroup;
class Image;
}  // namespace engine
class AnimationOpenClose;

class EnemyHealthDisplay : public LookAtCamScript {
    COMPONENT(EnemyHealthDisplay, LookAtCamScript);

  public:
    Ref<Image> healthSlider;  ///< the bar's filled part
    Ref<AnimationOpenClose> uiAnimator;
    Ref<CanvasGroup> canvasGroup;
    bool isHealthBarActive = false;

    void DisplayHealth();
    void HideHealth(bool instant);
    void SetHP(float value);           ///< full
    void UpdateHealthUI(float value);  ///< what is left
    void UpdateLookAtPlayer() override;  ///< level, also beside the middle of the picture

  private:
    float full = 1;
};
