/*
 * Turns the state of the player's movement into camera motion. Each frame CameraBobAnims picks a
 * clip, a field of view, and the strength and speed of the bob; the speed goes to the animator of
 * CameraRootAnimations, whose offsets CameraControl later scales by that strength. Once the speed
 * is zero, CameraRootAnimations stops its animator and fades the offsets. PlayerCameraBob stands
 * apart and computes its sway from a sine.
 */
#include "player/controller/CameraBobAnims.h"

#include <glm/glm.hpp>

#include "engine/animation/Animator.h"
#include "engine/render/Camera.h"
#include "player/controller/CameraControl.h"
#include "player/controller/GameUtils.h"
#include "player/controller/InputManager.h"
#include "player/controller/Player.h"
#include "player/controller/PlayerMovement.h"
#include "player/controller/SmoothLook.h"

DESCRIBE(Gaitwork::CameraBobAnims) {
    FIELDS(defaultFov, sprintFov, walkPositionBob, walkAngleBob, walkBobSpeed, sprintPositionBob, sprintAngleBob,
           sprintBobSpeed, crouchPositionBob, crouchAngleBob, crouchBobSpeed, swimBobSpeedFactor, sprintStrafeRoll,
           walkStrafeRoll, lookRoll, swimLookRoll, rollReturnSpeed, rollReturnSpeedSwim, side);
    OPERATIONS(PlayIdleAnim, PlayWalkAnim, PlaySprintAnim, PlayClimbingAnim);
}
DESCRIBE(Gaitwork::CameraRootAnimations) {
    FIELDS(camPosAnim, camAngleAnim, weapPosAnim, weapAngleAnim, revertSpeed);
}
DESCRIBE(Gaitwork::PlayerCameraBob) {
    FIELDS(playerController, bobFrequency, bobSharpness, bobAmount);
}

namespace Gaitwork {

using Utils::GameUtils;

void CameraBobAnims::OnCreated() {
    player = Get<Player>();
    inputManager = InputManager::Instance();
    nextFov = defaultFov;
}

void CameraBobAnims::Play(const std::string& trigger) {
    if (!player || !player->cameraRootAnimations) return;
    Ref<Animator> animator = player->cameraRootAnimations->GetAnimator();
    for (const char* one : {"Idle", "Walk", "Sprint", "Climbing"}) {
        if (!GameUtils::HasParameter(animator, one)) continue;
        // The other triggers are taken back, so that one still waiting from an earlier frame can't
        // fire after this one.
        one == trigger ? animator->Fire(one) : animator->Unfire(one);
    }
}

void CameraBobAnims::OnUpdate() {
    const PlayerMovement& walker = *player->controller;
    Camera& camera = *player->cameraControl->MainCamera();
    // Heads for the nextFov that ChooseClip set in the frame before, as that runs further down.
    camera.fieldOfView = GameUtils::SmoothDamp(camera.fieldOfView, nextFov, dampFOV, FovSmoothSpeed, Time::Delta());
    FovSmoothSpeed = 0.18f;
    player->smoothLook->sensitivityAmt = player->smoothLook->currentSensitivity;
    ChooseClip(walker);
    ChooseBob(walker);
}

void CameraBobAnims::ChooseClip(const PlayerMovement& walker) {
    if (!walker.moving || walker.movementDisabled) {
        PlayIdleAnim();
        nextFov = defaultFov;
    } else if ((walker.sprint || walker.dashActive) && !walker.crouched && walker.fallingDistance < 0.75f && !walker.jumping) {
        // Off the ground the steps stop, but the view still widens.
        walker.grounded ? PlaySprintAnim() : PlayIdleAnim();
        // With forwardSprintOnly, going purely sideways doesn't widen the view.
        nextFov = walker.forwardSprintOnly && walker.inputY == 0 ? defaultFov : sprintFov;
    } else if (walker.climbing()) {
        // Leaves nextFov as it was, like the walk below.
        PlayClimbingAnim();
    } else {
        // The view stays wide after a sprint until the player stops.
        walker.grounded ? PlayWalkAnim() : PlayIdleAnim();
    }
}

void CameraBobAnims::ChooseBob(const PlayerMovement& walker) {
    // The most a bob value may change in this frame; at 60 frames a second about 0.27.
    float step = 16 * Time::Delta();
    float sideways = std::abs(walker.inputX), forward = std::abs(walker.inputY);
    // Kept at 0.01 or more because the roll is divided by it below. With 0.6 the clip runs at 0.6
    // of its speed while the roll grows by 1 / 0.6, about 1.67.
    float swimShare = walker.swimming ? std::max(swimBobSpeedFactor, 0.01f) : 1;
    float strength = walker.sprintActive || walker.dashActive ? 1 : std::min(std::max(sideways, forward), 1.f);
    // Rises and falls by 3.5 a second, so going from rest to full strength takes about 0.29
    // seconds.
    moveInputAmt = MoveTowards(moveInputAmt, strength, 3.5f * Time::Delta());

    // With forwardSprintOnly, a forward input of 0.5 with some sideways counts as not forward,
    // while 0.8 with the same sideways still sprints. Without it, only standing still counts.
    bool notForward = (forward < 0.75f && sideways != 0 && walker.forwardSprintOnly) ||
                      (forward == 0 && (walker.forwardSprintOnly || !walker.moving));
    // The height is compared as well, so that the sprint bob waits until the player has fully
    // stood up.
    bool low = walker.crouched || walker.midPos < walker.standingCamHeight;
    bool fires = inputManager->fireInputAction && inputManager->fireInputAction->IsHeld();
    bool sprints = (walker.sprint || walker.dashActive) && !notForward && !low && !fires;

    auto move = [&](Vec2 position, Vec3 angle) {
        Vec3 moved = MoveTowards(Vec3(camPositionBobAmt, 0), Vec3(position, 0), step);
        camPositionBobAmt = Vec2(moved);
        camAngleBobAmt = MoveTowards(camAngleBobAmt, angle, step);
    };
    Ref<Animator> animator = player->cameraRootAnimations ? player->cameraRootAnimations->GetAnimator() : nullptr;
    float speed = animator ? animator->speed : 0;
    if (sprints || walker.crouched) {
        move(sprints ? sprintPositionBob : crouchPositionBob, sprints ? sprintAngleBob : crouchAngleBob);
        // Here the input scales the speed already reached, while the walk below scales the target.
        speed = MoveTowards(speed * moveInputAmt, sprints ? sprintBobSpeed : crouchBobSpeed, step);
    } else {
        move(walkPositionBob, {walkAngleBob.x, walkAngleBob.y, walkAngleBob.z / swimShare});
        // Without input the target sinks to 0, and CameraRootAnimations waits for that zero before
        // it fades its offsets.
        speed = MoveTowards(speed, walkBobSpeed * swimShare * moveInputAmt, step);
    }
    if (animator) animator->speed = speed;
}

Ref<Animator> CameraRootAnimations::GetAnimator() {
    if (!animator) animator = Get<Animator>();
    return animator;
}

void CameraRootAnimations::OnUpdate() {
    if (!GetAnimator()) return;
    bool rests = GameUtils::IsZero(animator->speed);
    // ChooseBob goes on writing the speed while the animator is off, so the first step turns it on
    // again here.
    animator->SetEnabled(!rests);
    if (!rests) return;
    // Capped at 1, so a long frame can't carry an offset past zero. With revertSpeed 1 and a frame
    // of 0.02 seconds, 2 percent of what is left goes.
    float share = std::min(1.f, revertSpeed * Time::Delta());
    for (Vec3* offset : {&camPosAnim, &camAngleAnim, &weapPosAnim, &weapAngleAnim}) *offset = Lerp(*offset, Vec3(0), share);
}

void PlayerCameraBob::OnStarted() {
    // The resting place, to which the sway is added afresh each frame; it therefore never drifts.
    offset = object()->LocalPosition();
}

void PlayerCameraBob::OnUpdate() {
    // Share of sprint speed, 0 in the air: a velocity of 3 with a sprintSpeed of 6 gives 0.5.
    float target = playerController->grounded ? std::min(1.f, Length(playerController->velocity) / playerController->sprintSpeed) : 0;
    bobFactor = Lerp(bobFactor, target, bobSharpness * Time::Delta());
    // The angle is wrapped to one turn in double before it becomes a float, which would grow
    // coarse after a long running time.
    float size = bobFactor * bobAmount, turn = float(std::fmod(Time::Now() * double(bobFrequency), 2 * double(kPi)));
    // Height swings twice for each swing sideways and never drops below rest: at full size 0.03, x
    // runs from -0.03 to 0.03 and y from 0 to 0.03.
    object()->SetLocalPosition(offset + Vec3(size * std::sin(turn), std::abs(size * (0.5f * std::sin(2 * turn) + 0.5f)), 0));
}

}  // namespace Gaitwork
