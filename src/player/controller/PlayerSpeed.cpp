// How fast the player goes and in which posture: crouch, sprint, dash, slow walk, lean.
#include <glm/glm.hpp>

#include "engine/audio/AudioSource.h"
#include "engine/physics/RigidBody.h"
#include "player/controller/GameUtils.h"
#include "player/controller/InputManager.h"
#include "player/controller/Player.h"
#include "player/controller/PlayerMovement.h"

namespace Gaitwork {

using Utils::GameUtils;

// --- posture

void PlayerMovement::HandleCrouch() {
    // Both stand-up paths that answer a key stamp lastCrouchTime, so one cooldown covers getting
    // up as well as going down.
    double now = Time::Now();
    if (crouched && WasPressed(inputManager->jumpInputAction)) {
        // Where there is no room the body stays low until there is, see SetPostureHeight.
        crouched = false;
        lastCrouchTime = now;
        OnCrouch(false);
    }
    if (WasPressed(inputManager->crouchInputAction) && !swimming && !climbing()) {
        // crouchState stays set until a call sees no press, so a press that several calls in a row
        // report changes the posture once.
        if (crouchState || now <= lastCrouchTime + crouchCooldown) return;
        crouchState = true;
        if (!crouched && crouchRisen) {
            camDampSpeed = 0.1f;
            crouched = true;
            lastCrouchTime = now;
            // A sprint left on would stand them up again at the next call without a press, see the
            // end of this method.
            sprint = false;
            OnCrouch(true);
        } else if (HasHeadRoom(crouchCapsuleCheckRadius * 0.9f)) {
            camDampSpeed = 0.2f;
            crouched = false;
            lastCrouchTime = now;
            OnCrouch(false);
        }
        return;
    }
    crouchState = false;
    // Without head room the crouch goes on, and the next call without a press tries again.
    if (crouched && (sprint || climbing() || swimming || dashActive) && HasHeadRoom(crouchCapsuleCheckRadius * 0.9f)) {
        camDampSpeed = 0.2f;
        crouched = false;
    }
}

/// Whether somebody standing upright, and so wide, would fit here.
bool PlayerMovement::HasHeadRoom(float radius) const {
    Vec3 position = object()->Position();
    Vec3 neck = position + kUp * 0.75f;
    // One radius below standing height, so that the capsule ends exactly there: with a height of
    // 2, a scale of 1 and a radius of 0.4 the centre is 1.6 above the feet and the top 2.0.
    Vec3 head = GetPlayerBottomPosition() + kUp * (standingCapsuleHeight * object()->WorldScale().y - radius);
    return Physics::OverlapCapsule(neck, head, radius, groundMask).empty();
}

// Tests a whole standing body at a given place, where HasHeadRoom looks only at the space above
// the player. The capsule begins kKerb above the feet, so lower bumps are no obstacle.
bool PlayerMovement::HasStandingRoom(Vec3 feet) const {
    constexpr float kKerb = 0.25f;  // metres: so uneven ground may be
    float scale = object()->WorldScale().y, radius = crouchCapsuleCheckRadius * scale;
    Vec3 low = feet + kUp * (kKerb + radius), high = feet + kUp * (standingCapsuleHeight * scale - radius);
    return Physics::OverlapCapsule(low, high, radius, groundMask).empty();
}

void PlayerMovement::SetPostureHeight() {
    // With playerHeightMod at 0 the height changes by 4 a second; at 1.12 the share is 1.5, which
    // makes it 6.
    float share = playerHeightMod / 2.24f + 1, change = 4 * share * Time::kFixedDelta;
    float height = capsule->Height();
    if (swimming) {
        midPos = swimmingCamHeight;
        // Growing takes several steps, but a body taller than swimmingCapsuleHeight is cut down to
        // it at once.
        height = std::min(height + change, swimmingCapsuleHeight);
    } else if (crouched || (height < standingCapsuleHeight && !HasHeadRoom(capsule->Radius()))) {
        midPos = crouchingCamHeight;
        height = std::max(height - change, crouchCapsuleHeight);
    } else {
        midPos = standingCamHeight;
        height = std::min(height + change * 0.9f, standingCapsuleHeight);
    }
    // The body changes about its middle. It rises or sinks by half of that, so that the feet stay where they are.
    float lift = (height - capsule->Height()) * 0.5f * object()->WorldScale().y / Time::kFixedDelta;
    // Gravity would take back part of the rise within the step, so that part is added beforehand.
    // Sinking needs no such help.
    if (lift > 0) lift -= Physics::Gravity().y * Time::kFixedDelta;
    postureVelocity = grounded && !swimming ? lift : 0;
    capsule->SetHeight(height);
    camPos = object()->Position() + kUp * midPos;
}

// --- speed

void PlayerMovement::RampSpeed() {
    float target = swimming ? swimSpeed : sprintActive ? sprintSpeed : walkSpeed * moveSpeedMult;
    // Whoever comes into the water faster than they can swim is braked twice as hard.
    float change = swimming && speed > target ? 30 : 15;
    speed = MoveTowards(speed, target, change * Time::kFixedDelta);
}

void PlayerMovement::RampSpeedFactors() {
    // The way down has no clamp: a factor may end up to one step below least and then stays there.
    // The way up stops exactly at 1.
    auto ramp = [](float& factor, bool slower, float least) {
        if (slower) {
            if (factor > least) factor -= Time::kFixedDelta;
        } else if (factor < 1) {
            factor = std::min(factor + Time::kFixedDelta, 1.f);
        }
    };
    // midPos is still low while SetPostureHeight finds no room to stand, so the player stays slow
    // under a low ceiling although crouched is already false.
    ramp(crouchSpeedAmt, crouched || midPos < standingCamHeight, crouchSpeedMult);
    ramp(speedAmtY, inputY < 0, backwardSpeedPercentage);
    // Counts for purely sideways steps only; on a diagonal the forward or backward factor decides
    // alone.
    ramp(speedAmtX, inputY == 0 && inputX != 0, strafeSpeedPercentage);
}

// The factors multiply: a speed of 4, backwards at 0.6 and crouched at 0.5, makes 1.2. Slow
// walking is left out while crouched, so that the two don't pile up.
float PlayerMovement::StepSpeed() const {
    float slow = slowWalking && !sprint && !crouched ? slowWalkSpeedMult : 1;
    return speed * speedAmtX * speedAmtY * crouchSpeedAmt * currSpeedMult * speedMult * slow;
}

void PlayerMovement::ChooseSprint() {
    if (allowSprinting) {
        bool held = IsHeld(inputManager->sprintInputAction) || std::exchange(sprintTapped, false);
        double now = Time::Now(), delay = double(sprintDelay * Time::Scale());
        if (inputY != 0 || (!forwardSprintOnly && inputX != 0)) {
            if (held && !sprintStartState) {
                sprintStart = now;
                sprintStartState = true;
                sprintEndState = false;
                if (sprintEnd - now < delay) sprint = !sprint;
            } else if (!held && !sprintEndState) {
                sprintEnd = now;
                sprintEndState = true;
                sprintStartState = false;
                // With a delay of 0.3 a key held for 1 s ends the sprint when let go, while a tap
                // of 0.1 s leaves sprint as the press set it.
                if (now - sprintStart > delay) sprint = false;
            }
        } else if (!held) {
            sprint = sprintStartState = false;  // let go while standing: the next press is a new one
        }
    }
    if (dashActive || (forwardSprintOnly && inputY <= 0) || (jumping && jumpCancelsSprint) || swimming || climbing()) {
        // A key that is still held doesn't bring the sprint back, because sprintStartState stays
        // set until it is let go.
        sprint = false;
    }
    // sprint is the wish, sprintActive what RampSpeed acts on. The wish survives crouching, since
    // HandleCrouch takes it as a reason to stand up.
    sprintActive = sprint && !crouched && (forwardSprintOnly ? inputY > 0 : moving);
}

void PlayerMovement::ToggleSlowWalk() {
    // The tap is used up even where slow walking isn't allowed, or it would take effect later,
    // once it is.
    if (!std::exchange(slowTapped, false) || !allowSlowWalking) return;
    slowWalking = !slowWalking && !crouched;
    if (slowWalking) sprint = false;
}

// --- dash

void PlayerMovement::TryDash() {
    // dashState lasts through the cooldown, so a key that stays held starts the next dash as soon
    // as that is over.
    if (!allowDash || dashState || !grounded || swimming || falling || jumping || !moving) return;
    if (!IsHeld(inputManager->dashInputAction)) return;
    dashRoutine.Stop();
    dashRoutine = StartRoutine(DashCoroutine());
}

// dashActive covers the time in which DashOn adds speed, dashState the whole routine. With a
// dashTime of 0.4, a dashActiveTime of 0.3 and a cooldown of 1, the push lasts about 0.3 s and the
// next dash can come after about 1.4 s.
Routine PlayerMovement::DashCoroutine() {
    sprint = slowWalking = false;
    dashActive = dashState = true;
    dashDirection = Normalized(moveDirection);
    co_await EndOfFrame();
    if (!dashSounds.empty() && player->effectsAudioSource) {
        player->effectsAudioSource->PlayOneShot(GameUtils::Random(dashSounds), dashSoundVolume);
    }
    for (float elapsed = 0; elapsed < dashTime;) {
        dashCurrentForce = dashSpeed * dashSpeedCurve.At(elapsed / dashTime);
        elapsed += Time::Delta();
        if (elapsed > dashActiveTime) dashActive = false;
        co_await NextFrame();
    }
    dashCurrentForce = 0;
    dashActive = false;
    co_await Seconds(dashCooldown);
    dashState = false;
}

/// What a dash adds to their speed. Without input it goes on as it began. It goes along walls, and is over before what it
/// can't pass: so fast they would end in a thin wall, or squeeze through a gap that they can't leave again.
float PlayerMovement::DashOn() {
    constexpr float kAhead = 0.4f, kSteepest = 0.7f;  // metres; share of the speed that must be left beside a wall
    if (!dashActive) return 0;
    Vec3 way = moveDirection == Vec3(0) ? dashDirection : Normalized(moveDirection);
    const float radius = capsule->Radius() * 0.98f;
    // The capsule begins above maxStepHeight, so that steps the body can climb don't end the dash.
    Vec3 low = playerBottomPos + kUp * (maxStepHeight + radius), high = playerMiddlePos + kUp * (capsule->Height() * 0.5f - radius);
    auto look = [&] { return Physics::CastCapsule(low, high, radius, {way.x, 0, way.z}, kAhead, groundMask); };
    if (Hit wall = look()) {
        Vec3 away(wall.normal.x, 0, wall.normal.z);
        // Takes out the part that runs into the wall and keeps the part along it, without bringing
        // it back to full length.
        way -= away * glm::dot(way, away);
        // Head on nothing is left and the dash ends; at 30 degrees to the wall 0.87 is left and it
        // goes on. The second look follows the new way, which catches corners. Once false,
        // dashActive stays so for the rest of this dash.
        dashActive = Length(way) > kSteepest && !look();
    }
    if (!dashActive) return 0;
    moveDirection = way;
    return dashCurrentForce;
}

// --- lean

void PlayerMovement::Lean() {
    if (!allowLeaning) {
        leanAmt = 0;
        return;
    }
    if (leanDistance <= 0) return;
    leanAmt = 0;
    bool left = IsHeld(inputManager->leanLeftInputAction), right = IsHeld(inputManager->leanRightInputAction);
    if (left != right && player->SinceSceneLoad() > 0.5f && !player->dead && !sprint && std::abs(inputY) < 0.2f && grounded) {
        Vec3 position = object()->Position();
        Vec3 low = crouched ? position : position + kUp * crouchCapsuleCheckRadius;
        Vec3 high = position + kUp * (capsule->Height() * 0.5f - crouchCapsuleCheckRadius);
        float reach = leanDistance * (crouched ? crouchLeanAmt : standLeanAmt);
        float side = left ? -1 : 1;
        float radius = crouchCapsuleCheckRadius * (left ? 0.8f : 0.5f);
        // Anything solid within reach cancels the lean altogether; there is no partial one.
        if (!Physics::CastCapsule(low, high, radius, object()->Right() * side, reach, groundMask)) leanAmt = reach * side;
    }
    // leanPos trails leanAmt smoothly, and SmoothLook turns it into the roll of the view.
    leanPos = GameUtils::SmoothDamp(leanPos, leanAmt, leanVel, 0.1f, Time::kFixedDelta);
}

}  // namespace Gaitwork
