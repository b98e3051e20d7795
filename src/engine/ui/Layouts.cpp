/*
 * Places children in rows, columns and grids, one axis at a time: 0 runs from the left, 1 from the
 * top down. PreferredLength adds up what the children want, and Arrange divides the room that the
 * layout's own rectangle has and passes each child to Put. Both start from Items, so an inactive
 * or ignored child takes no room and isn't moved. A grid's height depends on its width, so its
 * width must be settled first.
 */
#include "engine/ui/Layouts.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/UiLayout.h"

namespace engine {

DESCRIBE(Layout) {
    FIELDS(padding, align);
}
DESCRIBE(Line) {
    FIELDS(spacing, fillAcross, reversed);
}
DESCRIBE(Row) {}
DESCRIBE(Column) {}
DESCRIBE(Grid) {
    FIELDS(cell, spacing, columns, stretchCells);
}
DESCRIBE(FitToContent) {
    FIELDS(width, height, padding, least, most);
}
DESCRIBE(LayoutItem) {
    FIELDS(ignored, preferred, grow);
}

std::vector<Layout::Item> Layout::Items() const {
    std::vector<Item> items;
    for (Object* child : object()->Children()) {
        if (!child->IsActiveSelf()) continue;
        Ref<LayoutItem> item = child->Get<LayoutItem>();
        if (item && item->ignored) continue;
        // Here one can't fill its parent: without a rectangle it gets one of the usual size.
        items.push_back({child->GetOrAdd<Rect>().Get(), item ? item->grow : 0});
    }
    return items;
}

void Layout::Put(Rect& item, int axis, float fromStart, float length) {
    Vec2 pivot = item.Pivot();
    item.pivot_ = pivot;  // kept where it was: the anchors move
    float anchor = axis ? 1 : 0;
    // Distance of the pivot from the upper left anchor, with up positive. At 10 from the start, 40
    // long and with the pivot in the middle, x is 30 and y is -30.
    float position = axis ? -(fromStart + (1 - pivot.y) * length) : fromStart + pivot.x * length;
    // A new position alone doesn't call Rect::Changed; only anchors and length do.
    if (item.anchor_.min[axis] != anchor || item.anchor_.max[axis] != anchor || item.size_[axis] != length) {
        item.anchor_.min[axis] = item.anchor_.max[axis] = anchor;
        item.size_[axis] = length;
        Rect::Changed();
    }
    item.position_[axis] = position;
    item.wasPlaced_ = false;  // whoever moved the object meanwhile has no say
}

float Layout::Share(int axis) const {
    Vec2 share = AlignShare(align);
    // AlignShare counts from the bottom but Arrange from the top, so Top must give 0 here.
    return axis ? 1 - share.y : share.x;
}

// --- rows and columns

float Line::PreferredLength(int axis) const {
    float length = 0;
    std::vector<Item> items = Items();
    for (const Item& item : items) {
        // One that grows has the room that was left over, not what it needs.
        float wanted = item.grow > 0 && axis == Along()
                           ? std::max(item.rect->object()->Get<LayoutItem>()->preferred[axis], 0.f)
                           : UiLayout::WantedLength(*item.rect, axis);
        length = axis == Along() ? length + wanted : std::max(length, wanted);
    }
    if (axis == Along() && !items.empty()) length += spacing * float(items.size() - 1);
    return length + PaddingBoth(axis);
}

void Line::Arrange(int axis) {
    std::vector<Item> items = Items();
    if (items.empty()) return;
    const Rect& own = *object()->Get<Rect>();
    const float room = own.Size()[axis] - PaddingBoth(axis);
    const float start = PaddingBefore(axis);
    if (axis != Along()) {
        for (const Item& item : items) {
            float length = fillAcross ? room : UiLayout::WantedLength(*item.rect, axis);
            Put(*item.rect, axis, start + (room - length) * Share(axis), length);
        }
        return;
    }
    if (reversed) std::reverse(items.begin(), items.end());
    std::vector<float> lengths;
    // What remains after gaps and wanted lengths. In a room of 300 with spacing 10, three children
    // wanting 50, 50 and 0 leave 180. It is negative when they don't fit.
    float left = room - spacing * float(items.size() - 1), growing = 0;
    for (const Item& item : items) {
        float wanted = item.grow > 0 ? std::max(item.rect->object()->Get<LayoutItem>()->preferred[axis], 0.f)
                                     : UiLayout::WantedLength(*item.rect, axis);
        lengths.push_back(wanted);
        left -= wanted;
        growing += item.grow;
    }
    float at = start;
    // The alignment matters only while nobody grows. If the children are too long, centred ones
    // stick out equally on both sides.
    if (growing == 0) at += left * Share(axis);
    for (size_t i = 0; i < items.size(); ++i) {
        // Shared by weight: 180 left over for weights 1 and 3 gives 45 and 135. With nothing left
        // over the children keep their wanted lengths and may run past the end.
        if (growing > 0 && left > 0) lengths[i] += left * items[i].grow / growing;
        Put(*items[i].rect, axis, at, lengths[i]);
        at += lengths[i] + spacing;
    }
}

// --- grids

int Grid::Columns(int items) const {
    if (columns > 0) return columns;
    float room = object()->Get<Rect>()->Width() - PaddingBoth(0);
    // A hair more, so that cells which just fit do.
    int fitting = int((room + spacing.x + 0.01f) / std::max(cell.x + spacing.x, 1.f));
    return std::clamp(fitting, 1, std::max(items, 1));
}

Vec2 Grid::CellSize(int columnCount) const {
    if (!stretchCells) return cell;
    // Only the width stretches: 320 less two gaps of 10 gives three cells of 100.
    float room = object()->Get<Rect>()->Width() - PaddingBoth(0) - spacing.x * float(columnCount - 1);
    return {std::max(room / float(columnCount), 0.f), cell.y};
}

float Grid::PreferredLength(int axis) const {
    int items = int(Items().size());
    if (items == 0) return PaddingBoth(axis);
    int across = Columns(items);
    // Rounded up, so that a row begun counts whole: 7 items in 3 columns need 3 rows.
    int count = axis ? (items + across - 1) / across : std::min(across, items);
    return PaddingBoth(axis) + float(count) * (cell[axis] + spacing[axis]) - spacing[axis];
}

void Grid::Arrange(int axis) {
    std::vector<Item> items = Items();
    if (items.empty()) return;
    int count = int(items.size());
    int across = Columns(count);
    Vec2 size = CellSize(across);
    int lines = axis ? (count + across - 1) / across : std::min(across, count);
    float used = float(lines) * (size[axis] + spacing[axis]) - spacing[axis];
    float room = object()->Get<Rect>()->Size()[axis] - PaddingBoth(axis);
    // The grid is aligned as one block; a last row that isn't full still begins at the block's
    // left edge.
    float start = PaddingBefore(axis) + (room - used) * Share(axis);
    for (int i = 0; i < count; ++i) {
        // In 3 columns item 4 goes to column 1 and row 1, both counted from 0.
        int place = axis ? i / across : i % across;
        Put(*items[size_t(i)].rect, axis, start + float(place) * (size[axis] + spacing[axis]), size[axis]);
    }
}

}  // namespace engine
