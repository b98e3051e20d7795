#include "ui/widgets/UIFirstChoice.h"

#include "engine/input/Input.h"
#include "engine/ui/Control.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Ui.h"

DESCRIBE(UIFirstChoice) {}

void UIFirstChoice::OnUpdate() {
    if (!isNew) return;
    // Behind a fade, or a window that is closing, nothing can be chosen yet.
    Ref<Object> onTop = Ui::ObjectAt(Vec2(Get<Rect>()->WorldCenter()));
    if (!onTop || !onTop->IsChildOf(object())) return;
    isNew = false;
    Get<Control>()->Select();
    // Who plays with keys looks around with the mouse, which was heard last.
    if (Input::LastDevice() != InputDevice::Touch) Ui::Step(Vec2(0));  // goes nowhere, and the choice shows
}
