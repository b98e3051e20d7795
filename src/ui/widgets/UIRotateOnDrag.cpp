/*
 * Turns the target about its y axis by the sideways part of a drag.
 */
#include "ui/widgets/UIRotateOnDrag.h"

DESCRIBE(UIRotateOnDrag) { FIELDS(target, speed); }

void UIRotateOnDrag::OnDrag(const PointerEvent& event) {
    if (target) target->Rotate({0, -speed * event.delta.x, 0});
}
