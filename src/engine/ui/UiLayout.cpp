/*
 * Lays out a tree of rectangles in three passes: all widths, then all heights, then places.
 * Measure fits an object to its content and lets its layout arrange the children before it goes
 * down to them. Heights wait for the widths because the height of a text depends on the width it
 * gets.
 */
#include "engine/ui/UiLayout.h"

#include <algorithm>

#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layouts.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "engine/ui/Ui.h"
#include "engine/ui/UiParts.h"

namespace engine {

void UiLayout::Update(Canvas& canvas) {
    canvas.Fit();
    UpdateTree(*canvas.object());
}

void UiLayout::UpdateTree(Object& object) {
    Measure(object, 0);
    Measure(object, 1);
    Place(object);
}

// Needs an enabled FitToContent on the object: parts.fit is used without a test, and both callers
// check it first.
float UiLayout::ContentLength(Rect& rect, int axis) {
    UiParts parts(*rect.object());
    const Edges& padding = parts.fit->padding;
    float around = axis ? padding.top + padding.bottom : padding.left + padding.right;
    float length = 0;
    if (parts.layout) length = parts.layout->PreferredLength(axis);
    for (int i = 0; i < parts.graphicCount; ++i) {
        Graphic* graphic = parts.graphics[i];
        // While an object's own width is being fitted it isn't settled yet, so its text is
        // measured against most.x instead.
        if (auto* text = Object::CastFor<Text>(graphic)) {
            // The height follows from the width that it has by now.
            float width =
                axis || !parts.fit->width ? rect.Width() - padding.left - padding.right : parts.fit->most.x;
            length = std::max(length, text->PreferredSize(std::max(width, 0.f))[axis] + around);
        } else if (auto* image = Object::CastFor<Image>(graphic);
                   image && image->sprite.Get() && !parts.layout) {
            length = std::max(length, image->sprite->Size()[axis] + around);
        }
    }
    length = std::max(length, parts.fit->least[axis]);
    // With least 40 and most 200, content of 20 gives 40 and content of 260 gives 200. A most of 0
    // sets no limit.
    return parts.fit->most[axis] > 0 ? std::min(length, parts.fit->most[axis]) : length;
}

float UiLayout::WantedLength(Rect& item, int axis) {
    UiParts parts(*item.object());
    // A preferred length of 0 or more wins over fitting, and fitting over the present size.
    // Negative means unset.
    if (parts.item && parts.item->preferred[axis] >= 0) return parts.item->preferred[axis];
    if (parts.fit && (axis ? parts.fit->height : parts.fit->width)) return ContentLength(item, axis);
    return item.Size()[axis];
}

void UiLayout::Measure(Object& object, int axis) {
    UiParts parts(object);
    if (!parts.rect) parts.rect = &Rect::Of(object);
    // Stretch takes all four sides at once, so the margins are applied in the width pass, before
    // anything below is measured.
    if (parts.safeArea && axis == 0) {
        float unit = 1;
        if (Ref<Canvas> canvas = object.GetInParents<Canvas>()) unit = canvas->UnitScale();
        Edges edges = Ui::SafeMargins();
        const SafeArea& safe = *parts.safeArea;
        parts.rect->Stretch({safe.left ? edges.left / unit : 0, safe.top ? edges.top / unit : 0,
                             safe.right ? edges.right / unit : 0, safe.bottom ? edges.bottom / unit : 0});
    }
    if (parts.fit && (axis ? parts.fit->height : parts.fit->width)) {
        Vec2 size = parts.rect->Size();
        size[axis] = ContentLength(*parts.rect, axis);
        parts.rect->SetSize(size);
    }
    if (parts.layout) parts.layout->Arrange(axis);
    // By the height pass a slider's own width and height are both known, and its children are
    // still to be measured.
    if (axis == 1 && parts.control) {
        if (auto* slider = Object::CastFor<Slider>(parts.control)) slider->Show();
    }
    for (size_t i = 0; i < object.Children().size(); ++i) {
        if (object.Children()[i]->IsActiveSelf()) Measure(*object.Children()[i], axis);
    }
}

void UiLayout::Place(Object& object) {
    Rect::Of(object).Place();
    for (Object* child : object.Children()) {
        if (child->IsActiveSelf()) Place(*child);
    }
}

}  // namespace engine
