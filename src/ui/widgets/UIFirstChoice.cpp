#include "ui/widgets/UIFirstChoice.h"

#include "engine/Time.h"
#include "engine/ui/Control.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Ui.h"

DESCRIBE(UIFirstChoice) {}

void UIFirstChoice::OnEnabled() {
    constexpr double kLooksFor = 1;  // real seconds; a list that is empty then stays so
    isNew = true;
    isPlaced = false;
    givesUpAt = Get<Control>() ? std::numeric_limits<double>::infinity() : Time::RealNow() + kLooksFor;
}

void UIFirstChoice::OnUpdate() {
    if (!isNew || !std::exchange(isPlaced, true)) return;  // the layout comes at the end of a frame
    Ref<Control> choice = Get<Control>() ? OnTop() : FirstWithin();
    if (!choice) return;
    isNew = false;
    Ui::BeginAt(choice);
}

/// Behind a fade, or a window that is closing, nothing can be chosen yet.
Ref<Control> UIFirstChoice::OnTop() const {
    Ref<Object> onTop = Ui::ObjectAt(Vec2(Get<Rect>()->WorldCenter()));
    return onTop && onTop->IsChildOf(object()) ? Get<Control>() : nullptr;
}

Ref<Control> UIFirstChoice::FirstWithin() {
    Ref<Control> now = Ui::Selected();
    const bool isChosen = now && now->object()->IsChildOf(object()->Parent().Get());
    if (isChosen || Time::RealNow() > givesUpAt) isNew = false;
    return isNew ? Ui::FirstIn(object()) : nullptr;
}
