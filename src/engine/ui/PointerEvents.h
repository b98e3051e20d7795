// What a component implements to be told about the pointer: mouse, finger, or a key that stands for them.
// The nearest object that listens, from the touched one upwards, gets the call.
#pragma once

#include "engine/Object.h"

namespace engine {

struct PointerEvent {
    int pointer = 0;             ///< 0 the mouse or first finger, then further fingers
    Vec2 position{0};            ///< pixels of the screen from its lower left corner
    Vec2 delta{0};               ///< since the last event of this pointer
    Vec2 pressPosition{0};
    Vec2 scroll{0};              ///< turns of the wheel; up is positive
    Ref<Object> over;            ///< the graphic below it
    Ref<Object> pressed;         ///< whatever took the press
    Ref<Object> dragged;         ///< whatever is being dragged: the source, when something is dropped
    bool rightButton = false;
};

/// The pointer came over the object or anything below it, and left.
class PointerHover {
  public:
    virtual ~PointerHover() = default;
    virtual void OnPointerEnter(const PointerEvent&) {}
    virtual void OnPointerExit(const PointerEvent&) {}
};

/// Pressed, and let go wherever the pointer is by then.
class PointerPress {
  public:
    virtual ~PointerPress() = default;
    virtual void OnPointerDown(const PointerEvent&) {}
    virtual void OnPointerUp(const PointerEvent&) {}
};

/// Pressed and let go on the same object, without having been dragged.
class PointerClick {
  public:
    virtual ~PointerClick() = default;
    virtual void OnPointerClick(const PointerEvent&) = 0;
};

class PointerDrag {
  public:
    virtual ~PointerDrag() = default;
    virtual bool DragsAtOnce() const { return false; }  ///< else only after a little way, so that a tap stays a tap
    virtual void OnBeforeDrag(const PointerEvent&) {}   ///< pressed; it may or may not become a drag
    virtual void OnBeginDrag(const PointerEvent&) {}
    virtual void OnDrag(const PointerEvent&) {}
    virtual void OnEndDrag(const PointerEvent&) {}
};

/// Something dragged was let go here: comes before OnEndDrag of what was dragged.
class PointerDrop {
  public:
    virtual ~PointerDrop() = default;
    virtual void OnDrop(const PointerEvent&) = 0;
};

class PointerScroll {
  public:
    virtual ~PointerScroll() = default;
    virtual void OnScroll(const PointerEvent&) = 0;
};

/// Reached by keys: chosen, no longer chosen, confirmed, left by "back".
class KeySelect {
  public:
    virtual ~KeySelect() = default;
    virtual void OnSelected() {}
    virtual void OnDeselected() {}
    virtual void OnSubmit() {}
    /// True when it made use of it; else the ones above are asked.
    virtual bool OnCancel() { return false; }
    /// A step by a direction key (x or y is -1 or 1). True when it made use of it, else the choice moves on.
    virtual bool OnStep(Vec2) { return false; }
};

}  // namespace engine
