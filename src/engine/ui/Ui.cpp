/*
 * Gives static access to the UiSystem of the current world, so that callers need not fetch it.
 * Most calls pass straight on. Tap and Drag play a finger with pointer 0 through the same Down,
 * Move, Up and Leave that real pointers use, after Reach has updated the layouts and made sure
 * that the object can be hit.
 */
#include "engine/ui/Ui.h"

#include "engine/input/Input.h"
#include "engine/render/Display.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiLayout.h"
#include "engine/ui/UiSystem.h"

namespace engine {

namespace {
UiSystem& Screens() {
    return TheWorld().Get<UiSystem>();
}
}  // namespace

Vec2 Ui::ScreenSize() {
    // The window's own size wins, so a size set by hand counts while there is no display.
    if (Display* display = Display::Current()) return Vec2(display->Width(), display->Height());
    return Screens().screenSize;
}
void Ui::SetScreenSize(Vec2 pixels) {
    Screens().screenSize = pixels;
}
void Ui::SetSafeMargins(const Edges& pixels) {
    Screens().safeMargins = pixels;
}
Edges Ui::SafeMargins() {
    return Screens().safeMargins;
}

bool Ui::IsPointerOver(int pointer) {
    return Screens().IsOver(pointer);
}
Ref<Object> Ui::ObjectAt(Vec2 screenPoint) {
    return UiSystem::ObjectAt(screenPoint);
}
Event<Ref<Object>>& Ui::OnPressed() {
    return Screens().onPressed;
}

Ref<Control> Ui::Selected() {
    return Screens().selected;
}
void Ui::Select(const Ref<Control>& control) {
    Screens().Select(control);
}
// A step of zero finds nothing ahead, so it just makes the choice visible. If the control can't be
// reached yet, Step chooses the first reachable one instead.
void Ui::BeginAt(const Ref<Control>& control) {
    Select(control);
    // Who plays with keys looks around with the mouse, which was heard last.
    if (Input::LastDevice() != InputDevice::Touch) Step(Vec2(0));  // goes nowhere, and the choice shows
}
Ref<Control> Ui::FirstIn(const Ref<Object>& panel) {
    return Screens().FirstIn(panel.Get());
}
void Ui::LetSettle(const Ref<Object>& window, float seconds) {
    Screens().LetSettle(window, seconds);
}
bool Ui::Step(Vec2 direction) {
    return Screens().Step(direction);
}
bool Ui::Submit() {
    return Screens().Submit();
}
bool Ui::Cancel() {
    return Screens().Cancel();
}

void Ui::RebuildLayout(const Ref<Object>& object) {
    if (!object) return;
    // Its own size may come from above.
    if (Ref<Rect> rect = object->Get<Rect>()) rect->WorldCenter();
    UiLayout::UpdateTree(*object);
}

void Ui::PointerMove(int pointer, Vec2 position) {
    Screens().Move(pointer, position);
}
void Ui::PointerDown(int pointer, Vec2 position, bool rightButton) {
    Screens().Down(pointer, position, rightButton);
}
void Ui::PointerUp(int pointer, Vec2 position) {
    Screens().Up(pointer, position);
}
void Ui::PointerScrolled(Vec2 position, Vec2 turns) {
    Screens().Scroll(position, turns);
}

namespace {

/// The middle of an object on the screen, brought up to date first. None when a tap there would miss it.
std::optional<Vec2> Reach(const Ref<Object>& object) {
    if (!object || !object->IsActive() || !object->Get<Rect>()) return {};
    // All canvases are laid out, not just the object's own, since another one may lie on top and
    // decide the hit.
    for (Canvas* canvas : UiSystem::Canvases()) UiLayout::Update(*canvas);
    std::optional<Vec2> place = UiSystem::ScreenCenter(*object->Get<Rect>());
    Ref<Object> hit = place ? UiSystem::ObjectAt(*place) : nullptr;
    // A hit on something below the object counts too, such as a label on a button.
    return hit && hit->IsChildOf(object.Get()) ? place : std::nullopt;
}

}  // namespace

bool Ui::Tap(const Ref<Object>& object) {
    std::optional<Vec2> place = Reach(object);
    if (!place) return false;
    Screens().Down(0, *place, false);
    Screens().Up(0, *place);
    // Ends the hover as well, so that nothing stays pointed at after the tap.
    Screens().Leave(0);
    return true;
}

bool Ui::Drag(const Ref<Object>& from, const Ref<Object>& to) {
    std::optional<Vec2> start = Reach(from);
    // The target needs a place on the screen but isn't tested for being on top: the drop goes to
    // whatever ObjectAt finds there.
    if (!start || !to || !to->IsActive() || !to->Get<Rect>()) return false;
    std::optional<Vec2> target = UiSystem::ScreenCenter(*to->Get<Rect>());
    if (!target) return false;
    const Vec2 end = *target;
    Screens().Down(0, *start, false);
    // From x = 0 to 200 it passes 50, 100, 150 and 200, so what lies on the way is hovered as
    // under a real finger.
    for (int i = 1; i <= 4; ++i) Screens().Move(0, *start + (end - *start) * (float(i) / 4));
    Screens().Up(0, end);
    Screens().Leave(0);
    return true;
}

}  // namespace engine
