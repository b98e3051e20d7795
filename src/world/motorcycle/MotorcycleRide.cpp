// How a motorcycle moves, and what its rider sees.
#include "engine/Time.h"
#include "engine/audio/AudioSource.h"
#include "engine/input/Input.h"
#include "engine/physics/RigidBody.h"
#include "minigames/racing/MinigameRacingSceneInstance.h"
#include "minigames/racing/MinigameRacingScript.h"
#include "ui/PopupTextManager.h"
#include "world/motorcycle/MotorHandScript.h"
#include "world/motorcycle/MotorcycleControllerScript.h"
#include "world/motorcycle/MotorcycleManager.h"

// Uses the heading alone, so the direction stays level however the model pitches or leans.
Vec3 MotorcycleControllerScript::Ahead() const { return FromEuler({0, now.heading, 0}) * kForward; }

// Turns the ball's velocity into the model's own axes, where z is forward speed.
// currVelocityOffset is its share of maxSpeed, negative when rolling back: 15 of 30 gives 0.5.
void MotorcycleControllerScript::MeasureSpeed() {
    velocity = bikeModelRB->object()->DirectionToLocal(sphereRB->Velocity());
    currVelocityOffset = velocity.z / maxSpeed;
}

// Reads input and shows the result once a frame, while OnFixedStep does the moving. With a rider
// and his camera active the input counts; otherwise a rolling motorcycle runs out without any.
void MotorcycleControllerScript::OnUpdate() {
    if (spawnedAsUiMotorDisplay) return;
    if (isPlayerInMotor && riderVCam->IsActive()) {
        const bool looksAtScreen = PlayerHold::IsHeld(kPointer | kTime);  // the same keys and buttons choose there
        Vec2 input = looksAtScreen ? Vec2(0) : Input::Find("Movement")->Vector();
        steerInput = input.x;
        // An empty tank cuts the throttle both forwards and backwards, but not in a race, where no
        // fuel is used.
        moveInput = currFuel > 0 || MinigameRacingSceneInstance::Race() ? input.y : 0;
        MeasureSpeed();
        SnapCameraView();
        if (!looksAtScreen && Input::Find("Interact")->WasPressed()) InteractOut();
    } else if (isRolling && !isGettingOn) {
        moveInput = steerInput = 0;
        MeasureSpeed();
        // Parks once less than a hundredth of top speed is left, for example 0.3 with a maxSpeed
        // of 30. As long as someone sits on it, it isn't parked here.
        if (!isPlayerInMotor && std::abs(currVelocityOffset) <= 0.01f) {
            velocity = Vec3(0);
            currVelocityOffset = 0;
            Park();
        }
    }
    if (isRolling) ShowPose();
    PlaySFX();
}

/// The model on its ball, between the last two physics steps.
void MotorcycleControllerScript::ShowPose() {
    float share = Time::FixedShare();
    // DeltaAngle goes the short way round: halfway from 350 to 10 is 360, not 180.
    auto between = [&](float Tilt::*angle) { return before.*angle + DeltaAngle(before.*angle, now.*angle) * share; };
    float heading = between(&Tilt::heading);
    Vec3 ball = sphereRB->object()->Position();
    object()->SetPosition(ball + bikeOffsetFromSphere);
    // The root takes only the heading; pitch and lean go to the model below.
    object()->SetEulerAngles({0, heading, 0});
    bikeModelRB->object()->SetPosition(ball + bikeOffsetFromSphere);
    bikeModelRB->object()->SetEulerAngles({between(&Tilt::pitch), heading, between(&Tilt::lean)});
}

void MotorcycleControllerScript::OnFixedStep() {
    if (spawnedAsUiMotorDisplay || !isRolling) return;
    // After a teleport the rest of the step is left out, so no force or turn from the old place is
    // added.
    if (CheckFallenBelowMap()) return;
    // Kept before anything turns, as ShowPose blends from this pose to the new one.
    before = now;
    if (GroundCheck()) {
        Acceleration();
        Rotation();
    } else {
        // Off the ground there is neither throttle nor steering, only gravity.
        sphereRB->AddForce(-kUp * gravity, ForceMode::Acceleration);
    }
    BikeTilt();
    ReduceFuel();
    if (currVelocityOffset > 0) {
        float turn = std::fmod(currVelocityOffset * Time::kFixedDelta * wheelRotSpeed, 360.f);
        for (const Ref<Object>& wheel : {frontWheel, backWheel}) wheel->Rotate({turn, 0, 0});
    }
}

bool MotorcycleControllerScript::CheckFallenBelowMap() {
    // In a race, or without a manager to name the garage, a fall isn't handled here.
    if (sphereRB->Position().y > fallYThreshold || !MotorcycleManager::HasInstance() || MinigameRacingSceneInstance::Race()) return false;
    Ref<Object> garage = MotorcycleManager::Instance()->garasiSpawnPos;
    if (!garage) return false;
    TeleportMotor(garage);
    return true;
}

bool MotorcycleControllerScript::GroundCheck() {
    // The cast starts just under one radius above the ball's centre and goes down by one radius.
    // With a rayLength of 1 it runs from 0.9 above to 0.1 below, so it reaches ground up to 1.1
    // under the centre. A miss leaves groundNormal as it was, and BikeTilt goes on using it in the
    // air.
    Vec3 from = sphereRB->Position() + kUp * (rayLength - 0.1f);
    Hit hit = Physics::CastSphere(from, rayLength, -kUp, rayLength, driveableSurface);
    if (hit) groundNormal = hit.normal;
    return bool(hit);
}

// Chooses a target velocity and a rate, then moves the ball's velocity part of the way there.
void MotorcycleControllerScript::Acceleration() {
    float throttle = accelerationDisabled ? 0 : moveInput;
    Vec3 target(0);
    float rate = acceleration;
    if (stops) {
        constexpr float kBrakes = 6;
        rate = kBrakes;
    } else if (currVelocityOffset < 0) {
        target = Ahead() * (throttle * maxSpeedReverse);
    } else if (throttle != 0) {
        target = Ahead() * (throttle * maxSpeed);
        // Backward throttle while rolling forward is braking. Once the speed turns negative, the
        // branch above takes over with its own limit.
        if (throttle < 0) rate = brakingDeceleration;
    } else {
        rate = isPlayerInMotor ? deceleration : PLAYER_NOT_IN_MOTOR_DECELERATION;
        // The creeping target of 0.5 lies below this limit of 0.6, so coasting ends up under it.
        // Without a rider the ball is then stopped dead, which lets OnUpdate park.
        if (Length(velocity) > 0.6f) {
            target = Ahead() * 0.5f;
        } else if (!isPlayerInMotor) {
            return sphereRB->SetVelocity(Vec3(0));
        }
    }
    Vec3 speed = sphereRB->Velocity();
    // The clamp prevents overshooting. When rate times step is 0.1, a speed of 10 bound for 20
    // becomes 11.
    sphereRB->SetVelocity(speed + (target - speed) * std::clamp(rate * Time::kFixedDelta, 0.f, 1.f));
}

void MotorcycleControllerScript::Rotation() {
    // It steers as well as it rolls; backwards the other way round.
    float speed = currVelocityOffset != 0 ? currVelocityOffset : moveInput;
    now.heading += steerInput * speed * steerStrength * Time::kFixedDelta;
    // Closes a fixed share of the gap each physics step. steered keeps its sign between steps, so
    // it needn't be read back from the handle's angles.
    steered += (-steerInput * handleRotValue - steered) * handleRotSpeed;
    Vec3 handle = handleObj->LocalEulerAngles();
    handleObj->SetLocalEulerAngles({handle.x, handle.y, steered});
}

void MotorcycleControllerScript::BikeTilt() {
    Vec3 ahead = Ahead();
    // Lays the heading onto the ground's plane; its y is then the slope. Climbing at 30 degrees
    // gives 0.5, and so a pitch of -30.
    Vec3 alongGround = Normalized(ahead - groundNormal * glm::dot(ahead, groundNormal));
    float pitch = -glm::degrees(std::asin(std::clamp(alongGround.y, -1.f, 1.f)));
    // Leans only when rolling forward, and more with speed: full steering at half speed gives half
    // of zTiltAngle.
    float lean = currVelocityOffset > 0 ? -steerInput * zTiltAngle * currVelocityOffset : 0;
    now.pitch += (pitch - now.pitch) * bikeXTiltIncrement;
    now.lean += (lean - now.lean) * bikeXTiltIncrement;
}

void MotorcycleControllerScript::ReduceFuel() {
    if (MinigameRacingSceneInstance::Race()) return;
    if (currFuel <= 0 || moveInput <= 0) return;
    currFuel = std::max(0.f, currFuel - fuelDecreasePerSecond * Time::kFixedDelta);
    // Told once per empty tank, since the next step already returns at the check above.
    if (currFuel == 0) PopupTextManager::Instance()->topPopup->AddNotify("motor-tank-empty");
}

void MotorcycleControllerScript::SnapCameraView() {
    float dt = Time::Delta();
    auto moveHands = [&](const Ref<Object>& to, float speed) {
        if (!motorHand || !to) return;
        Vec3 at = motorHand->object()->LocalPosition();
        motorHand->object()->SetLocalPosition(at + (to->LocalPosition() - at) * std::min(dt * speed, 1.f));
    };
    auto turnView = [&](float yaw) {
        Vec3 at = riderVCam->LocalEulerAngles();
        riderVCam->SetLocalEulerAngles({at.x, at.y + DeltaAngle(at.y, yaw) * std::min(dt * cameraSnapSpeed, 1.f), 0});
    };
    float speed = Length(velocity);
    // Rolling back without backward throttle also turns the view to the front. Speeds that fit
    // neither branch leave view, hands and timer as they are.
    if ((currVelocityOffset > 0 && speed > 1) || (currVelocityOffset < 0 && moveInput >= 0)) {
        camSnapBackTimer = 0;
        turnView(0);
        moveHands(handModelOriginalPos, handModelUpSpeed);
    } else if (currVelocityOffset < 0 && speed > 1.5f) {
        camSnapBackTimer += dt;
        // Half a second of reversing must add up before the view turns, so a short push back
        // doesn't swing it.
        if (camSnapBackTimer < 0.5f) return;
        // Over the shoulder that the view is nearer to.
        turnView(DeltaAngle(0, riderVCam->LocalEulerAngles().y) >= 0 ? cameraSnapBehindAngle : -cameraSnapBehindAngle);
        moveHands(handModelDownPos, handModelDownSpeed);
    }
}

void MotorcycleControllerScript::PlaySFX() {
    // Also called when nobody rides, which is what ends the loop after getting off.
    SetLoop(jalanAudioSource, isPlayerInMotor && moveInput > 0);
    if (!jalanAudioSource || !jalanAudioSource->IsActive()) return;
    // Pitch goes from 0.7 at rest to 1.4 at full speed; half speed gives 1.05.
    jalanAudioSource->Get<AudioSource>()->SetPitch(0.7f + 0.7f * std::clamp(currVelocityOffset, 0.f, 1.f));
}
