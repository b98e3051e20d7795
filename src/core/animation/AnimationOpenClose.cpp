#include "core/animation/AnimationOpenClose.h"

#include "core/animation/TweenAnimationController.h"

DESCRIBE(AnimationOpenClose) {
    FIELDS(TargetSceneObject, AnimOpen, AnimClose);
    OPERATIONS(ButtonAnimationOpen, ButtonAnimationClose);
}

void AnimationOpenClose::AnimationOpen(std::function<void()> OnInitialize, std::function<void()> OnStartAnimating,
                                       std::function<void()> OnDoneAnimating) {
    Play(AnimOpen, &AnimationOpenClose::_isAnimatingOpen, std::move(OnInitialize), std::move(OnStartAnimating),
         std::move(OnDoneAnimating));
}

void AnimationOpenClose::AnimationClose(std::function<void()> OnInitialize, std::function<void()> OnStartAnimating,
                                        std::function<void()> OnDoneAnimating) {
    Play(AnimClose, &AnimationOpenClose::_isAnimatingClose, std::move(OnInitialize), std::move(OnStartAnimating),
         std::move(OnDoneAnimating));
}

void AnimationOpenClose::Play(const TweenAnimationData& preset, bool AnimationOpenClose::*direction,
                              std::function<void()> OnInitialize, std::function<void()> OnStartAnimating,
                              std::function<void()> OnDoneAnimating) {
    _isAnimating = this->*direction = true;
    Ref<Object> target = TargetSceneObject ? TargetSceneObject : Ref<Object>(object());
    Tween::CancelAll(target);
    TweenAnimationController::AnimateWithEvents(
        target, preset, std::move(OnInitialize), std::move(OnStartAnimating),
        [self = Ref<AnimationOpenClose>(this), direction, done = std::move(OnDoneAnimating)] {
            if (done) done();
            if (self) self->_isAnimating = (*self).*direction = false;
        });
}

void AnimationOpenClose::ButtonAnimationOpen() {
    object()->SetActive(true);
    AnimationOpen();
}

void AnimationOpenClose::ButtonAnimationClose() {
    AnimationClose({}, {}, [own = Ref<Object>(object())] {
        if (own) own->SetActive(false);
    });
}
