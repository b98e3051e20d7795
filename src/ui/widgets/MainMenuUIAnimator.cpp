/*
 * Sets the listed parts to their start places and makes those with a canvas group transparent,
 * then moves and fades them in after a second. Each part has its own delay and duration, so they
 * can arrive one after another.
 */
#include "ui/widgets/MainMenuUIAnimator.h"

DESCRIBE(AnimateComponent) {
    FIELDS(component, canvasGroup, EndPos, StartPos, animationDuration, animationDelay, easingType);
}
DESCRIBE(MainMenuUIAnimator) {
    FIELDS(Components);
    OPERATIONS(PlayAnimation);
}

void MainMenuUIAnimator::OnStarted() {
    for (const AnimateComponent& one : Components) {
        // Done at once, or the parts would stand at their laid-out places during the wait.
        one.component->SetAnchoredPosition(Vec2(one.StartPos));
        if (one.canvasGroup) one.canvasGroup->SetAlpha(0);
    }
    Tween::Later(object(), 1, [self = Ref<MainMenuUIAnimator>(this)] {
        if (self) self->PlayAnimation();
    });
}

void MainMenuUIAnimator::PlayAnimation() {
    for (const AnimateComponent& one : Components) {
        if (one.canvasGroup) {
            // Fade and move are separate tweens with the same timing. Both begin at fixed values,
            // so another call plays the entrance again from the start.
            Tween::Value(one.canvasGroup->object(), 0, 1, one.animationDuration,
                         [group = one.canvasGroup](float alpha) { group->SetAlpha(alpha); })
                .Delay(one.animationDelay)
                .Ease(one.easingType);
        }
        Tween::Value(one.component->object(), one.StartPos, one.EndPos, one.animationDuration,
                     [rect = one.component](Vec3 place) { rect->SetAnchoredPosition(Vec2(place)); })
            .Delay(one.animationDelay)
            .Ease(one.easingType);
    }
}
