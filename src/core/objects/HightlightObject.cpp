/*
 * Shows a pulsing outline while enabled. Highlight switches the component and the outline
 * together, and OnUpdate then varies only the outline's alpha.
 */
#include "core/objects/HightlightObject.h"

#include <cmath>

#include "engine/Time.h"
#include "engine/render/Outline.h"

DESCRIBE(HightlightObject) {
    FIELDS(highlightColor, durationAnimation);
    OPERATIONS(Highlight);
}

void HightlightObject::OnCreated() {
    Highlight(false);
}

void HightlightObject::Highlight(bool flag) {
    SetEnabled(flag);
    Show(flag);
}

void HightlightObject::Show(bool on) {
    // An Outline is added only when switching on, so objects that were never highlighted don't get
    // one.
    Ref<Outline> outline = on ? Ref<Object>(object())->GetOrAdd<Outline>() : Get<Outline>();
    if (!outline) return;
    outline->throughWalls = true;
    outline->color = highlightColor;
    outline->SetEnabled(on);
}

void HightlightObject::OnUpdate() {
    if (durationAnimation <= 0) return;
    // With a duration of 1, alpha is full at whole seconds and falls to 0.4 of the chosen alpha
    // halfway between.
    float pulse = 0.5f + 0.5f * std::cos(float(Time::Now()) * 2 * kPi / durationAnimation);
    if (auto outline = Get<Outline>()) outline->color.a = highlightColor.a * (0.4f + 0.6f * pulse);
}

// Disabling the component directly also takes the outline away.
void HightlightObject::OnDisabled() {
    Show(false);
}
