/*
 * Runs the user interface of a world. BeginFrame turns pointers and keys into calls on components;
 * EndFrame lays out the canvases, updates the looks of controls and prepares the painting. Each
 * pointer has a Hand that remembers, from Move and Down to Up and Leave, what it is over and what
 * it pressed. Keys act on one selected control, which Step moves and Submit and Cancel use, while
 * showsSelected tells whether it has its frame. ObjectAt answers what lies on top for pointers and
 * keys alike.
 */
#include "engine/ui/UiSystem.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/matrix.hpp>
#include <limits>

#include "engine/Space.h"
#include "engine/Time.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/render/Display.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Ui.h"
#include "engine/ui/UiLayout.h"
#include "engine/ui/UiPainting.h"
#include "engine/ui/UiParts.h"

namespace engine {

// Input comes first, drawing last.
REGISTER_SYSTEM(UiSystem, 500);

namespace {

/// Pixels that a finger may stray during a tap, on a screen of the reference size.
constexpr float kTapSlack = 14;

/// The nearest running component that has an interface, from an object upwards.
template <class T>
Ref<Component> Nearest(const Ref<Object>& from) {
    for (Object* at = from.Get(); at; at = at->Parent().Get()) {
        for (Component* part : at->Components()) {
            // The interfaces are separate from Component, so a dynamic_cast has to find them.
            if (part->IsAlive() && part->IsRunning() && dynamic_cast<T*>(part)) return part;
        }
    }
    return {};
}

// Asks again whether the component runs, because an earlier callback may have removed it or
// switched it off. An empty reference ends here too, so callers needn't test.
template <class T, class Call>
void Tell(const Ref<Component>& component, const char* what, Call&& call) {
    if (!component || !component->IsRunning()) return;
    if (T* listener = dynamic_cast<T*>(component.Get()))
        World::Guard(component.Get(), what, [&] { call(*listener); });
}

// Goes on to the root and keeps the last canvas found: the outermost one decides whether all
// within it is on the screen or in the world.
Canvas* TopCanvas(const Object& object) {
    Canvas* top = nullptr;
    for (const Object* at = &object; at; at = at->Parent().Get()) {
        if (Ref<Canvas> canvas = at->Get<Canvas>()) top = canvas.Get();
    }
    return top;
}

bool IsNested(const Canvas& canvas) {
    return bool(canvas.Get<Rect>() && canvas.Get<Rect>()->ParentRect());
}

/// Nobody sees or touches it now.
bool IsOutOfReach(const Canvas& canvas) {
    // Those on the screen and those that take the pointer are kept up to date, however far the
    // camera is.
    if (canvas.kind == CanvasKind::Screen || canvas.takesPointer) return false;
    if (!Display::Current()) return true;
    Ref<Camera> camera = Camera::Main();
    return camera && canvas.visibleWithin > 0 &&
           Distance(camera->object()->Position(), canvas.object()->Position()) > canvas.visibleWithin;
}

/// Walks what a canvas shows, in drawing order, and remembers the last thing that takes a point.
struct HitSearch {
    const Canvas* canvas;
    Object* hit = nullptr;

    void Look(Object& object, Vec2 above, bool blocks) {
        if (!object.IsActiveSelf()) return;
        UiParts parts(object);
        if (!parts.rect || (parts.canvas && parts.canvas != canvas)) return;
        // From the space of the parent to its own.
        Vec3 local = Vec3(above, 0) - object.LocalPosition();
        local = glm::inverse(object.LocalRotation()) * local;
        Vec3 scale = object.LocalScale();
        // Nothing shows at a scale of 0, and the division below would fail.
        if (scale.x == 0 || scale.y == 0) return;
        LookInside(object, parts, Vec2(local) / Vec2(scale), blocks);
    }

    void LookInside(Object& object, const UiParts& parts, Vec2 point, bool blocks) {
        // A group can switch blocking off for all below it, and one that ignores its parents can
        // switch it on again.
        if (parts.group) blocks = parts.group->blocksPointer && (blocks || parts.group->ignoresParents);
        Vec2 min = parts.rect->LocalMin(), max = parts.rect->LocalMax();
        bool isInside = point.x >= min.x && point.y >= min.y && point.x <= max.x && point.y <= max.y;
        if (isInside && blocks) {
            for (int i = 0; i < parts.graphicCount; ++i) {
                // Later finds replace earlier ones, and children come after their parent, so what
                // is drawn last wins.
                if (parts.graphics[i]->blocksPointer) hit = &object;
            }
        }
        // Children may stick out of their parent, so a point outside still goes down to them
        // unless the object clips.
        if (parts.clip && !isInside) return;
        for (Object* child : object.Children()) Look(*child, point, blocks);
    }
};

}  // namespace

UiSystem::UiSystem() = default;
UiSystem::~UiSystem() = default;

void UiSystem::UpdateLooks(Object& object, float seconds, bool interactable) {
    UiParts parts(object);
    // A false from above holds for all below, until a group that ignores its parents begins anew.
    if (parts.group)
        interactable = parts.group->interactable && (interactable || parts.group->ignoresParents);
    if (parts.control) parts.control->UpdateLook(seconds, interactable);
    for (Object* child : object.Children()) {
        if (child->IsActiveSelf()) UpdateLooks(*child, seconds, interactable);
    }
}

// Sorted from back to front: those in the world, then those on the screen, each by their order,
// and equal ones as they were found. ObjectAt reads the list backwards to meet the topmost first.
std::vector<Canvas*> UiSystem::Canvases() {
    std::vector<Canvas*> canvases;
    for (const Ref<Canvas>& canvas : TheWorld().FindAll<Canvas>()) {
        if (canvas->IsRunning()) canvases.push_back(canvas.Get());
    }
    auto isWorld = [](const Canvas* canvas) {
        // The outermost canvas is asked, so that nested ones are sorted along with their holder.
        return TopCanvas(*canvas->object())->kind == CanvasKind::World;
    };
    auto byOrder = [](const Canvas* a, const Canvas* b) { return a->order < b->order; };
    auto screens = std::stable_partition(canvases.begin(), canvases.end(), isWorld);
    std::stable_sort(canvases.begin(), screens, byOrder);
    std::stable_sort(screens, canvases.end(), byOrder);
    return canvases;
}

std::optional<Vec2> UiSystem::ToLocal(const Object& object, Vec2 screenPoint) {
    Canvas* canvas = TopCanvas(object);
    // On the screen, pixels are also world positions, so no camera is needed.
    if (!canvas || canvas->kind == CanvasKind::Screen) return Vec2(object.ToLocal(Vec3(screenPoint, 0)));
    Ref<Camera> camera = Camera::Main();
    if (!camera) return {};
    Ray ray = camera->ScreenToRay(screenPoint);
    Vec3 from = object.ToLocal(ray.origin), to = object.ToLocal(ray.origin + ray.direction);
    float depth = to.z - from.z;
    // Cuts the ray with the plane z = 0 of the object. From z = -4 to z = -3 the depth is 1, so
    // the plane is met after 4 such steps. A ray along the plane, or one that leaves it behind,
    // gives nothing.
    if (std::abs(depth) < 1e-9f || -from.z / depth < 0) return {};
    return Vec2(from + (to - from) * (-from.z / depth));
}

std::optional<Vec2> UiSystem::ScreenCenter(const Rect& rect) {
    Vec3 center = rect.WorldCenter();
    Canvas* canvas = TopCanvas(*rect.object());
    if (!canvas || canvas->kind == CanvasKind::Screen) return Vec2(center);
    Ref<Camera> camera = Camera::Main();
    if (!camera) return {};
    Vec3 seen = camera->WorldToScreen(center);
    // What lies behind the camera has no place on the screen.
    return seen.z > 0 ? std::optional(Vec2(seen)) : std::nullopt;
}

Ref<Object> UiSystem::ObjectAt(Vec2 screenPoint) {
    std::vector<Canvas*> canvases = Canvases();
    for (auto one = canvases.rbegin(); one != canvases.rend(); ++one) {
        Canvas& canvas = **one;
        if (!canvas.takesPointer) continue;
        std::optional<Vec2> point = ToLocal(*canvas.object(), screenPoint);
        if (!point) continue;
        bool blocks = true;
        // The search below begins at the canvas, so groups above a nested one are asked here. One
        // that doesn't block is enough to let the point through.
        for (Object* at = canvas.object()->Parent().Get(); at && blocks; at = at->Parent().Get()) {
            Ref<CanvasGroup> group = at->Get<CanvasGroup>();
            if (group && group->IsEnabled()) blocks = group->blocksPointer;
        }
        // Starts inside the canvas, since the point is already in its space and Look would convert
        // it once more.
        HitSearch search{&canvas};
        search.LookInside(*canvas.object(), UiParts(*canvas.object()), *point, blocks);
        if (search.hit) return search.hit;
    }
    return {};
}

void UiSystem::EndFrame() {
    if (Display* display = Display::Current()) screenSize = Vec2(display->Width(), display->Height());
    std::vector<Canvas*> canvases = Canvases();
    for (Canvas* canvas : canvases) {
        if (IsNested(*canvas) || IsOutOfReach(*canvas)) continue;  // a nested one is done with its holder
        // Layout comes before looks, and both before Prepare, so that the picture has the sizes
        // and tints of this frame.
        UiLayout::Update(*canvas);
        UiSystem::UpdateLooks(*canvas->object(), Time::RealDelta(), true);
    }
    if (Display::Current()) {
        if (!painting_) painting_ = std::make_unique<UiPainting>();
        // Without a control to frame, Prepare draws none: a choice made by pointer stays unseen.
        painting_->Prepare(canvases, showsSelected ? selected.Get() : nullptr);
    }
}

// --- pointers

PointerEvent UiSystem::EventOf(int pointer, const Hand& hand, Vec2 delta) const {
    PointerEvent event;
    event.pointer = pointer;
    event.position = hand.position;
    event.delta = delta;
    event.pressPosition = hand.pressPosition;
    event.over = hand.over;
    event.pressed = hand.pressed;
    // Set once a drag has begun. A mere press leaves it empty.
    if (hand.isDragging && hand.drag) event.dragged = hand.drag->object();
    event.rightButton = hand.rightButton;
    return event;
}

void UiSystem::Hover(int pointer, Hand& hand, const Ref<Object>& over) {
    hand.over = over;
    std::vector<Ref<Component>> now;
    // Takes in all listeners up to the root, so a parent stays hovered while the pointer goes from
    // one of its children to another.
    for (Object* at = over.Get(); at; at = at->Parent().Get()) {
        for (Component* part : at->Components()) {
            if (part->IsAlive() && part->IsRunning() && dynamic_cast<PointerHover*>(part))
                now.push_back(part);
        }
    }
    // The new list is in place before anyone is told, so a callback that moves the pointer again
    // compares with the present state. Those left behind hear of it before those entered.
    std::vector<Ref<Component>> before = std::exchange(hand.hovered, now);
    PointerEvent event = EventOf(pointer, hand);
    auto has = [](const std::vector<Ref<Component>>& list, const Ref<Component>& one) {
        return std::find(list.begin(), list.end(), one) != list.end();
    };
    for (const Ref<Component>& one : before) {
        if (one && !has(now, one)) {
            Tell<PointerHover>(one, "OnPointerExit", [&](PointerHover& h) { h.OnPointerExit(event); });
        }
    }
    for (const Ref<Component>& one : now) {
        if (!has(before, one)) {
            Tell<PointerHover>(one, "OnPointerEnter", [&](PointerHover& h) { h.OnPointerEnter(event); });
        }
    }
}

void UiSystem::Move(int pointer, Vec2 position) {
    Hand& hand = hands_[pointer];
    Vec2 delta = position - hand.position;
    hand.position = position;
    Hover(pointer, hand, ObjectAt(position));
    if (!hand.isDown || !hand.drag) return;
    if (!hand.isDragging) {
        auto* drag = dynamic_cast<PointerDrag*>(hand.drag.Get());
        // The slack grows with the screen: at twice the reference height it is 28 pixels.
        float slack = drag->DragsAtOnce() ? 0 : kTapSlack * screenSize.y / Canvas::kReferenceHeight;
        if (glm::distance(position, hand.pressPosition) <= slack) return;
        hand.isDragging = true;
        // Whatever was pressed on the way is let go: this is no tap any more.
        hand.click = nullptr;
        // A component that takes both press and drag, as TouchStick does, keeps its press and
        // hears OnPointerUp when the finger really lifts.
        if (hand.press && hand.press != hand.drag) {
            Ref<Component> press = std::exchange(hand.press, nullptr);
            Tell<PointerPress>(press, "OnPointerUp",
                               [&](PointerPress& p) { p.OnPointerUp(EventOf(pointer, hand)); });
        }
        // The first OnDrag makes up for the slack: pressed at x = 100 and now at 120, it reports
        // 20 even if the last move was just 5.
        delta = position - hand.pressPosition;
        Tell<PointerDrag>(hand.drag, "OnBeginDrag",
                          [&](PointerDrag& d) { d.OnBeginDrag(EventOf(pointer, hand)); });
    }
    if (delta != Vec2(0)) {
        Tell<PointerDrag>(hand.drag, "OnDrag",
                          [&](PointerDrag& d) { d.OnDrag(EventOf(pointer, hand, delta)); });
    }
}

void UiSystem::Down(int pointer, Vec2 position, bool rightButton) {
    // Moves first, so that hand.over is what lies under the press and has been entered before it
    // is pressed.
    Move(pointer, position);
    Hand& hand = hands_[pointer];
    hand.isDown = true;
    hand.isDragging = false;
    hand.rightButton = rightButton;
    hand.pressPosition = position;
    hand.pressed = hand.over;
    onPressed.Raise(hand.over);
    // Whoever points needs no frame. A press on anything but the selected control also drops the
    // choice itself.
    showsSelected = false;
    Ref<Component> control = Nearest<KeySelect>(hand.over);
    if (selected && selected.Get() != control.Get()) Select(nullptr);
    // Each is searched for by itself, so a child may take the press while its parent takes the
    // drag. All are found before a callback can change the tree.
    hand.press = Nearest<PointerPress>(hand.over);
    hand.click = Nearest<PointerClick>(hand.over);
    hand.drag = Nearest<PointerDrag>(hand.over);
    PointerEvent event = EventOf(pointer, hand);
    Tell<PointerDrag>(hand.drag, "OnBeforeDrag", [&](PointerDrag& d) { d.OnBeforeDrag(event); });
    Tell<PointerPress>(hand.press, "OnPointerDown", [&](PointerPress& p) { p.OnPointerDown(event); });
}

void UiSystem::Up(int pointer, Vec2 position) {
    Move(pointer, position);
    Hand& hand = hands_[pointer];
    // A lift without a press, as after one that ReadPointers held back, is just a move.
    if (!hand.isDown) return;
    // Taken before the hand is emptied, so that it still tells what was pressed and dragged.
    PointerEvent event = EventOf(pointer, hand);
    const bool wasDragging = hand.isDragging;
    // Emptied before the callbacks, so that one which lifts the same pointer again doesn't cause a
    // second call.
    Ref<Component> press = std::exchange(hand.press, nullptr), click = std::exchange(hand.click, nullptr);
    Ref<Component> drag = std::exchange(hand.drag, nullptr);
    hand.isDown = hand.isDragging = false;
    hand.pressed = nullptr;
    Tell<PointerPress>(press, "OnPointerUp", [&](PointerPress& p) { p.OnPointerUp(event); });
    if (wasDragging && !drag) return;  // it went away on the way
    if (wasDragging) {
        // Where it was dropped is told first, then the dragged one hears that the drag is over.
        Tell<PointerDrop>(Nearest<PointerDrop>(event.over), "OnDrop",
                          [&](PointerDrop& d) { d.OnDrop(event); });
        Tell<PointerDrag>(drag, "OnEndDrag", [&](PointerDrag& d) { d.OnEndDrag(event); });
    } else if (click && Nearest<PointerClick>(event.over) == click) {
        // The same component must lie under press and lift. A drag that began has already cleared
        // the click, so none follows it.
        Tell<PointerClick>(click, "OnPointerClick", [&](PointerClick& c) { c.OnPointerClick(event); });
    }
}

void UiSystem::Leave(int pointer) {
    auto found = hands_.find(pointer);
    if (found == hands_.end()) return;
    // A hand that is still down is lifted where it was last, so that what it pressed is let go.
    // Then the hover ends and the hand starts afresh.
    if (found->second.isDown) Up(pointer, found->second.position);
    Hover(pointer, found->second, nullptr);
    found->second = Hand();
}

// The wheel belongs to no hand: the nearest listener under the position gets the turns, whatever
// is pressed.
void UiSystem::Scroll(Vec2 position, Vec2 turns) {
    PointerEvent event;
    event.position = position;
    event.scroll = turns;
    event.over = ObjectAt(position);
    Tell<PointerScroll>(Nearest<PointerScroll>(event.over), "OnScroll",
                        [&](PointerScroll& s) { s.OnScroll(event); });
}

bool UiSystem::IsOver(int pointer) const {
    auto found = hands_.find(pointer);
    // While it is held, what was pressed decides: a finger that began on the world stays there.
    if (found == hands_.end()) return false;
    const Hand& hand = found->second;
    return hand.isDown ? bool(hand.pressed) : bool(hand.over);
}

void UiSystem::ReadPointers() {
    std::vector<int> held;
    // A copy: what is pressed may lock the cursor, which changes the list.
    const std::vector<Pointer> pointers = Input::Pointers();
    for (const Pointer& pointer : pointers) {
        held.push_back(pointer.id);
        if (pointer.pressed && IsSettling(ObjectAt(pointer.position).Get())) {
            // The hand doesn't go down, so the lift that follows presses nothing either.
            Move(pointer.id, pointer.position);
        } else if (pointer.pressed) {
            Down(pointer.id, pointer.position, false);
        } else {
            // At rest it still may have come over something else, which moved.
            bool isNew = std::find(heldBefore_.begin(), heldBefore_.end(), pointer.id) == heldBefore_.end();
            bool moves = isNew || pointer.moved != Vec2(0) || pointer.released;
            // At rest the hand's own position counts, which Ui::PointerMove may have set
            // meanwhile.
            Move(pointer.id, moves ? pointer.position : hands_[pointer.id].position);
        }
        if (pointer.released) {
            Up(pointer.id, pointer.position);
            if (pointer.id != 0) Leave(pointer.id);  // a finger leaves nothing pointed at
        }
    }
    // A pointer that vanished without a release is let go here, or its hand would stay down.
    for (int id : heldBefore_) {
        if (std::find(held.begin(), held.end(), id) == held.end()) Leave(id);
    }
    heldBefore_ = std::move(held);
    if (Input::Wheel() != Vec2(0) && !Input::IsCursorLocked())
        Scroll(Input::PointerPosition(), Input::Wheel());
}

void UiSystem::BeginFrame() {
    // Pointers go first, since a press hides or drops the choice that the keys would act on.
    ReadPointers();
    ReadKeys();
}

// --- keys

/// Where a direction is held; the stick counts from halfway on, and lets go later than it takes hold.
static Vec2 HeldWay(Vec2 before) {
    // Keys and the pad's cross go before the stick. If several are held, the first in this list
    // wins.
    const std::pair<Vec2, std::array<bool, 2>> ways[] = {
        {{-1, 0}, {Input::IsHeld(Key::Left), Input::IsHeld("pad:Left")}},
        {{1, 0}, {Input::IsHeld(Key::Right), Input::IsHeld("pad:Right")}},
        {{0, 1}, {Input::IsHeld(Key::Up), Input::IsHeld("pad:Up")}},
        {{0, -1}, {Input::IsHeld(Key::Down), Input::IsHeld("pad:Down")}},
    };
    for (const auto& [direction, held] : ways) {
        if (held[0] || held[1]) return direction;
    }
    const Vec2 stick = Input::Stick("pad:LeftStick");
    // A stick at 0.45 keeps a direction it already had but doesn't start one, so trembling near
    // the limit makes no extra steps.
    if (glm::dot(stick, before) > 0.35f) return before;
    if (glm::length(stick) < 0.55f) return Vec2(0);
    // The longer axis decides, so a slanted stick still gives a straight step. Equal ones go up or
    // down.
    return std::abs(stick.x) > std::abs(stick.y) ? Vec2(stick.x > 0 ? 1 : -1, 0)
                                                 : Vec2(0, stick.y > 0 ? 1 : -1);
}

void UiSystem::ReadKeys() {
    auto consume = [] {
        // The key that closed a list must not close the whole screen too.
        for (InputAction* action : Input::Actions()) {
            if (action->WasPressed() && action->Kind() != ActionKind::Vector) Input::Consume(action->Name());
        }
    };
    // Stands before the early return below, so that it is heard while typing too.
    if (Input::WasPressed(Key::Escape) || Input::WasPressed("pad:East")) {
        if (Cancel()) consume();
    }
    const Vec2 way = HeldWay(stickStep_);
    if (Input::IsTyping() || Input::IsCursorLocked()) {
        // Who walks on while a window opens doesn't mean to move in it.
        stickStep_ = way;
        // The direction held now counts as old, and with no repeat to come it must change before
        // it steps again.
        nextRepeat_ = std::numeric_limits<double>::infinity();
        calmSince_ = Time::RealNow();
        return;
    }
    // Before the step, so that it starts from a control that can still be reached.
    GoBackToChoice();
    // Held, it goes on after a moment.
    const double now = Time::RealNow();
    const bool isNew = way != stickStep_;
    if (isNew || now >= nextRepeat_) {
        stickStep_ = way;
        // Held from second 0, it steps at 0, then from 0.4, 0.52 and 0.64 on, each in the first
        // frame after.
        nextRepeat_ = now + (isNew ? 0.4 : 0.12);
        // At the edge as well: "up" must not close what it moves in.
        if (way != Vec2(0) && (Step(way) || selected)) consume();
    }
    // Works only while the frame shows, so that Enter doesn't press a control nobody sees is
    // chosen.
    if (selected && showsSelected &&
        (Input::WasPressed(Key::Enter) || Input::WasPressed(Key::PadEnter) ||
         Input::WasPressed("pad:South"))) {
        // In a window that settles, the key does nothing but is used up all the same.
        if (IsSettling(selected->object()) || Submit()) consume();
    }
}

void UiSystem::LetSettle(const Ref<Object>& window, float seconds) {
    const double now = Time::RealNow();
    // Holds the window, the moment of quiet, when that ends, and the latest end, one second from
    // now.
    settling_.push_back({window, double(seconds), now + double(seconds), now + 1});
    calmSince_ = now;
}

/// For a press that comes now. One who goes on tapping hasn't seen the window yet, but must get through at last.
bool UiSystem::IsSettling(const Object* object) {
    const double now = Time::RealNow();
    std::erase_if(settling_, [&](const Settling& one) { return !one.window || one.until <= now; });
    bool isSettling = false;
    for (Settling& one : settling_) {
        if (!object || !object->IsChildOf(one.window.Get())) continue;
        // Opened at second 0 with 0.3, a press at 0.2 extends the wait to 0.5 and one at 0.4 to
        // 0.7. No press moves it past second 1.
        one.until = std::min(now + one.moment, one.atMost);
        isSettling = true;
    }
    return isSettling;
}

/// Who plays by keys always has a choice: what took the place of the last one, or what was chosen before a window opened,
/// or at least the first there is. A way out isn't chosen by itself.
void UiSystem::GoBackToChoice() {
    constexpr double kMoment = 0.25;  // real seconds: a window that comes chooses for itself, one that goes uncovers others
    // Nothing is chosen for those who point, as their choice doesn't show.
    if (!showsSelected || (selected && CanReach(*selected))) return;
    // Lose keeps the earlier choices, which the next steps search. Select(nullptr) would clear
    // them.
    if (selected) Lose(*selected);
    if (Control* successor = chosenBefore_.empty() ? nullptr : InPlaceOf(chosenBefore_.back())) return Select(successor);
    auto choose = [this](Ref<Control> control) {
        Select(control);
        LetSettle(control->object(), 0.3f);  // a second press was meant for the one that went
    };
    auto isThere = [](const Ref<Control>& one) { return one && one->IsRunning() && one->IsInteractable(); };
    auto last = std::find_if(chosenBefore_.rbegin(), chosenBefore_.rend(), isThere);
    // Just the latest usable one is tried. If something covers it, the search for a first control
    // follows after the moment of quiet.
    if (last != chosenBefore_.rend() && CanReach(**last)) return choose(*last);
    const double now = Time::RealNow();
    if (now < calmSince_ + kMoment) return;
    // Starts the wait again, so that with nothing to choose, all controls are searched at most
    // four times a second.
    calmSince_ = now;
    Control* first = FirstIn(nullptr);
    const Button* button = dynamic_cast<Button*>(first);
    if (first && !(button && button->byEscape)) choose(first);
}

/// Where one was switched off, its neighbour that now shows there: the other half of a switch, or the next of several
/// pictures.
Control* UiSystem::InPlaceOf(const Ref<Control>& gone) const {
    // Meant for a control that still exists but was itself switched off, not for one that went
    // with its window.
    if (!gone || gone->object()->IsActiveSelf() || !gone->Get<Rect>()) return nullptr;
    std::optional<Vec2> place = ScreenCenter(*gone->Get<Rect>());
    for (Ref<Object> at = place ? ObjectAt(*place) : nullptr; at; at = at->Parent()) {
        // Climbs from what was hit, perhaps a label, to the object that shares its parent with the
        // one that went.
        if (at->Parent() != gone->object()->Parent()) continue;
        Ref<Control> control = at->Get<Control>();
        return control && CanReach(*control) ? control.Get() : nullptr;
    }
    return nullptr;
}

void UiSystem::Lose(const Control& control) {
    if (selected.Get() != &control) return;
    // Select(nullptr) empties the list as if nothing were wanted, so it is put aside and given
    // back afterwards.
    std::vector<Ref<Control>> before = std::move(chosenBefore_);
    Select(nullptr);
    chosenBefore_ = std::move(before);
}

void UiSystem::Select(const Ref<Control>& control) {
    // Keeps each control once, the latest at the end, and drops those that are gone.
    std::erase_if(chosenBefore_, [&](const Ref<Control>& one) { return !one || one == control; });
    if (control) {
        chosenBefore_.push_back(control);
    } else {
        chosenBefore_.clear();  // on purpose: nothing is to be chosen
        calmSince_ = Time::RealNow();
    }
    // The list above is brought in order even when the choice stays the same, but nobody is told.
    if (selected == control) return;
    // Replaced before the callbacks, so that both already see the new choice.
    Ref<Control> before = std::exchange(selected, control);
    if (before) World::Guard(before.Get(), "OnDeselected", [&] { before->OnDeselected(); });
    if (control) World::Guard(control.Get(), "OnSelected", [&] { control->OnSelected(); });
}

// Tests by a real hit in the middle, so a control under another window can't be chosen even though
// it is switched on.
bool UiSystem::CanReach(Control& control) const {
    Ref<Rect> rect = control.Get<Rect>();
    if (!rect || !control.takesKeys || !control.IsRunning() || !control.IsInteractable()) return false;
    Ref<Canvas> canvas = control.object()->GetInParents<Canvas>();
    if (!canvas || !canvas->takesKeys || !canvas->IsRunning()) return false;
    auto leadsTo = [](std::optional<Vec2> place, const Object* object) {
        Ref<Object> hit = place ? ObjectAt(*place) : nullptr;
        return hit && hit->IsChildOf(object);
    };
    std::optional<Vec2> center = ScreenCenter(*rect);
    if (!center) return false;
    if (leadsTo(center, control.object())) return true;
    // What was scrolled out of sight can be brought back.
    Ref<ScrollView> scroll = ScrollView::Around(*control.object());
    // For one outside the view of its list, the middle of the list has to be free instead.
    return scroll && !scroll->View().Contains(*center) && leadsTo(ScreenCenter(scroll->View()), scroll->object());
}

std::vector<Control*> UiSystem::Reachable(const Object* panel) const {
    std::vector<Control*> found;
    for (const Ref<Control>& control : TheWorld().FindAll<Control>()) {
        if ((!panel || control->object()->IsChildOf(panel)) && CanReach(*control))
            found.push_back(control.Get());
    }
    return found;
}

/// The upper left one of the topmost canvas.
Control* UiSystem::FirstIn(const Object* panel) const {
    Control* first = nullptr;
    Vec2 best(0);
    int order = 0;
    for (Control* one : Reachable(panel)) {
        // Needs no test, because CanReach has already found a place and a canvas for each of
        // these.
        Vec2 place = *ScreenCenter(*one->Get<Rect>());
        int its = one->object()->GetInParents<Canvas>()->order;
        // Height counts in full and the way to the right by 0.3: on canvases of equal order, a
        // control 100 pixels further right must lie more than 30 higher to win.
        bool isBetter =
            !first || its > order || (its == order && place.y - place.x * 0.3f > best.y - best.x * 0.3f);
        if (!isBetter) continue;
        first = one;
        best = place;
        order = its;
    }
    return first;
}

bool UiSystem::Step(Vec2 direction) {
    bool isUsed = false;
    if (selected && CanReach(*selected)) {
        // Held by a reference of its own, since OnStep may change what is selected.
        Ref<Control> now = selected;
        // The control may use the step itself, and then the choice stays. While its frame is
        // hidden it isn't asked.
        if (showsSelected) World::Guard(now.Get(), "OnStep", [&] { isUsed = now->OnStep(direction); });
        if (isUsed) return true;
        const Ref<Control>& told = direction.x < 0   ? now->left
                                   : direction.x > 0 ? now->right
                                   : direction.y > 0 ? now->up
                                   : direction.y < 0 ? now->down
                                                     : Ref<Control>();
        // A neighbour named by hand goes before the search, but only if it can be reached now.
        Control* next = told && CanReach(*told) ? told.Get() : nullptr;
        Vec2 from = *ScreenCenter(*now->Get<Rect>());
        float least = 1e30f;
        if (!next) {
            // Up and down a list goes row by row, also to those out of sight, before what lies beyond it.
            const float leavesList = 0.4f * screenSize.y;
            Ref<ScrollView> scroll = direction.y != 0 ? now->object()->GetInParents<ScrollView>() : nullptr;
            const Object* list = scroll && scroll->content ? scroll->content->object() : nullptr;
            // A list that lies ahead begins with its next row, wherever that has its buttons.
            auto isRowAhead = [&](const Control& one) {
                Ref<ScrollView> its = direction.y != 0 && !list ? ScrollView::Around(*one.object()) : nullptr;
                std::optional<Vec2> middle = its ? ScreenCenter(its->View()) : std::nullopt;
                // Takes the height from the list's own middle, so this asks just whether the list
                // spans the present x.
                return middle && its->View().Contains({from.x, middle->y});
            };
            for (Control* one : Reachable()) {
                if (one == now.Get() || one->object()->IsChildOf(now->object())) continue;
                Vec2 way = *ScreenCenter(*one->Get<Rect>()) - from;
                // For a step to the right, a control at (100, 30) has 100 along and 30 aside and
                // costs 100 + 30 * 2.5 = 175. One at (150, 0) costs 150 and wins. Among rows the
                // 0.4 makes it 112, and the nearer one wins.
                float along = glm::dot(way, direction), aside = glm::length(way - along * direction);
                const bool isRow = isRowAhead(*one);
                // Ahead, and otherwise rather straight than near.
                float cost = along + aside * (list || isRow ? 0.4f : 2.5f);
                // On a screen 1080 high, leaving the list costs 432 more, so the next row usually
                // comes first.
                if (list && !one->object()->IsChildOf(list)) cost += leavesList;
                // It must lie more than a pixel ahead and, unless it is a row, not be over four
                // times as far aside. A direction of zero therefore finds nothing.
                if (along <= 1 || (aside > along * 4 && !isRow) || cost >= least) continue;
                least = cost;
                next = one;
            }
        }
        // Set even when nothing lies ahead, so that the first key after pointing shows where the
        // choice is.
        showsSelected = true;
        if (!next) return false;
        Select(next);
    } else {
        // With no usable choice to start from, the direction doesn't matter and the first control
        // is taken.
        Control* first = FirstIn(nullptr);
        if (!first) return false;
        showsSelected = true;
        Select(first);
    }
    // Reachable also offers what was scrolled out of sight, so the list has to bring it into view.
    if (Ref<ScrollView> scroll = selected->object()->GetInParents<ScrollView>())
        scroll->Show(selected->Get<Rect>());
    return true;
}

bool UiSystem::Submit() {
    if (!selected || !CanReach(*selected)) return false;
    // Keeps hold of the control, because OnSubmit may change the choice.
    Ref<Control> now = selected;
    World::Guard(now.Get(), "OnSubmit", [&] { now->OnSubmit(); });
    return true;
}

/// Of two on one canvas: a window within another's window belongs to what came later, and so does what comes later in
/// the tree.
static bool LiesOver(const Object& one, const Object& other) {
    // Parents are compared, as a closing button lies beside a nested window, not around it. If a
    // screen holds button A and a window with button B, B lies below A's parent but A not below
    // B's, so B is over A.
    const bool isWithin = one.IsChildOf(other.Parent().Get()), holds = other.IsChildOf(one.Parent().Get());
    if (isWithin != holds) return isWithin;
    auto way = [](const Object* at) {
        std::vector<int> steps;
        for (; at; at = at->Parent().Get()) steps.push_back(at->SiblingIndex());
        std::ranges::reverse(steps);
        return steps;
    };
    // The ways down from the root compare like words: {0, 2, 1} comes after {0, 1, 5}, so it is
    // drawn later and lies over it.
    return way(&other) < way(&one);
}

bool UiSystem::Cancel() {
    // The choice is asked first, then whatever holds it, from the inside out. The first to use it
    // ends the search.
    for (Object* at = selected ? selected->object() : nullptr; at; at = at->Parent().Get()) {
        for (const Ref<Component>& part : at->GetAll<Component>()) {
            bool isUsed = false;
            Tell<KeySelect>(part, "OnCancel", [&](KeySelect& k) { isUsed = k.OnCancel(); });
            if (isUsed) return true;
        }
    }
    if (Input::IsCursorLocked()) return false;
    Ref<Button> top;
    int topOrder = 0;
    for (const Ref<Button>& button : TheWorld().FindAll<Button>()) {
        if (!button->byEscape || !CanReach(*button)) continue;
        int order = button->object()->GetInParents<Canvas>()->order;
        // The higher canvas wins, and LiesOver decides between buttons on canvases of equal order.
        bool isOver = !top || order > topOrder || (order == topOrder && LiesOver(*button->object(), *top->object()));
        if (!isOver) continue;
        top = button;
        topOrder = order;
    }
    if (!top) return false;
    // Starts the quiet moment of GoBackToChoice, so that a choice is not made at random while
    // windows change.
    calmSince_ = Time::RealNow();
    World::Guard(top.Get(), "OnSubmit", [&] { top->OnSubmit(); });
    return true;  // even if the button went with its window
}

}  // namespace engine
