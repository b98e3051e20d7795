/*
 * Lists an outline for drawing while it is enabled and fades its alpha with a tween.
 */
#include "engine/render/Outline.h"

#include "engine/Tween.h"
#include "engine/render/Shown.h"

namespace engine {

DESCRIBE(Outline) {
    FIELDS(color, width, throughWalls);
    OPERATIONS(SetColor, SetWidth, FadeOutline);
}

void Outline::OnEnabled() { Shown::Add(Shown::Get().outlines, this); }
void Outline::OnDisabled() { Shown::Remove(Shown::Get().outlines, this); }

void Outline::FadeOutline(bool active) {
    // Two fades running at once would both write the alpha.
    Tween::Cancel(fade_);
    if (active) SetEnabled(true);
    Ref<Outline> self(this);
    fade_ = Tween::Value(object(), active ? 0.f : 1.f, active ? 1.f : 0.f, kFadeSeconds,
                         [self](float alpha) { if (self) self->color.a = alpha; })
                .Then([self, active] {
                    if (!self) return;
                    self->fade_ = -1;
                    // Only now, since disabling takes the outline off the list and would cut the
                    // fade short.
                    if (!active) self->SetEnabled(false);
                })
                .Id();
}

}  // namespace engine
