// Sitting: on a motorcycle, at a desk, on a machine of the gym, by the water.
#include "engine/physics/RigidBody.h"
#include "player/PlayerScript.h"
#include "player/controller/Player.h"
#include "player/controller/PlayerMovement.h"
#include "player/controller/SmoothLook.h"

void PlayerScript::Sit(const Ref<Object>& place, const Ref<Object>& camera) {
    // Changing seats undoes the old one first, so the body is solid again and the old holds are
    // gone before new ones are taken.
    if (IsSitting()) LeaveSeat();
    heldBySeat = PlayerHold(this, kWalk);
    seat = place;
    seatCamera = camera;
    if (place && playerMovementScript) {
        Gaitwork::PlayerMovement& walker = *playerMovementScript->controller;
        stoodAt = playerMovementScript->object()->Position();
        walker.Stop();
        walker.LetGoOfLadder();
        walker.LeaveAllWater();
        walker.SetEnabled(false);
        SetBodyFree(false);
        // Set before StayInSeat, which turns the view by the difference to seatYaw; an angle left
        // from an earlier seat would swing the view at once.
        seatYaw = place->EulerAngles().y;
        playerMovementScript->smoothLook->SetRotation(0, seatYaw);
        StayInSeat();
    }
    // It goes with its scene, the player stays.
    if (camera) seatView = ViewHold(camera.Get(), camera, kWalk | kLook);
}

void PlayerScript::GetUp(const Ref<Object>& place) {
    if (!IsSitting()) return;
    // Read before LeaveSeat clears it. Who sat for the camera alone was never moved, so there is
    // no place to bring them back to.
    const bool satSomewhere = satDown;
    LeaveSeat();
    if (place) {
        TeleportPlayer(place->Position(), place->EulerAngles(), true, true);
    } else if (satSomewhere) {
        TeleportPlayer(stoodAt, {}, false, false);
    }
}

void PlayerScript::LeaveSeat() {
    seatView.Release();
    if (satDown) {
        SetBodyFree(true);
        playerMovementScript->controller->SetEnabled(true);
    }
    seat = seatCamera = nullptr;
    heldBySeat.Release();
}

void PlayerScript::SetBodyFree(bool isFree) {
    satDown = !isFree;
    Ref<RigidBody> body = playerMovementScript->Body();
    body->SetKinematic(!isFree);
    playerMovementScript->controller->capsule->SetTrigger(!isFree);
    body->Stop();
}

/// Carried along by whatever the seat stands on. The view turns with it.
void PlayerScript::StayInSeat() {
    if (!satDown) return;
    // satDown is still true here, so GetUp brings them back to stoodAt.
    if (!seat) return GetUp({});  // it went with its scene
    float yaw = seat->EulerAngles().y;
    // Adds only the seat's own turn, so looking round is kept. DeltaAngle goes the short way: from
    // 350 to 10 degrees is +20, not -340.
    playerMovementScript->smoothLook->rotationX += DeltaAngle(std::exchange(seatYaw, yaw), yaw);
    const Gaitwork::PlayerMovement& walker = *playerMovementScript->controller;
    Object& body = *playerMovementScript->object();
    body.SetPosition(seat->Position() + kUp * (walker.capsule->Height() * 0.5f * body.LocalScale().y));
    body.SetEulerAngles({0, yaw, 0});
}
