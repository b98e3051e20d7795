/*
 * Runs the sight test every update and adds up the unbroken seconds in view; onNoticed fires in
 * the update in which that sum crosses `hesitates`. One update out of view, or being disabled,
 * sets the sum back to zero. The fan of light uses the same reach, angle and layer as the test, so
 * what is drawn matches what is seen.
 */
#include "characters/Lookout.h"

#include "engine/Time.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "player/PlayerScript.h"

DESCRIBE(Lookout) { FIELDS(reach, angle, feels, hesitates, light, onNoticed); }

bool Lookout::SeesPlayer() const {
    if (!PlayerScript::HasInstance() || !PlayerScript::Instance()->playerCamera) return false;
    const Vec3 eyes = object()->Position(), head = PlayerScript::Instance()->playerCamera->object()->Position();
    const Vec3 way = head - eyes, ahead = object()->Forward();
    const float distance = glm::length(way);
    if (distance > reach || Physics::CastLine(eyes, head, {layer::kDefault})) return false;
    if (distance < feels) return true;
    // Height is dropped from both directions, so stairs or a crouch don't narrow the view.
    const Vec2 there = glm::normalize(Vec2(way.x, way.z)), front = glm::normalize(Vec2(ahead.x, ahead.z));
    return glm::dot(there, front) > std::cos(glm::radians(angle / 2));
}

void Lookout::Shine() const {
    const auto& rays = light->Children();
    const Vec3 eyes = object()->Position();
    for (size_t i = 0; i < rays.size(); ++i) {
        // Each ray takes the middle of its equal share: 4 rays over 70 degrees stand at -26.25,
        // -8.75, 8.75 and 26.25. The turn comes first, because the cast below reads the ray's new
        // Forward().
        rays[i]->SetLocalEulerAngles({0, angle * ((i + 0.5f) / rays.size() - 0.5f), 0});
        Hit wall = Physics::CastRay(eyes, rays[i]->Forward(), reach, {layer::kDefault});
        const float length = wall ? wall.distance : reach;
        rays[i]->SetLocalScale({length, 1, length});
    }
}

void Lookout::OnUpdate() {
    if (light) Shine();
    const float before = inView_;
    inView_ = SeesPlayer() ? inView_ + Time::Delta() : 0;
    if (before < hesitates && inView_ >= hesitates) onNoticed();
}
