/*
 * Judges from the main camera, cheapest checks first: a covered screen or a missing camera sees
 * nothing, then distance decides, and only what is left needs the angle and the line through the
 * world. Somebody closer than 2 metres counts as seen even behind the camera.
 */
#include "characters/PlayerSees.h"

#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "ui/UIUtilityManager.h"

using namespace engine;

static bool IsDark() {
    if (!UIUtilityManager::HasInstance()) return false;
    Ref<UIUtilityManager> sheet = UIUtilityManager::Instance();
    return sheet->IsLoaderShown() || (sheet->_fadeTransitionCG && sheet->_fadeTransitionCG->alpha > 0.95f);
}

bool PlayerSees(Vec3 feet) {
    constexpr float kNoticed = 45, kBeside = 2;      // metres
    constexpr float kEdge = 0.5f;                    // cosine of the angle to the corner of a wide picture
    Ref<Camera> eye = Camera::Main();
    if (!eye || IsDark()) return false;
    // Aims at the chest, 1.1 metres up, so the line doesn't end on the ground.
    const Vec3 from = eye->object()->Position(), chest = feet + Vec3(0, 1.1f, 0), way = chest - from;
    const float distance = glm::length(way);
    if (distance > kNoticed) return false;
    if (distance < kBeside) return true;
    // The distance is at least kBeside here, so the division can't be by zero. A cosine of 0.5
    // allows 60 degrees to either side.
    return glm::dot(way / distance, eye->object()->Forward()) > kEdge && !Physics::CastLine(from, chest, {layer::kDefault});
}
