// Sitting: on a motorcycle, at a desk, on a machine of the gym, by the water.
#include "engine/Tween.h"
#include "engine/physics/RigidBody.h"
#include "player/PlayerScript.h"
#include "player/controller/Player.h"
#include "player/controller/PlayerMovement.h"
#include "player/controller/SmoothLook.h"

void PlayerScript::Sit(const Ref<Object>& place, const Ref<Object>& camera) {
    if (IsSitting()) LeaveSeat();
    heldBySeat = PlayerHold(this, kWalk | (camera ? kLook : 0));
    seat = place;
    seatCamera = camera;
    if (place && playerMovementScript) {
        Gaitwork::PlayerMovement& walker = *playerMovementScript->controller;
        stoodAt = playerMovementScript->object()->Position();
        walker.Stop();
        walker.LetGoOfLadder();
        walker.SetEnabled(false);
        SetBodyFree(false);
        seatYaw = place->EulerAngles().y;
        playerMovementScript->smoothLook->SetRotation(0, seatYaw);
        StayInSeat();
    }
    if (camera) viewToSeat = StartRoutine(LookFromSeat());
}

/// The dialogue camera begins where the eyes are, one frame before it leaves them.
Routine PlayerScript::LookFromSeat() {
    SetDialogueCam(true);
    co_await EndOfFrame();
    if (seatCamera) seatCamera->SetActive(true);
}

void PlayerScript::GetUp(const Ref<Object>& place) {
    if (!IsSitting()) return;
    const bool satSomewhere = satDown;
    const bool hadCamera = bool(seatCamera);
    LeaveSeat();
    if (place) {
        TeleportPlayer(place->Position(), place->EulerAngles(), true, true);
    } else if (satSomewhere) {
        TeleportPlayer(stoodAt, {}, false, false);
    }
    if (!hadCamera) return;
    // The controls come back with the view.
    auto back = std::make_shared<PlayerHold>(this, kWalk | kLook);
    Tween::Later(object(), dialogueCamBlendBrainDefaultBlendTime, [this, back] {
        back->Release();
        if (!IsSitting()) SetDialogueCam(false);
    });
}

void PlayerScript::LeaveSeat() {
    viewToSeat.Stop();
    if (seatCamera) seatCamera->SetActive(false);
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
    body->SetDetectCollisions(isFree);
    body->Stop();
}

/// Carried along by whatever the seat stands on. The view turns with it.
void PlayerScript::StayInSeat() {
    if (!satDown) return;
    if (!seat) return GetUp({});  // it went with its scene
    float yaw = seat->EulerAngles().y;
    playerMovementScript->smoothLook->rotationX += DeltaAngle(std::exchange(seatYaw, yaw), yaw);
    const Gaitwork::PlayerMovement& walker = *playerMovementScript->controller;
    Object& body = *playerMovementScript->object();
    body.SetPosition(seat->Position() + kUp * (walker.capsule->Height() * 0.5f * body.LocalScale().y));
    body.SetEulerAngles({0, yaw, 0});
}
