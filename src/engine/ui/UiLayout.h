// Brings sizes and places of a tree of rectangles in line: widths from the top down, then heights, then places.
#pragma once

#include "engine/Math.h"

namespace engine {

class Canvas;
class Object;
class Rect;

class UiLayout {
  public:
    static void Update(Canvas& canvas);
    /// Everything on the object and below.
    static void UpdateTree(Object& object);
    /// The room that an item of a layout wants along an axis: 0 width, 1 height.
    static float WantedLength(Rect& item, int axis);

  private:
    static void Measure(Object& object, int axis);
    static void Place(Object& object);
    static float ContentLength(Rect& rect, int axis);
};

}  // namespace engine
