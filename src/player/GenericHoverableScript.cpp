/*
 * Turns looks into two events, the second of which can be delayed.
 */
#include "player/GenericHoverableScript.h"

DESCRIBE(GenericHoverableScript) {
    FIELDS(OnHovered, unhoveredExecuteDelay, OnUnhovered);
    OPERATIONS(Hovered, Unhovered);
}

void GenericHoverableScript::Hovered() {
    // With a delay of 0.5, looking away and back within 0.3 seconds raises neither event: the wait
    // is cancelled and isHovered is still true.
    Tween::Cancel(std::exchange(unhoverLater, -1));
    if (std::exchange(isHovered, true)) return;
    OnHovered();
}

void GenericHoverableScript::Unhovered() {
    Tween::Cancel(std::exchange(unhoverLater, -1));
    auto end = [self = Ref<GenericHoverableScript>(this)] {
        self->OnUnhovered();
        self->isHovered = false;
    };
    if (unhoveredExecuteDelay <= 0) return end();
    unhoverLater = Tween::Later(object(), unhoveredExecuteDelay, end).Id();
}
