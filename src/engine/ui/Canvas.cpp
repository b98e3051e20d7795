/*
 * Finds the size and scale of a canvas and lays it over the screen. Fit leaves one within another
 * rectangle alone, and for one in the world only reports a changed size.
 */
#include "engine/ui/Canvas.h"

#include <algorithm>

#include "engine/ui/Rect.h"
#include "engine/ui/Ui.h"

namespace engine {

DESCRIBE(Canvas) {
    FIELDS(kind, order, size, takesPointer, takesKeys, facesCamera, throughWalls, visibleWithin);
}
DESCRIBE(CanvasGroup) {
    FIELDS(alpha, interactable, listens, blocksPointer, ignoresParents);
    OPERATIONS(SetAlpha, SetInteractable);
}
DESCRIBE(ClipArea) {}
DESCRIBE(SafeArea) {
    FIELDS(left, top, right, bottom);
}

void Canvas::OnEnabled() {
    Fit();
}

float Canvas::UnitScale() const {
    if (kind == CanvasKind::World) return object()->WorldScale().x;
    Vec2 screen = Ui::ScreenSize();
    // The smaller ratio lets the whole reference area fit. The lower limit keeps Size from
    // dividing by zero on an empty screen.
    return std::max(std::min(screen.x / kReferenceWidth, screen.y / kReferenceHeight), 0.01f);
}

Vec2 Canvas::Size() const {
    if (Rect& rect = Rect::Of(*object()); rect.ParentRect()) return rect.Size();
    return kind == CanvasKind::World ? size : Ui::ScreenSize() / UnitScale();
}

void Canvas::Fit() {
    Rect& rect = Rect::Of(*object());
    if (rect.ParentRect()) return;  // one within another is placed like any rectangle
    if (Vec2 now = Size(); now != fitted_) {
        fitted_ = now;
        Rect::Changed();
    }
    if (kind == CanvasKind::World) return;
    Vec2 middle = Ui::ScreenSize() * rect.Pivot();
    object()->SetPosition(Vec3(middle, 0));
    object()->SetRotation(Quat(1, 0, 0, 0));
    Ref<Object> parent = object()->Parent();
    // The parent's scale is divided out: for a unit scale of 2 under a parent of 4, the local
    // scale is 0.5.
    object()->SetLocalScale(Vec3(UnitScale()) / (parent ? parent->WorldScale() : Vec3(1)));
}

}  // namespace engine
