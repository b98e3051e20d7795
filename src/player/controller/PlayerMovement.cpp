/*
 * Drives the player from the engine's callbacks and fixes the order in which the helpers of the
 * other Player files run. OnUpdate handles jumping, crouching and water, and latches key taps.
 * OnFixedStep turns smoothed input into a direction, bends it along the ground, scales it to a
 * speed and pushes the body by the difference from its present velocity. The helpers hand results
 * on through members such as grounded, moveDirection and yVelocity, so moving a call changes what
 * the later ones read.
 */
#include "player/controller/PlayerMovement.h"

#include <glm/glm.hpp>

#include "engine/CurveCodec.h"
#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/physics/PhysicsMaterial.h"
#include "engine/physics/RigidBody.h"
#include "engine/render/Camera.h"
#include "player/controller/GameUtils.h"
#include "player/controller/InputManager.h"
#include "player/controller/Player.h"
#include "player/controller/SmoothLook.h"
#include "player/controller/extras/Ladder.h"

DESCRIBE(Gaitwork::PlayerMovement) {
    FIELDS(debug, capsule, groundMask, inputLerpSpeed, groundedPhysMaterial, stayPhysMaterial, flyPhysMaterial,
           gravityMultiplier, gravityMax, airSpeedMultiplier, walkSpeed, diagonalStrafeAmt, backwardSpeedPercentage,
           strafeSpeedPercentage, slopeLimit, slopeSpeed, maxStepHeight, stepHeightRadius, standingCamHeight,
           standingCapsuleHeight);
    FIELDS(allowCrouch, crouchSpeedMult, crouchCooldown, crouchingCamHeight, crouchCapsuleHeight);
    FIELDS(allowJumping, jumpSpeed, jumpCancelsSprint, antiBunnyHopFactor);
    FIELDS(allowSprinting, sprintSpeed, sprintMode, forwardSprintOnly);
    FIELDS(allowDash, dashSpeed, dashSpeedCurve, dashTime, dashActiveTime, dashCooldown, dashSounds, dashSoundVolume);
    FIELDS(allowSlowWalking, slowWalkSpeedMult);
    FIELDS(swimSpeed, holdBreathDuration, drownDamage, swimmingCamHeight, swimmingCapsuleHeight, underwaterAudioSource,
           swimmingAudioSource, swimOnSurfaceSound, swimUnderSurfaceSound, fallInWaterSounds, fallInDeepWaterSound,
           divingInSounds, divingOutSounds);
    FIELDS(allowLeaning, leanDistance, standLeanAmt, crouchLeanAmt, rotationLeanAmt);
    FIELDS(allowClimbing, climbingSpeed, angleToClimb, grabbingTime, clampClimbingCameraRotate, clampClimbingCameraAngle,
           rotateClibbingCamera, climbOnInteract, climbingAudioSource);
    FIELDS(allowFallDamage, fallDamageThreshold, fallDamageMultiplier, handAnimator);
    FIELDS(OnWater, OnJump, OnLand, OnCrouch, OnFallDamage);
}

namespace Gaitwork {

using Utils::GameUtils;

PlayerMovement::PlayerMovement() {
    slopeSpeed.keys = dashSpeedCurve.keys = {{0, 1}, {1, 0}};
}

/// Perhaps they were carried into water meanwhile.
void PlayerMovement::OnEnabled() {
    rigidbody = Get<RigidBody>();
    // Contacts mustn't tip the capsule; OnLateUpdate alone turns it here, to the yaw of the view.
    rigidbody->FreezeRotation(true);
    for (const Ref<Collider>& trigger : Get<CapsuleCollider>()->Inside()) OnTriggerEnter(trigger);
}

void PlayerMovement::OnStarted() {
    player = Get<Player>();
    mainCameraTransform = player->playerCamera->object();
    inputManager = InputManager::Instance();
    if (!capsule) capsule = Get<CapsuleCollider>();
    // The height is set before it is read below: 2 m gives a crouchCapsuleCastHeight of 0.9.
    capsule->SetHeight(standingCapsuleHeight);
    playerHeightMod = standingCapsuleHeight - 2.24f;
    crouchCapsuleCheckRadius = capsule->Radius() * 0.9f;
    crouchCapsuleCastHeight = capsule->Height() * 0.45f;
    sprintDelay = sprintMode == sprintType::Hold ? 0 : sprintMode == sprintType::Toggle ? 999 : 0.4f;
    // A dash can't move the body for longer than its curve lasts: 0.75 s with a dashTime of 0.5
    // becomes 0.5.
    dashActiveTime = std::min(dashActiveTime, dashTime);
}

// Clears what this class remembers, not the motion of the body, whose speed the next active
// OnFixedStep reads back into velocity.
void PlayerMovement::Stop() {
    dashActive = moving = sprint = false;
    velocity = velocityChange = Vec3(0);
}

Vec3 PlayerMovement::GetPlayerBottomPosition() const {
    return object()->Position() - kUp * (capsule->Height() * 0.5f * object()->WorldScale().y);
}

// --- once a frame

void PlayerMovement::OnUpdate() {
    if (!Player::CanControl()) return;
    crouchCapsuleCheckRadius = capsule->Radius() * 0.9f;
    if (allowCrouch) HandleCrouch();
    // Once the eyes are more than 0.225 m above the middle, half of the default 0.45, the camera
    // follows in 0.1 s. crouchRisen keeps this from being repeated every frame.
    if (!crouchRisen && mainCameraTransform->Position().y - object()->Position().y > crouchingCamHeight * 0.5f) {
        camDampSpeed = 0.1f;
        crouchRisen = true;
    }
    moving = std::abs(inputY) > 0.01f || std::abs(inputX) > 0.01f || dashActive;
    HandleJump();
    sprintTapped |= WasPressed(inputManager->sprintInputAction);
    slowTapped |= WasPressed(inputManager->slowInputAction);
    if (!IsHeld(inputManager->interactInputAction)) climbInteract = grabKeyHeld = false;
    // Grabbing and Releasing advance with frame time here, Grabbed with the physics step in
    // OnFixedStep, so no state is advanced by both.
    if (climbingState == ClimbingState::Grabbing || climbingState == ClimbingState::Releasing) Climbing(Time::Delta());
    if (inWater) CheckWater();
}

void PlayerMovement::OnLateUpdate() {
    if (!Player::CanControl() || !player->smoothLook) return;
    object()->SetEulerAngles({0, player->smoothLook->object()->EulerAngles().y, 0});
}

void PlayerMovement::FireCamera(const char* trigger) const {
    if (GameUtils::HasParameter(player->cameraAnimator, trigger)) player->cameraAnimator->Fire(trigger);
}

// Starts jumps and also ends them. A jump is over when the ground is found again, but not within
// its first 0.1 s, when the ground left behind may still be in reach.
void PlayerMovement::HandleJump() {
    const Ref<InputAction>& jump = inputManager->jumpInputAction;
    double now = Time::Now();
    if (!grounded) {
        if (allowJumping && swimming && !belowWater && canWaterJump && WasPressed(jump)) Jump();
        return;
    }
    if (jumping) {
        if (now <= jumpTimer + 0.1) return;
        Land();
        jumpBtn = jumping = false;
        return;
    }
    if (!allowJumping) return;
    // EndFall sets landStartTime: after a landing at 12.0 s and a factor of 0.1, the next jump
    // waits until past 12.1 s.
    bool rested = now > landStartTime + antiBunnyHopFactor;
    // slopeAngle is negative downhill, so the limit holds back jumps uphill only, and none in
    // water.
    if (WasPressed(jump) && jumpBtn && !belowWater && canWaterJump && rested && (slopeAngle < float(slopeLimit) || inWater)) {
        if (crouched) {
            crouched = false;
            lastCrouchTime = now;
        }
        Jump();
    }
    // Landing clears jumpBtn, and it comes back when the key is up, so holding the key doesn't
    // make the player bounce.
    if (rested && !IsHeld(jump)) jumpBtn = true;
}

void PlayerMovement::Jump() {
    jumpTimer = Time::Now();
    FireCamera("Jump");
    yVelocity = jumpSpeed;
    // With gravity at -9.81 a jumpSpeed of 4 pushes by the root of 78.48, about 8.9 m/s. yVelocity
    // carries the rise on in the following steps.
    Push(kUp * std::sqrt(2 * jumpSpeed * -Physics::Gravity().y));
    jumping = true;
    OnJump();
}

void PlayerMovement::Land() {
    FireCamera("Land");
    OnLand();
}

// --- once a physics step

void PlayerMovement::OnFixedStep() {
    if (!Player::CanControl()) return;
    if (swimming) jumping = false;
    velocity = rigidbody->Velocity();
    ReadInput();
    RampSpeed();
    SetPostureHeight();
    // grounded is still the answer of the previous step here, as CheckGround runs further down. A
    // fall therefore ends one step after the ground was found.
    if (grounded) {
        if (falling) EndFall();
        ToggleSlowWalk();
        ChooseSprint();
        RampSpeedFactors();
    } else {
        TrackFall();
    }
    if (grounded || climbing()) Lean();
    HoldBreath();

    // Full input both ways has a length of 1.414; times 0.7071 that is 1, so a diagonal is no
    // faster.
    float diagonal = std::abs(inputX) > 0.5f && std::abs(inputY) > 0.5f ? diagonalStrafeAmt : 1;
    moveDirection = Vec3(inputXSmoothed, 0, inputYSmoothed) * diagonal;
    // A swimmer goes where they look, up and down too.
    moveDirection = (swimming ? mainCameraTransform.Get() : object())->Rotation() * moveDirection;
    // Needs playerBottomPos from ReadInput, and sets grounded, slopeAngle and futureDirection for
    // all that follows.
    CheckGround(Normalized(moveDirection));
    AnimateHand();

    if (climbing()) {
        if (climbingState == ClimbingState::Grabbed) Climbing(Time::kFixedDelta);
    } else {
        ChooseMaterial();
        // Taken before moveDirection is bent along the ground, since CanStep looks ahead in the
        // direction of the input.
        canStep = CanStep(Normalized(moveDirection));
        if (grounded) {
            // A jump keeps its yVelocity while the ground is still in reach; otherwise it would be
            // wiped out at take-off.
            if (!jumping && !swimming) yVelocity = 0;
            // Straight up a slope of 30 degrees the dot product is 0.87, so a walker keeps 87% of
            // the pace along it. A sprinter keeps all of it.
            if (!swimming) {
                // The way along the ground, so that a slope or a step is walked up rather than into.
                moveDirection = sprint ? futureDirection : futureDirection * glm::dot(moveDirection, futureDirection);
            }
        } else {
            ControlInAir();
        }
        // A lerp only creeps towards 0, so a rest below 0.1 m/s is cut off.
        if (belowWater) yVelocity = std::abs(yVelocity) > 0.1f ? Lerp(yVelocity, 0, 5 * Time::kFixedDelta) : 0;
        SlowDownOnSlope();
        TryDash();

        float pace = StepSpeed() + DashOn();
        moveDirection = moveDirection * pace + kUp * VerticalVelocity();
        // The limit is for the player's own speed: what the ground gave them goes whole, and comes back in SlideAndRide.
        Vec3 carried = std::exchange(rideVelocity, Vec3(0));
        // On a platform moving at 8 m/s a standing player needs a change of -8, and adding the
        // carried 8 leaves 0 to clamp. Clamped by itself it would be -5, leaving 3 m/s, and
        // SlideAndRide would add 8 to that on every step.
        velocityChange = moveDirection - velocity;
        float most = float(maxVelocityChange);
        velocityChange.x = std::clamp(velocityChange.x + carried.x, -most, most) - carried.x;
        velocityChange.z = std::clamp(velocityChange.z + carried.z, -most, most) - carried.z;
        Push(velocityChange);

        if (swimming) SwimUpAndDown();
        if (grounded) SlideAndRide();
    }
    // Cleared each step so that the flag doesn't outlast the ladder it was set for.
    hoverClimbable = false;
    StayInTriggers();
}

void PlayerMovement::ReadInput() {
    // Disabled movement zeroes the input only; the positions below are still refreshed for the
    // ground check.
    Vec2 input = movementDisabled ? Vec2(0) : inputManager->GetMovementInput();
    Vec3 middle = object()->Position();
    playerBottomPos = GetPlayerBottomPosition();
    playerMiddlePos = middle;
    playerTopPos = middle + kUp * (capsule->Height() * 0.45f);
    inputY = input.y;
    // A sprinter's sideways input snaps: 0.3 becomes 0, and 0.5 becomes 1.
    inputX = !sprint ? input.x : std::abs(input.x) > 0.4f ? (input.x < 0 ? -1.f : 1.f) : 0;
    // At a step of 0.02 s the default 90 gives 1.8, clamped to 1: input is followed at once. A
    // swimmer's 3 gives 0.06, a slow drift.
    float share = std::clamp((swimming ? 3 : inputLerpSpeed) * Time::kFixedDelta, 0.f, 1.f);
    inputXSmoothed += (inputX - inputXSmoothed) * share;
    inputYSmoothed += (inputY - inputYSmoothed) * share;
}

void PlayerMovement::ChooseMaterial() {
    const Asset<PhysicsMaterial>& material = !grounded                      ? flyPhysMaterial
                                             : Length(moveDirection) > 0.1f ? groundedPhysMaterial
                                                                            : stayPhysMaterial;
    // Compared by path, so the collider is touched only when the material changes.
    if (capsule->Material().Path() != material.Path()) capsule->SetMaterial(material);
}

void PlayerMovement::ControlInAir() {
    if (yVelocity != gravityMax && !swimming) {
        // With gravity at -9.81, a multiplier of 2 and steps of 0.02 s, each step adds about -0.39
        // m/s until gravityMax caps the fall.
        yVelocity += Time::kFixedDelta * Physics::Gravity().y * gravityMultiplier;
        yVelocity = std::clamp(yVelocity, -gravityMax, gravityMax);
    }
    if (inWater) return;
    if (moveDirection != Vec3(0)) {
        // Still a direction, not a speed: OnFixedStep multiplies it by the pace later. Without
        // input the last one fades out, so a jump keeps its drift.
        playerAirVelocity = moveDirection * airSpeedMultiplier;
    } else {
        playerAirVelocity = Lerp(playerAirVelocity, Vec3(0), 5 * Time::kFixedDelta);
    }
    moveDirection = playerAirVelocity;
}

void PlayerMovement::Push(Vec3 change) {
    // VelocityChange ignores mass, so change is plain metres a second, and several pushes in one
    // step add up.
    if (!GameUtils::IsZero(change)) rigidbody->AddForce(change, ForceMode::VelocityChange);
}

void PlayerMovement::AnimateHand() {
    // Uses the raw input, so the hands stop with the key while the smoothed input may still run
    // out.
    bool goes = inputX != 0 || inputY != 0;
    if (GameUtils::HasParameter(handAnimator, "State")) handAnimator->Set("State", sprint && goes ? 1 : 0);
    if (GameUtils::HasParameter(handAnimator, "isWalking")) handAnimator->Set("isWalking", goes && grounded && !climbing());
}

}  // namespace Gaitwork
