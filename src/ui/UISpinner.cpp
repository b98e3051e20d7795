/*
 * Turns its object about the z axis, scaled by real frame time.
 */
#include "ui/UISpinner.h"

#include "engine/Time.h"

DESCRIBE(UISpinner) {
    FIELDS(degreesPerSecond);
}

void UISpinner::OnUpdate() {
    object()->Rotate({0, 0, degreesPerSecond * engine::Time::RealDelta()});
}
