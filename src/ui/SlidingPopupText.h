#pragma once

#include "core/animation/TweenAnimationData.h"
#include "ui/BasePopupTextTemplate.h"

/// A short text that slides in from the side, stays a while and slides out again. It runs on while the game is paused.
class SlidingPopupText : public BasePopupTextTemplate {
    COMPONENT(SlidingPopupText, BasePopupTextTemplate);

  public:
    Vec2 hiddenPosition{-700, 0}, shownPosition{0, 0};  ///< anchored
    float slideDuration = 0.35f;                        ///< seconds

  protected:
    void AnimateIn() override;
    void AnimateHold() override;

  private:
    void HoldOver();
    int holdTimer = -1;
};
