#pragma once

#include "engine/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Rect.h"

using namespace engine;

struct AnimateComponent {
    RECORD(AnimateComponent);
    Ref<Rect> component;
    Ref<CanvasGroup> canvasGroup;  ///< fades in when set
    Vec3 EndPos{0}, StartPos{0};   ///< anchored; z doesn't count
    float animationDuration = 0, animationDelay = 0;  ///< seconds
    Easing easingType = Easing::Linear;
};

/// Slides and fades the parts of a screen into place, a second after it came.
class MainMenuUIAnimator : public Component {
    COMPONENT(MainMenuUIAnimator, Component);

  public:
    std::vector<AnimateComponent> Components;
    void PlayAnimation();

  protected:
    void OnStarted() override;
};
