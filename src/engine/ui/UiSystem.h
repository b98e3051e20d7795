// The state behind Ui: one for each world. Feeds pointers and keys to the objects of the screen at the
// beginning of a frame, and lays everything out at its end.
#pragma once

#include <map>
#include <memory>
#include <optional>

#include "engine/World.h"
#include "engine/ui/Control.h"
#include "engine/ui/Rect.h"

namespace engine {

class Canvas;
class UiPainting;

class UiSystem : public System {
  public:
    UiSystem();
    ~UiSystem() override;
    void BeginFrame() override;
    void EndFrame() override;

    /// A point of the screen as an object sees it, on its own plane.
    static std::optional<Vec2> ToLocal(const Object& object, Vec2 screenPoint);
    /// Active ones as they are drawn: those in the world first, the topmost last.
    static std::vector<Canvas*> Canvases();
    static Ref<Object> ObjectAt(Vec2 screenPoint);
    /// The middle of a rectangle on the screen; none when it lies behind the camera.
    static std::optional<Vec2> ScreenCenter(const Rect& rect);

    void Move(int pointer, Vec2 position);
    void Down(int pointer, Vec2 position, bool rightButton);
    void Up(int pointer, Vec2 position);
    void Scroll(Vec2 position, Vec2 turns);
    void Leave(int pointer);  ///< the finger was lifted, or the mouse belongs to the game again
    bool IsOver(int pointer) const;

    void Select(const Ref<Control>& control);
    /// It can't be chosen now. What was chosen before it is again, as soon as it can.
    void Lose(const Control& control);
    void LetSettle(const Ref<Object>& window, float seconds);
    Control* FirstIn(const Object* panel) const;  ///< null: anywhere
    bool Step(Vec2 direction);
    bool Submit();
    bool Cancel();

    Vec2 screenSize{1920, 1080};
    Edges safeMargins;
    Event<Ref<Object>> onPressed;
    Ref<Control> selected;
    bool showsSelected = false;  ///< keys were used last, so that the choice should be seen

  private:
    struct Hand {
        Vec2 position{0}, pressPosition{0};
        bool isDown = false, isDragging = false, rightButton = false;
        Ref<Object> over, pressed;
        std::vector<Ref<Component>> hovered;
        Ref<Component> press, click, drag;
    };
    PointerEvent EventOf(int pointer, const Hand& hand, Vec2 delta = Vec2(0)) const;
    void Hover(int pointer, Hand& hand, const Ref<Object>& over);
    void ReadPointers();
    void ReadKeys();
    void GoBackToChoice();
    Control* InPlaceOf(const Ref<Control>& gone) const;
    bool IsSettling(const Object* object);
    static void UpdateLooks(Object& object, float seconds, bool interactable);
    bool CanReach(Control& control) const;
    std::vector<Control*> Reachable(const Object* panel = nullptr) const;

    struct Settling {
        Ref<Object> window;
        double moment, until, atMost;  ///< real seconds
    };
    std::map<int, Hand> hands_;
    std::vector<Settling> settling_;
    std::vector<Ref<Control>> chosenBefore_;  ///< the last one is the choice now, or was until it was lost
    double calmSince_ = 0;  ///< real seconds: no window came and no choice went since
    std::vector<int> heldBefore_;  ///< pointers that the input system listed
    Vec2 stickStep_{0};
    double nextRepeat_ = 0;
    std::unique_ptr<UiPainting> painting_;
};

}  // namespace engine
