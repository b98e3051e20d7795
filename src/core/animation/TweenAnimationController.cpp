/*
 * Turns a preset into running tweens. Animate works out the target, moves the object to a custom
 * start, and after StartDelay calls StartTween; ChangeBackLater then restores the earlier value if
 * the preset asks for it. Present and Put read and write the one property that the animation type
 * names, packed in a Vec3. AnimateWithEvents runs timers for the callbacks beside the same Animate
 * call, so callbacks and movement share only the preset's times.
 */
#include "core/animation/TweenAnimationController.h"

#include "engine/Log.h"
#include "engine/Looks.h"

namespace {

constexpr float kChangeBackAfter = 0.1f;  // seconds after the end

// Alpha comes back in x, from a group if there is one, else from the graphic's colour. Without
// either it logs a warning and returns 1.
Vec3 Present(Object& object, AnimationType type, const char* complaint) {
    switch (type) {
        case AnimationType::LocalMovement:
            // Things with an anchored position are read, written and tweened by it, here, in Put
            // and in StartTween, so that start and target are in the same coordinates.
            if (auto rect = object.Get<HasAnchoredPosition>()) return Vec3(rect->GetAnchoredPosition(), 0);
            return object.LocalPosition();
        case AnimationType::LocalRotate: return object.EulerAngles();
        case AnimationType::Scale: return object.LocalScale();
        case AnimationType::Alpha:
            if (auto group = object.Get<HasGroupAlpha>()) return Vec3(group->GetAlpha(), 0, 0);
            if (auto graphic = object.Get<HasColor>()) return Vec3(graphic->GetColor().a, 0, 0);
            log::Warning("No available alpha in {} {}", object.name, complaint);
            return Vec3(1);
        case AnimationType::None: break;
    }
    log::Warning("Animation VectorTo Somehow Reach Here!");
    return Vec3(1);
}

void Put(Object& object, AnimationType type, Vec3 value) {
    switch (type) {
        case AnimationType::LocalMovement:
            if (auto rect = object.Get<HasAnchoredPosition>()) {
                rect->SetAnchoredPosition({value.x, value.y});
            } else {
                object.SetLocalPosition(value);
            }
            break;
        case AnimationType::LocalRotate: object.SetEulerAngles(value); break;
        case AnimationType::Scale: object.SetLocalScale(value); break;
        case AnimationType::Alpha:
            if (auto group = object.Get<HasGroupAlpha>()) group->SetAlpha(value.x);
            break;
        case AnimationType::None: break;
    }
}

void StartTween(const Ref<Object>& object, const TweenAnimationData& preset, Vec3 target) {
    auto play = [&](Tween tween) {
        // The end value is written once more when the tween is done, so the object rests exactly
        // on the target.
        tween.Ease(preset.Easing).RealTime(preset.IgnoreTimeScale).Then([object, target, type = preset.AnimationTypeEnum] {
            Put(*object, type, target);
        });
    };
    switch (preset.AnimationTypeEnum) {
        case AnimationType::LocalMovement:
            if (object->Get<HasAnchoredPosition>()) {
                play(Tween::MoveAnchored(object, {target.x, target.y}, preset.Duration));
            } else {
                play(Tween::MoveLocal(object, target, preset.Duration));
            }
            break;
        case AnimationType::LocalRotate:
            // From the preset's own start, whatever the object's rotation is.
            play(Tween::Value(object, preset.ValueFrom, target, preset.Duration,
                              [object](Vec3 angles) { object->SetEulerAngles(angles); }));
            break;
        case AnimationType::Scale: play(Tween::Scale(object, target, preset.Duration)); break;
        case AnimationType::Alpha: play(Tween::Alpha(object, target.x, preset.Duration)); break;
        case AnimationType::None: break;
    }
}

void ChangeBackLater(const Ref<Object>& object, const TweenAnimationData& preset, Vec3 before) {
    // Counted from the start of the tween: with a Duration of 0.5 s this runs after 0.6 s. Tied to
    // the object, so cancelling its tweens also cancels the return.
    Tween::Later(object, preset.Duration + kChangeBackAfter, [object, preset, before] {
        if (preset.AnimationTypeEnum == AnimationType::Alpha) {
            // Alpha fades back over another Duration, while the other types jump back at once.
            StartTween(object, preset, before);
        } else {
            Put(*object, preset.AnimationTypeEnum, before);
        }
    }).RealTime(preset.IgnoreTimeScale);
}

}  // namespace

Vec3 TweenAnimationController::ValueTo(const Ref<Object>& obj, const TweenAnimationData& tweenData) {
    // With ValueUsed::Object the target is whatever the object has at the moment of the call.
    if (tweenData.ValueToUsedEnum == ValueUsed::Custom) return tweenData.ValueTo;
    return Present(*obj, tweenData.AnimationTypeEnum, "to return.");
}

Vec3 TweenAnimationController::ChangeObjValueFrom(const Ref<Object>& obj, const TweenAnimationData& tweenData,
                                                  bool isChangeObjectValue) {
    Vec3 before = Present(*obj, tweenData.AnimationTypeEnum, "to be change");
    if (isChangeObjectValue && tweenData.ValueFromUsedEnum == ValueUsed::Custom) {
        Put(*obj, tweenData.AnimationTypeEnum, tweenData.ValueFrom);
    }
    return before;
}

void TweenAnimationController::Animate(const Ref<Object>& obj, const TweenAnimationData& tweenData, bool cancelObj,
                                       bool cancelCallOnComplete) {
    if (!obj || tweenData.AnimationTypeEnum == AnimationType::None) return;
    if (cancelObj) Tween::CancelAll(obj, cancelCallOnComplete);
    // Read before the object is moved to its start. At scale 1, with a custom ValueFrom of 0 and
    // the object's value as target, it jumps to 0 and grows back to 1; the other way round it
    // would stay at 0.
    Vec3 target = ValueTo(obj, tweenData);
    // At x = 10, a custom ValueTo of 5 leads to 15.
    if (tweenData.IsAddValueFrom) target += ChangeObjValueFrom(obj, tweenData, false);
    // The jump to the start happens now, not after StartDelay. What is kept is the value from
    // before the jump, for changing back.
    Vec3 before = ChangeObjValueFrom(obj, tweenData, true);
    // Not tied to the object: cancelling what runs on it doesn't stop a start that is still to come.
    Tween::Later(tweenData.StartDelay, [obj, tweenData, target, before] {
        // The object may have gone during the delay.
        if (!obj) return;
        StartTween(obj, tweenData, target);
        if (tweenData.ChangeBackToOrigValue) ChangeBackLater(obj, tweenData, before);
    }).RealTime(tweenData.IgnoreTimeScale);
}

void TweenAnimationController::AnimateWithEvents(const Ref<Object>& obj, const TweenAnimationData& tweenData,
                                                 std::function<void()> OnInitialize,
                                                 std::function<void()> OnStartAnimating,
                                                 std::function<void()> OnDoneAnimating) {
    // Runs at once, even without an object, and before Animate reads any values, so it can still
    // prepare the object.
    if (OnInitialize) OnInitialize();
    if (!obj) return;
    // Two timers in a row: with a StartDelay of 0.2 and a Duration of 0.5, start comes at 0.2 s
    // and done at 0.7 s. They run for AnimationType::None too, where Animate itself does nothing.
    Tween::Later(obj, tweenData.StartDelay, [obj, start = std::move(OnStartAnimating), done = std::move(OnDoneAnimating),
                                             seconds = tweenData.Duration, realTime = tweenData.IgnoreTimeScale] {
        if (start) start();
        // The start callback may have destroyed the object.
        if (!obj) return;
        Tween::Later(obj, seconds, [done] {
            if (done) done();
        }).RealTime(realTime);
    }).RealTime(tweenData.IgnoreTimeScale);
    // Must not cancel: that would end the timer just set, and the callbacks with it. Whoever wants
    // a clean start cancels beforehand, as AnimationOpenClose does.
    Animate(obj, tweenData, false, false);
}
