/*
 * Handles a motorcycle's arrival and removal, its rider's getting on and off, and its fuel.
 * Spawned or SpawnedAsUIMotorDisplay decides whether it can be ridden. Getting on runs over a
 * frame in InteractIn; getting off goes through LeaveSeat and then GiveControlsBack, half a second
 * apart when the rider asks and at once when TakeRiderOff forces it. The flag isPlayerInMotor
 * stays set until the controls are back, so between the two steps the rider has left the seat but
 * still counts as riding.
 */
#include "world/motorcycle/MotorcycleControllerScript.h"

#include "core/sound/AudioManager.h"
#include "engine/physics/RigidBody.h"
#include "engine/render/ModelRenderer.h"
#include "game/GameInputManager.h"
#include "minigames/court/MinigameBasketSystem.h"
#include "minigames/racing/MinigameRacingSceneInstance.h"
#include "minigames/racing/MinigameRacingScript.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerScript.h"
#include "player/controller/Player.h"
#include "player/controller/PlayerFootsteps.h"
#include "player/controller/PlayerMovement.h"
#include "ui/PopupTextManager.h"
#include "ui/UIUtilityManager.h"
#include "world/achievements/AchievementManager.h"
#include "world/motorcycle/MotorFuelCanScript.h"
#include "world/motorcycle/MotorHandScript.h"
#include "world/motorcycle/MotorcycleManager.h"

DESCRIBE(MotorcycleControllerScript) {
    FIELDS(maxSpeedReverse, deceleration, gravity, bikeXTiltIncrement, zTiltAngle, fuelDecreasePerSecond, handleRotValue,
           handleRotSpeed, wheelRotSpeed, handleObj, frontWheel, backWheel, sphereRB, bikeModelRB, driveableSurface,
           riderSeat, riderVCam, cameraSnapSpeed, cameraSnapBehindAngle, motorHand, handModelOriginalPos,
           handModelDownPos, handModelUpSpeed, handModelDownSpeed, naikMotorSfxId, idleAudioSource, jalanAudioSource,
           playerExitPosLeft, playerExitPosRight, playerExitPosBehind, playerExitPosAhead, layerMaskCheckExitPos, tiers,
           fallYThreshold);
    OPERATIONS(Interacted, GiveItemFuel);
}

void MotorcycleControllerScript::OnCreated() {
    // The view and both sounds stay off until somebody rides.
    for (const Ref<Object>& part : {riderVCam, idleAudioSource, jalanAudioSource}) {
        if (part) part->SetActive(false);
    }
}

void MotorcycleControllerScript::SetLoop(const Ref<Object>& loop, bool on) const {
    if (loop && loop->IsActiveSelf() != on) loop->SetActive(on);
}

// --- coming and going

void MotorcycleControllerScript::Spawned() {
    // Taken while ball and model still stand as the template has them.
    bikeOffsetFromSphere = bikeModelRB->object()->Position() - sphereRB->object()->Position();
    // A little more than the radius, so that a ray from the ball's middle ends just outside it:
    // 0.5 gives 0.625.
    rayLength = sphereRB->Get<SphereCollider>()->Radius() + 0.125f;
    now = before = {object()->EulerAngles().y, 0, 0};
    Ref<Object> parent = object()->Parent();
    // As siblings, ball and model no longer move along with this object. They don't go with it
    // either, so DespawnMotor destroys them by name.
    sphereRB->object()->SetParent(parent);
    bikeModelRB->object()->SetParent(parent);
    Park();
}

void MotorcycleControllerScript::SpawnedAsUIMotorDisplay(int tierVisual) {
    spawnedAsUiMotorDisplay = true;
    // Without physics or collisions the show model neither falls nor pushes anything. Its bodies
    // stay where they are in the hierarchy, unlike in Spawned.
    for (const Ref<RigidBody>& body : {sphereRB, bikeModelRB}) {
        body->SetKinematic(true);
        body->SetDetectCollisions(false);
    }
    for (const Ref<ModelRenderer>& part : object()->GetAllInChildren<ModelRenderer>(true)) {
        part->object()->SetLayer(Layers::Number("MapOnly"));
    }
    RefreshVisual(tierVisual);
}

void MotorcycleControllerScript::DespawnMotor() {
    // Comes first because OnDisabled takes a rider off, and that still needs the ball's position.
    object()->SetActive(false);
    TheWorld().Destroy(bikeModelRB->object());
    TheWorld().Destroy(sphereRB->object());
    object()->Destroy();
}

void MotorcycleControllerScript::OnDisabled() { TakeRiderOff(); }

void MotorcycleControllerScript::SetStat(const MotorcycleUpgradeTier* stats) {
    if (!stats) return;
    maxSpeed = stats->maxSpeed;
    acceleration = stats->acceleration;
    brakingDeceleration = stats->brakingDeceleration;
    steerStrength = stats->steerStrength;
    maxFuel = stats->maxFuelCapacity;
    // Needs the new maxFuel: 12 litres become 10 in a tank of 10. A larger tank adds no fuel.
    currFuel = std::min(currFuel, maxFuel);
}

void MotorcycleControllerScript::TeleportMotor(const Ref<Object>& target) {
    sphereRB->Stop();
    sphereRB->object()->SetPosition(target->Position() + kUp * 0.5f);
    // Both get the same heading, so no turn is left over between the last two physics steps.
    now = before = {target->EulerAngles().y, 0, 0};
    velocity = Vec3(0);
    currVelocityOffset = 0;
    ShowPose();
    // With a rider the ball stays under physics and they can ride on at once.
    if (!isPlayerInMotor) Park();
}

// Takes the ball out of physics and lets the model collide, so that one can walk against it.
// InteractIn reverses both.
void MotorcycleControllerScript::Park() {
    isRolling = false;
    sphereRB->Stop();
    sphereRB->SetKinematic(true);
    bikeModelRB->SetDetectCollisions(true);
}

// --- getting on and off

void MotorcycleControllerScript::Interacted() {
    // The second flag covers the frame that InteractIn waits, when isPlayerInMotor isn't set yet
    // and another press would start it twice.
    if (spawnedAsUiMotorDisplay || isGettingOn) return;
    if (MinigameBasketSystem::HasInstance()) {
        using State = MinigameBasketSystem::BasketBallState;
        State state = MinigameBasketSystem::Instance()->State();
        if (state == State::StartingGame || state == State::InGame) return;
    }
    if (isPlayerInMotor) {
        InteractOut();
    } else {
        StartRoutine(InteractIn());
    }
}

Routine MotorcycleControllerScript::InteractIn() {
    isGettingOn = true;
    Ref<PlayerScript> player = PlayerScript::Instance();
    // These three settings are undone in GiveControlsBack; whatever is added here needs its
    // counterpart there.
    GameInputManager::Instance()->SetIsInMotor(true);
    player->SetOverrideDisableNavObstacle(true);
    player->playerMovementScript->footsteps->SetMuteAllFootsteps(true);
    co_await EndOfFrame();
    isGettingOn = false;
    isPlayerInMotor = isRolling = true;
    // Clears a braking left from before, which would otherwise hold the new rider.
    stops = false;
    sphereRB->SetKinematic(false);
    bikeModelRB->SetDetectCollisions(false);  // it would push aside what its ball only touches
    riderVCam->SetLocalEulerAngles({riderVCam->LocalEulerAngles().x, 0, 0});
    camSnapBackTimer = 0;
    player->Sit(riderSeat, riderVCam);
    ownHands = PlayerHold(this, kHands);
    // Who dies on it, or is knocked off, lies beside it.
    player->playerHealth->onZeroHP.Add(this, &MotorcycleControllerScript::TakeRiderOff);
    AudioManager::Instance()->PlaySFXAtPoint(naikMotorSfxId, sphereRB->object()->Position());
    SetLoop(idleAudioSource, true);
    // The hands are optional; all that riding needs is done by now.
    if (!motorHand) co_return;
    motorHand->object()->SetLocalPosition(handModelOriginalPos->LocalPosition());
    motorHand->LoadCurrentHandSkin();
}

static void AskToGiveUp(const Ref<MinigameRacingScript>& race) {
    UIUtilityManager::Instance()->ShowPopUpWindow2Btns({.titleStringID = "general-alert",
                                                        .titleColor = Paint("ui-red"),
                                                        .contentStringID = "popup-race-confirm-exit-text",
                                                        .OnYesBtnClicked = [race] { race->ExitRace(); },
                                                        .lockInputAndPauseGame = true,
                                                        .endsSomething = true});
}

Ref<Object> MotorcycleControllerScript::FreeExit() const {
    const Gaitwork::PlayerMovement& rider = *PlayerScript::Instance()->playerMovementScript->controller;
    Vec3 from = sphereRB->object()->Position();
    for (const Ref<Object>& exit : {playerExitPosLeft, playerExitPosRight, playerExitPosBehind, playerExitPosAhead}) {
        // An exit counts when nothing blocks the line from the ball to it, so nobody gets off
        // through a wall, and when there is room to stand.
        if (!exit || Physics::CastLine(from, exit->Position(), layerMaskCheckExitPos)) continue;
        if (rider.HasStandingRoom(exit->Position())) return exit;
    }
    return {};
}

void MotorcycleControllerScript::InteractOut(std::function<void()> onExitAnimComplete) {
    // The view tells whether the rider still sits. If getting off is refused here or below,
    // onExitAnimComplete never runs.
    if (!isPlayerInMotor || !riderVCam->IsActive()) return;
    if (Ref<MinigameRacingScript> race = MinigameRacingSceneInstance::Race()) {
        // Any race keeps the rider on: under way it asks whether to give up, in the countdown the
        // press does nothing.
        if (race->IsRacing() && !race->IsCountdown()) AskToGiveUp(race);
        return;
    }
    if (!GroundCheck()) {
        if (!stops) PopupTextManager::Instance()->topPopup->AddNotify("exit-motor-not-on-ground");  // else nobody asked
        return;
    }
    // With an empty tank between walls there is no riding on either: they stand where they got on.
    LeaveSeat(FreeExit());
    Tween::Later(object(), 0.5f, [this, onExitAnimComplete] {
        GiveControlsBack();
        if (onExitAnimComplete) onExitAnimComplete();
    });
}

void MotorcycleControllerScript::LeaveSeat(const Ref<Object>& exit) {
    Ref<PlayerScript> player = PlayerScript::Instance();
    // Pairs with the Add in InteractIn, which each ride makes anew.
    player->playerHealth->onZeroHP.Remove(this, &MotorcycleControllerScript::TakeRiderOff);
    player->GetUp(exit);
    ownHands.Release();
    SetLoop(idleAudioSource, false);
    AudioManager::Instance()->PlaySFXAtPoint("Turun Motor", sphereRB->object()->Position());
    if (motorHand) motorHand->DestroySpawnedHandModel();
    // Else the last throttle and steering would stay set with nobody there to let go.
    moveInput = steerInput = 0;
    // A share of maxSpeed: at 10 metres a second, below 1 it parks at once. Faster, it stays under
    // physics and rolls on.
    if (std::abs(currVelocityOffset) < 0.1f) Park();
}

void MotorcycleControllerScript::GiveControlsBack() {
    // Makes a second call harmless, as when TakeRiderOff comes within the half second that
    // InteractOut waits.
    if (!std::exchange(isPlayerInMotor, false)) return;
    GameInputManager::Instance()->SetIsInMotor(false);
    Ref<PlayerScript> player = PlayerScript::Instance();
    player->SetOverrideDisableNavObstacle(false);
    player->playerMovementScript->footsteps->SetMuteAllFootsteps(false);
}

void MotorcycleControllerScript::TakeRiderOff() {
    // Player or input manager can be gone before this object is disabled; then there is nobody to
    // hand back to.
    if (!isPlayerInMotor || !PlayerScript::HasInstance() || !GameInputManager::HasInstance()) return;
    // With the view off the seat was already left, and only the controls are still due.
    if (riderVCam && riderVCam->IsActiveSelf()) LeaveSeat(FreeExit());
    GiveControlsBack();
}

// --- fuel

void MotorcycleControllerScript::GiveItemFuel(Ref<Object> fuelCan) {
    Ref<MotorFuelCanScript> can = fuelCan ? fuelCan->Get<MotorFuelCanScript>() : nullptr;
    if (spawnedAsUiMotorDisplay || !can) return;
    if (!RefillFuel(can->fuelRefill)) {
        PopupTextManager::Instance()->topPopup->AddNotify("motor-refill-max-fuel");
        return;
    }
    // The can goes only after the tank took fuel; with a full tank the player keeps it.
    PlayerScript::Instance()->pickupScript->DestroyCurrHeldItem();
    AchievementManager::Instance()->AddAchievementProgress(AchievementGroup::IsiBensin, 1);
}

bool MotorcycleControllerScript::RefillFuel(float fill) {
    if (currFuel >= maxFuel) return false;
    // What doesn't fit is lost: 5 litres into 9 of 10 make 10, and the call still succeeds.
    currFuel = std::min(maxFuel, currFuel + fill);
    AudioManager::Instance()->PlaySFXAtPoint("Isi Bensin Motor", sphereRB->object()->Position());
    return true;
}
