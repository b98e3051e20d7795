/*
 * A light joins the shared list in Shown when enabled and leaves it when disabled;
 * LampLight::Update walks that list.
 */
#include "engine/render/Light.h"

#include "engine/render/Shown.h"

namespace engine {

DESCRIBE(Light) {
    FIELDS(kind, color, intensity, range, angle, shadows, roomFrom, roomTo, always);
    OPERATIONS(SetColor);
}

void Light::OnEnabled() { Shown::Add(Shown::Get().lights, this); }
void Light::OnDisabled() { Shown::Remove(Shown::Get().lights, this); }

}  // namespace engine
