// Single movements that an event in data starts, and that end with their component.
#pragma once

#include "engine/Tween.h"
#include "engine/World.h"

using namespace engine;

class BaseTweenAnimation : public Component {
    COMPONENT(BaseTweenAnimation, Component);

  public:
    virtual void DoTweenAnimation() = 0;  ///< one that still runs is cancelled first
    virtual void CancelTween();

  protected:
    void OnDisabled() override { CancelTween(); }
    void OnDestroyed() override { CancelTween(); }
    int _tweenAnimID = -1;  ///< -1: none
};

/// Moves its object by a chance offset.
class RandomizeMoveTween : public BaseTweenAnimation {
    COMPONENT(RandomizeMoveTween, BaseTweenAnimation);

  public:
    Vec2 _randXMove{-1, 1}, _randYMove{-1, 1}, _randZMove{-1, 1};  ///< least and most, from where it stands
    float _duration = 1;  ///< seconds
    Easing _easing = Easing::Linear;

    void DoTweenAnimation() override;
};

/// Brings its object to a size.
class ScaleTween : public BaseTweenAnimation {
    COMPONENT(ScaleTween, BaseTweenAnimation);

  public:
    Vec3 _finalScale{0};
    float _duration = 1;  ///< seconds
    Easing _easing = Easing::Linear;
    bool _returnValueAfterAnimation = false;  ///< springs back at the end, also when cut short

    void DoTweenAnimation() override;
    void CancelTween() override;

  private:
    Vec3 _origScale{1};
};
