// The user interface as a whole: the screen, what the pointer is over, and which control the keys are on.
#pragma once

#include "engine/ui/PointerEvents.h"
#include "engine/ui/Rect.h"

namespace engine {

class Control;

class Ui {
  public:
    /// In pixels; without a window 1920 x 1080 unless set.
    static Vec2 ScreenSize();
    static void SetScreenSize(Vec2 pixels);
    /// Pixels at the sides that are covered by a notch or by rounded corners.
    static void SetSafeMargins(const Edges& pixels);
    static Edges SafeMargins();

    /// Whether a graphic that blocks the pointer lies below it: then the tap isn't meant for the world.
    static bool IsPointerOver(int pointer = 0);
    static bool IsOver(Vec2 screenPoint) { return bool(ObjectAt(screenPoint)); }
    /// The topmost graphic there that takes the pointer.
    static Ref<Object> ObjectAt(Vec2 screenPoint);

    /// For every press, with the object under it or none, before anything else hears of it.
    static Event<Ref<Object>>& OnPressed();

    /// The control that keys act on; absent until one is chosen.
    static Ref<Control> Selected();
    static void Select(const Ref<Control>& control);
    /// Where keys begin in something new: chosen, and seen to be, unless fingers play.
    static void BeginAt(const Ref<Control>& control);
    /// Fingers, mouse and keys press nothing below an object for so many real seconds: it has just appeared
    /// before a player who meant something else. Taps by code do.
    static void LetSettle(const Ref<Object>& window, float seconds = 0.3f);
    /// The upper left control below an object that keys can reach now; absent when there is none.
    static Ref<Control> FirstIn(const Ref<Object>& panel);
    /// Moves the choice; submits or leaves what is chosen. Cancel also closes what lies on top: it presses the button
    /// there that Escape presses. True when something made use of it.
    static bool Step(Vec2 direction);
    static bool Submit();
    static bool Cancel();

    /// Brings sizes and positions below an object up to date at once, instead of at the end of the frame.
    static void RebuildLayout(const Ref<Object>& object);

    // --- pointers by code: what the input system calls, and tests
    static void PointerMove(int pointer, Vec2 position);
    static void PointerDown(int pointer, Vec2 position, bool rightButton = false);
    static void PointerUp(int pointer, Vec2 position);
    static void PointerScrolled(Vec2 position, Vec2 turns);
    /// Taps the middle of an object as a finger does. False when it is hidden, or something else lies on top.
    static bool Tap(const Ref<Object>& object);
    /// Drags from the middle of one object to that of another.
    static bool Drag(const Ref<Object>& from, const Ref<Object>& to);
};

}  // namespace engine
