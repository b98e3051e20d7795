/*
 * Opens and closes a panel by playing one of two presets on a target object. Both directions go
 * through Play, which ends what runs on the target, sets the flags, blocks input during a close
 * and clears up when the animation is done. The button versions also switch the component's own
 * object on before opening and off after closing.
 */
#include "core/animation/AnimationOpenClose.h"

#include "core/animation/TweenAnimationController.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Ui.h"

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
    // The pointer to member picks the flag of this direction; the other one is left as it is.
    _isAnimating = this->*direction = true;
    Ref<Object> target = TargetSceneObject ? TargetSceneObject : Ref<Object>(object());
    // Also drops the callbacks of a run that is cut short, so its clearing up below never happens.
    Tween::CancelAll(target);
    // Whoever taps twice must not press again what is on its way out.
    Ref<CanvasGroup> group = target->Get<CanvasGroup>();
    const bool closes = direction == &AnimationOpenClose::_isAnimatingClose;
    // A group is added only when a close needs one to block input; an opening uses what is there.
    if (!group && closes && target->Get<Rect>()) group = target->Add<CanvasGroup>();
    // Set for openings too: one that interrupts a close must make the panel listen again, as the
    // close no longer will.
    if (group) group->listens = !closes;
    TweenAnimationController::AnimateWithEvents(
        target, preset, std::move(OnInitialize), std::move(OnStartAnimating),
        [self = Ref<AnimationOpenClose>(this), direction, group, done = std::move(OnDoneAnimating)] {
            // After a close as well, or the panel would be deaf when next shown.
            if (group) group->listens = true;
            if (done) done();
            // The flags drop after the callback, which therefore still sees IsAnimating() true.
            // The callback may destroy this component, hence the check.
            if (self) self->_isAnimating = (*self).*direction = false;
        });
}

void AnimationOpenClose::ButtonAnimationOpen() {
    // Before the animation, so that the panel is visible while it opens.
    object()->SetActive(true);
    if (Get<Rect>()) Ui::LetSettle(object());  // nobody means to press what comes up below the finger, unread
    AnimationOpen();
}

void AnimationOpenClose::ButtonAnimationClose() {
    AnimationClose({}, {}, [own = Ref<Object>(object())] {
        if (own) own->SetActive(false);
    });
}
