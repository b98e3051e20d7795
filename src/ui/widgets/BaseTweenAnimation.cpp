/*
 * Runs one tween at a time on its own object and keeps the tween's id, by which a restart,
 * disabling or destruction cancels it. The id goes back to -1 at the end, so a finished tween
 * isn't cancelled later.
 */
#include "ui/widgets/BaseTweenAnimation.h"

#include "engine/Random.h"

DESCRIBE(BaseTweenAnimation) { OPERATIONS(DoTweenAnimation, CancelTween); }
DESCRIBE(RandomizeMoveTween) { FIELDS(_randXMove, _randYMove, _randZMove, _duration, _easing); }
DESCRIBE(ScaleTween) { FIELDS(_finalScale, _duration, _easing, _returnValueAfterAnimation); }

void BaseTweenAnimation::CancelTween() {
    Tween::Cancel(_tweenAnimID);
    _tweenAnimID = -1;
}

void RandomizeMoveTween::DoTweenAnimation() {
    CancelTween();
    // Counted from the present place, so repeated starts wander: offsets of 0.8 and 0.7 lead from
    // 0 to 1.5.
    Vec3 offset{Random::Range(_randXMove.x, _randXMove.y), Random::Range(_randYMove.x, _randYMove.y),
                Random::Range(_randZMove.x, _randZMove.y)};
    _tweenAnimID = Tween::MoveLocal(object(), object()->LocalPosition() + offset, _duration)
                       .Ease(_easing)
                       .Then([self = Ref<RandomizeMoveTween>(this)] {
                           if (self) self->_tweenAnimID = -1;
                       })
                       .Id();
}

void ScaleTween::DoTweenAnimation() {
    // Has to come before the size is read: it may put the old size back, and a restart half way
    // would otherwise remember a size in between.
    CancelTween();
    _origScale = object()->LocalScale();
    _tweenAnimID = Tween::Scale(object(), _finalScale, _duration)
                       .Ease(_easing)
                       .Then([self = Ref<ScaleTween>(this)] {
                           // Goes through the override while the id is still set, so the size also
                           // springs back at a normal end.
                           if (self) self->CancelTween();
                       })
                       .Id();
}

void ScaleTween::CancelTween() {
    // Without a running tween nothing is remembered that it could return to.
    if (_returnValueAfterAnimation && _tweenAnimID != -1) object()->SetLocalScale(_origScale);
    BaseTweenAnimation::CancelTween();
}
