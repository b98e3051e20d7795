// How a panel comes and goes.
#pragma once

#include "core/animation/CancelTweenOnDestroy.h"
#include "core/animation/TweenAnimationData.h"

using namespace engine;

class AnimationOpenClose : public CancelTweenOnDestroy {
    COMPONENT(AnimationOpenClose, CancelTweenOnDestroy);

  public:
    Ref<Object> TargetSceneObject;  ///< the own object when unset
    TweenAnimationData AnimOpen, AnimClose;

    void AnimationOpen(std::function<void()> OnInitialize = {}, std::function<void()> OnStartAnimating = {},
                       std::function<void()> OnDoneAnimating = {});
    void AnimationClose(std::function<void()> OnInitialize = {}, std::function<void()> OnStartAnimating = {},
                        std::function<void()> OnDoneAnimating = {});
    void ButtonAnimationOpen();   ///< shows its object and opens
    void ButtonAnimationClose();  ///< closes, then hides its object

    bool IsAnimating() const { return _isAnimating; }
    /// Stays true when a close cut the opening short, until the next opening is done: a window counts as
    /// open while it opens.
    bool IsAnimatingOpen() const { return _isAnimatingOpen; }
    bool IsAnimatingClose() const { return _isAnimatingClose; }

  private:
    void Play(const TweenAnimationData& preset, bool AnimationOpenClose::*direction, std::function<void()> OnInitialize,
              std::function<void()> OnStartAnimating, std::function<void()> OnDoneAnimating);

    bool _isAnimating = false, _isAnimatingOpen = false, _isAnimatingClose = false;
};
