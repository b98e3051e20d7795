/*
 * Works out the place from the clock in each physics step instead of adding up moves, so no error
 * builds up; the turn is added step by step.
 */
#include "player/controller/extras/MovingPlatform.h"

#include "engine/physics/RigidBody.h"
#include "player/controller/GameUtils.h"

DESCRIBE(Gaitwork::Extras::MovingPlatform) {
    FIELDS(speed, moveOffset, rest, rotate);
}

namespace Gaitwork::Extras {

void MovingPlatform::OnStarted() {
    rb = Get<RigidBody>();
    rb->useGravity = false;
    rb->SetKinematic(true);
    startPosition = object()->Position();
}

void MovingPlatform::OnFixedStep() {
    if (!rb) return;
    if (speed > 0 && moveOffset != Vec3(0)) {
        float leg = Length(moveOffset) / std::max(speed, 0.0001f);
        float now = float(std::fmod(Time::Now(), 2 * double(leg + rest)));
        // With leg 4 and rest 1 a round takes 10 seconds: wait until 1, go until 5, wait until 6,
        // return until 10.
        float there = now < leg + rest ? now - rest : 2 * (leg + rest) - now;
        there = std::clamp(there, 0.f, leg);
        rb->MovePosition(Lerp(startPosition, startPosition + moveOffset, Utils::GameUtils::EaseInOut(there, leg)));
    }
    if (rotate != Vec3(0)) rb->MoveRotation(rb->Rotation() * FromEuler(rotate * Time::kFixedDelta));
}

}  // namespace Gaitwork::Extras
