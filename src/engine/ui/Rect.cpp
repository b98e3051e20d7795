/*
 * Turns anchors, margins and size differences into sizes and local positions, and takes up moves
 * made to the object itself. Sizes are worked out on demand from the parent's size and kept until
 * a counter shared by all rectangles grows, so whatever changes a size or a parent has to call
 * Changed(). Place() brings just one rectangle in line; questions about the world or the screen go
 * through PlaceFromTop() first, because their answers depend on everything above.
 */
#include "engine/ui/Rect.h"

#include <glm/common.hpp>

#include "engine/ui/Canvas.h"
#include "engine/ui/Ui.h"
#include "engine/ui/UiSystem.h"

namespace engine {

DESCRIBE(Rect) {
    FIELD_AS(anchor_, "anchor");
    FIELD_AS(pivot_, "pivot");
    FIELD_AS(position_, "position");
    FIELD_AS(size_, "size");
    FIELD_AS(margins_, "margins");
    OPERATIONS(SetWidth, SetHeight, SetSize, SetAnchoredPosition);
}

namespace {

struct NamedAnchors {
    const char* name;
    Anchors anchors;
};
constexpr float kLow = 0, kMid = 0.5f, kHigh = 1;
// The minimum comes first, then the maximum, with y growing upwards. An axis stretches where the
// two differ: StretchTop spans x from 0 to 1 and stays at y 1.
const NamedAnchors kAnchors[] = {
    {"TopLeft", {{kLow, kHigh}, {kLow, kHigh}}},       {"Top", {{kMid, kHigh}, {kMid, kHigh}}},
    {"TopRight", {{kHigh, kHigh}, {kHigh, kHigh}}},    {"Left", {{kLow, kMid}, {kLow, kMid}}},
    {"Center", {{kMid, kMid}, {kMid, kMid}}},          {"Right", {{kHigh, kMid}, {kHigh, kMid}}},
    {"BottomLeft", {{kLow, kLow}, {kLow, kLow}}},      {"Bottom", {{kMid, kLow}, {kMid, kLow}}},
    {"BottomRight", {{kHigh, kLow}, {kHigh, kLow}}},   {"StretchTop", {{kLow, kHigh}, {kHigh, kHigh}}},
    {"StretchMiddle", {{kLow, kMid}, {kHigh, kMid}}},  {"StretchBottom", {{kLow, kLow}, {kHigh, kLow}}},
    {"StretchLeft", {{kLow, kLow}, {kLow, kHigh}}},    {"StretchCenter", {{kMid, kLow}, {kMid, kHigh}}},
    {"StretchRight", {{kHigh, kLow}, {kHigh, kHigh}}}, {"Stretch", {{kLow, kLow}, {kHigh, kHigh}}},
};

}  // namespace

bool Codec<Anchors>::Read(Anchors& v, const Reader& in) {
    if (in.IsString()) {
        std::string name;
        in.Read(name);
        for (const NamedAnchors& known : kAnchors) {
            if (name == known.name) return v = known.anchors, true;
        }
        return in.Complain("no anchor is named \"" + name + "\"");
    }
    Vec4 all;
    if (!Codec<Vec4>::Read(all, in)) return false;
    // Left unsettled, so that ApplyMargins() still adapts the size along stretched axes, even when
    // no margins were given.
    v = {{all.x, all.y}, {all.z, all.w}, false};
    return true;
}

void Codec<Anchors>::Write(const Anchors& v, Writer& out) {
    Codec<Vec4>::Write({v.min.x, v.min.y, v.max.x, v.max.y}, out);
}

bool Codec<Edges>::Read(Edges& v, const Reader& in) {
    double all = 0;
    if (in.IsNumber()) return in.Read(all) && (v = Edges(float(all)), true);
    if (in.IsArray() && in.Size() == 2) {
        // [10, 20] becomes left 10, top 20, right 10, bottom 20.
        Vec2 two;
        return Codec<Vec2>::Read(two, in) && (v = {two.x, two.y, two.x, two.y}, true);
    }
    Vec4 four;
    return Codec<Vec4>::Read(four, in) && (v = {four.x, four.y, four.z, four.w}, true);
}

void Codec<Edges>::Write(const Edges& v, Writer& out) {
    Codec<Vec4>::Write({v.left, v.top, v.right, v.bottom}, out);
}

Rect& Rect::Of(Object& object) {
    if (Ref<Rect> rect = object.Get<Rect>()) return *rect;
    Rect& added = *object.Add<Rect>();
    added.Stretch();
    return added;
}

// Turns margins into position and size difference, then drops them. Unsettled anchors are handled
// even without margins: a stretched axis then counts as having margins of zero, or the default
// size of 100 would be added to the parent's.
void Rect::ApplyMargins() {
    if (!margins_ && anchor_.isSettled) return;
    const bool isGiven = margins_.has_value();
    const Edges m = margins_.value_or(Edges());
    margins_.reset();
    const float low[] = {m.left, m.bottom}, high[] = {m.right, m.top};
    const Vec2 pivot = Pivot();
    for (int axis = 0; axis < 2; ++axis) {
        if (anchor_.min[axis] != anchor_.max[axis]) {
            // With 10 on the left, 30 on the right and the pivot in the middle, the size
            // difference is -40 and the position 10 - 0.5 * 40 = -10.
            size_[axis] = -(low[axis] + high[axis]);
            position_[axis] = low[axis] - pivot[axis] * (low[axis] + high[axis]);
        } else if (!isGiven) {
            continue;
        } else if (anchor_.max[axis] == 1 && high[axis] != 0) {
            // Where nothing stretches, a margin is the distance from the anchored side: 20 from
            // the right means position -20. A margin of zero leaves the position as it was.
            position_[axis] = -high[axis];
        } else if (anchor_.max[axis] != 1 && low[axis] != 0) {
            position_[axis] = low[axis];
        }
    }
    anchor_.isSettled = true;
}

void Rect::OnLoaded() {
    ApplyMargins();
    // Else Place() could take a newly loaded local position for a move by hand and overwrite the
    // anchored position.
    wasPlaced_ = false;
    Changed();
}
void Rect::OnEnabled() {
    Changed();
    Place();
}
void Rect::OnParentChanged() {
    Changed();
}
void Rect::OnDestroyed() {
    Changed();
}

// --- sizes

Rect* Rect::Above() const {
    Object* parent = object()->Parent().Get();
    if (!parent) return nullptr;
    if (Rect* rect = parent->Get<Rect>().Get()) return rect;
    // A parent without a rectangle gets one only below a canvas. So even a const question about
    // sizes can add a component.
    if (object()->Get<Canvas>() || !parent->GetInParents<Canvas>()) return nullptr;
    return &Of(*parent);
}

Ref<Rect> Rect::ParentRect() const {
    return Above();
}

Vec2 Rect::ParentSize() const {
    const Rect* parent = Above();
    return parent ? parent->Size() : Vec2(0);
}

Vec2 Rect::Size() const {
    if (sizeSince_ != changes_) {
        Ref<Canvas> canvas = object()->Get<Canvas>();
        // Anchors 0 and 1 in a parent 400 wide with a difference of -40 give 360. Margins larger
        // than the parent end in a size of 0.
        Vec2 size = canvas && !Above() ? canvas->Size() : (anchor_.max - anchor_.min) * ParentSize() + size_;
        sizeNow_ = glm::max(size, Vec2(0));
        sizeSince_ = changes_;
    }
    return sizeNow_;
}

void Rect::SetSize(Vec2 size) {
    SetSizeDelta(size - (anchor_.max - anchor_.min) * ParentSize());
}

void Rect::SetSizeDelta(Vec2 delta) {
    if (size_ == delta) return;
    size_ = delta;
    Changed();
    Place();
}

void Rect::SetAnchors(Vec2 min, Vec2 max) {
    if (anchor_.min == min && anchor_.max == max) return;
    // The first Place() takes up a move by hand while the old anchors still hold. The pivot is
    // then fixed, since an unset one would wander with the middle of the anchors.
    Place();
    pivot_ = Pivot();
    anchor_ = {min, max, true};
    Changed();
    Place();
}

Vec2 Rect::Pivot() const {
    return pivot_ ? *pivot_ : (anchor_.min + anchor_.max) * 0.5f;
}

void Rect::SetPivot(Vec2 pivot) {
    if (pivot_ == pivot) return;
    // The position has to be read against the old pivot first. It is kept for the new one, so the
    // rectangle itself shifts.
    Place();
    pivot_ = pivot;
    Place();
}

void Rect::Stretch(const Edges& margins) {
    anchor_ = {{0, 0}, {1, 1}};
    margins_ = margins;
    ApplyMargins();
    wasPlaced_ = false;
    Changed();
    Place();
}

// --- places

Vec2 Rect::BasePosition() const {
    const Rect* parent = Above();
    if (!parent) return Vec2(0);
    // In a parent 400 wide with its pivot in the middle, an anchor at the right side gives -200 +
    // 400 * 1 = 200.
    return parent->LocalMin() + parent->Size() * glm::mix(anchor_.min, anchor_.max, Pivot());
}

void Rect::Place() const {
    // A canvas at the top stands where its object is.
    if (!Above() && object()->Get<Canvas>()) return;
    // With base 200 and position -20 the object is put at 180. Found at 190 later, its position
    // becomes -10. If only the base changed, the object still stands where it was put, and follows
    // the base.
    Vec3 local = object()->LocalPosition();
    Vec2 base = BasePosition();
    // Somebody moved the object itself, by a tween or by hand: the rectangle stays there.
    if (wasPlaced_ && Vec2(local) != placed_) position_ = Vec2(local) - base;
    placed_ = base + position_;
    wasPlaced_ = true;
    if (Vec2(local) != placed_) object()->SetLocalPosition(Vec3(placed_, local.z));
}

void Rect::PlaceFromTop() const {
    if (Rect* parent = Above()) {
        // From the top down: the canvas is fitted before any size that derives from it is used.
        parent->PlaceFromTop();
    } else if (Ref<Canvas> canvas = object()->Get<Canvas>()) {
        canvas->Fit();
    }
    Place();
}

Vec2 Rect::AnchoredPosition() const {
    Place();
    return position_;
}

void Rect::SetAnchoredPosition(Vec2 position) {
    position_ = position;
    // Makes Place() write the new position instead of replacing it by one read back from a moved
    // object.
    wasPlaced_ = false;
    Place();
}

Vec2 Rect::LocalMin() const {
    return -Pivot() * Size();
}
Vec2 Rect::LocalMax() const {
    return (Vec2(1) - Pivot()) * Size();
}

std::array<Vec3, 4> Rect::WorldCorners() const {
    PlaceFromTop();
    Vec2 min = LocalMin(), max = LocalMax();
    const Object& o = *object();
    return {o.ToWorld({min, 0}), o.ToWorld({min.x, max.y, 0}), o.ToWorld({max, 0}),
            o.ToWorld({max.x, min.y, 0})};
}

Vec3 Rect::WorldCenter() const {
    PlaceFromTop();
    return object()->ToWorld(Vec3((LocalMin() + LocalMax()) * 0.5f, 0));
}

std::optional<Vec2> Rect::ToLocalPoint(Vec2 screenPoint) const {
    PlaceFromTop();
    return UiSystem::ToLocal(*object(), screenPoint);
}

bool Rect::Contains(Vec2 screenPoint) const {
    std::optional<Vec2> point = ToLocalPoint(screenPoint);
    if (!point) return false;
    // Read after ToLocalPoint(), which may have fitted the canvas and so changed the sizes. Points
    // right on the sides count as within.
    Vec2 min = LocalMin(), max = LocalMax();
    return point->x >= min.x && point->y >= min.y && point->x <= max.x && point->y <= max.y;
}

}  // namespace engine
