/*
 * Adds look input to a yaw and a pitch, clamps both and turns the rig towards the rotation they
 * give together with the lean. The angles count from originalRotation, so SetRotation and LookAt
 * only change them and leave the turning to OnLateUpdate. LookAt waits in one tween, after which
 * TurnTo starts two more that write into the same angles.
 */
#include "player/controller/SmoothLook.h"

#include <glm/glm.hpp>

#include "engine/CurveCodec.h"
#include "player/controller/GameUtils.h"
#include "player/controller/InputManager.h"
#include "player/controller/Player.h"
#include "player/controller/PlayerMovement.h"

DESCRIBE(Gaitwork::SmoothLook) {
    FIELDS(sensitivityMouse, sensitivityGamepad, sensitivityGamepadCurve, verticalSensitivityMultiplier, minimumYAngle,
           maximumYAngle, maxXAngle, smoothSpeedMouse, smoothSpeedGamepad);
    OPERATIONS(StopLookAtTween, RestoreDefaults);
}

namespace Gaitwork {

using Utils::GameUtils;

/// Euler pitch (0 to 360, down is above 0) as the look counts it: up is above 0.
static float PitchFromEuler(float x) {
    // 350 becomes 10, a look upwards, and 20 becomes -20.
    return x > 180 ? 360 - x : -x;
}

SmoothLook::SmoothLook() {
    sensitivityGamepadCurve.keys = {{0, 0}, {1, 1}};
}

void SmoothLook::OnCreated() {
    // Copies only the LookSettings part, before OnStarted or any update runs; RestoreDefaults puts
    // the same part back.
    defaults = *this;
    inputManager = InputManager::Instance();
    player = object()->GetInParents<Player>();
}

void SmoothLook::OnStarted() {
    for (const Ref<SmoothLook>& other : TheWorld().FindAll<SmoothLook>()) {
        // One view is enough. That of a player who has just gone is about to follow them.
        if (other == this || !other->player) continue;
        object()->Destroy();
        return;
    }
    // Beside the player rather than below them: the body's steps and turns must not shake the view.
    object()->SetParent(player->object()->Parent());
    Vec3 angles = object()->EulerAngles();
    // Roll is dropped here, since leaning adds its own on every update.
    originalRotation = FromEuler({angles.x, angles.y, 0});
    sensitivityAmt = InputManager::IsGamepad() ? sensitivityGamepad : sensitivityMouse;
}

void SmoothLook::OnLateUpdate() {
    if (!player) {
        object()->Destroy();
        return;
    }
    float delta = Time::Delta();
    if (!Player::CanControl() || !Player::Inited() || delta <= 0) return;

    Vec2 look = inputManager->GetLookInput(true, false);
    bool isGamepad = inputManager->LookIsGamepad();
    bool deviceChanged = isGamepad != isGamepadPrev;
    isGamepadPrev = isGamepad;
    currentSensitivity = isGamepad ? sensitivityGamepad : sensitivityMouse;
    float smoothSpeed = isGamepad ? smoothSpeedGamepad : smoothSpeedMouse;
    float sensitivity = sensitivityAmt;
    if (isGamepad) {
        // The curve can only speed the stick up, by a factor from 1 to 10.
        look.x *= std::clamp(sensitivityGamepadCurve.At(std::abs(look.x)), 1.f, 10.f);
        look.y *= std::clamp(sensitivityGamepadCurve.At(std::abs(look.y)), 1.f, 10.f);
        // A stick gives a rate, so it is scaled by the frame time; mouse movement is already a
        // distance.
        sensitivity *= delta;
    }
    rotationX = GameUtils::ClampAngle(rotationX + look.x * sensitivity, -maxXAngle, maxXAngle);
    rotationY = GameUtils::ClampAngle(rotationY + look.y * sensitivity * verticalSensitivityMultiplier, minimumYAngle, maximumYAngle);
    inputY = rotationY;
    rotationZ = player->controller->rotationLeanAmt * -player->controller->leanPos;
    if (deviceChanged) return;  // the first touch of another device must not make the view jump

    // Yaw turns about the upright axis, pitch about the right axis that results from it, and roll
    // about the line of sight. Another order would tilt the horizon.
    Quat target = originalRotation * glm::angleAxis(glm::radians(rotationX), kUp) *
                  glm::angleAxis(glm::radians(rotationY), -kRight) * glm::angleAxis(glm::radians(rotationZ), kForward);
    if (smooth && Time::Now() > playerMovedTime + 0.1) {
        // The same share of the way in the same time, however many frames it takes.
        float share = 1 - std::pow(1 - std::min(smoothSpeed, 0.999f), delta * 60);
        // With a smoothSpeed of 0.75 the share is 0.75 in a frame of 1/60 s and 0.9375 in one of
        // 1/30 s, just what two steps of 0.75 make.
        object()->SetRotation(glm::slerp(object()->Rotation(), target, share));
    } else {
        object()->SetRotation(target);
    }
}

void SmoothLook::SetRotation(float x, float y) {
    // Turns a yaw in the world into one from originalRotation: with that at 90, a y of 120 gives
    // 390, which is 30 after a full turn.
    rotationX = 360 - ToEuler(originalRotation).y + y;
    rotationY = PitchFromEuler(x);
}

void SmoothLook::StopLookAtTween() {
    for (int* id : {&lookAtXTweenID, &lookAtYTweenID, &lookAtDelayTweenID}) Tween::Cancel(std::exchange(*id, -1));
}

void SmoothLook::LookAt(Vec3 pos, float tweenDur, float startDelay) {
    StopLookAtTween();
    lookAtDelayTweenID = Tween::Later(object(), startDelay, [self = Ref<SmoothLook>(this), pos, tweenDur] {
                             self->TurnTo(pos, tweenDur);
                         }).Id();
}

void SmoothLook::TurnTo(Vec3 pos, float tweenDur) {
    Quat look = LookRotation(pos - object()->Position());
    // A quaternion and its negative are the same rotation, hence the absolute value. When the view
    // is already there, no tween is started.
    if (std::min(std::abs(glm::dot(look, object()->Rotation())), 1.f) > 0.999999f) return;
    Vec3 angles = ToEuler(look);
    float yaw = std::fmod(angles.y + 360 - ToEuler(originalRotation).y, 360.f);
    rotationX = std::fmod(rotationX < 0 ? rotationX + 360 : rotationX, 360.f);
    // Goes the short way even across the full turn: from 350 to a target of 10 the goal becomes
    // 370, a turn of 20 rather than 340 back.
    yaw = rotationX + DeltaAngle(rotationX, yaw);

    auto tween = [&](float SmoothLook::*angle, float to) {
        return Tween::Value(object(), this->*angle, to, tweenDur, [self = Ref<SmoothLook>(this), angle](float value) {
                   self.Get()->*angle = value;
               }).Ease(Easing::InOutSine).Id();
    };
    lookAtXTweenID = tween(&SmoothLook::rotationX, yaw);
    lookAtYTweenID = tween(&SmoothLook::rotationY, PitchFromEuler(angles.x));
}

void SmoothLook::RestoreDefaults() {
    static_cast<LookSettings&>(*this) = defaults;
    sensitivityAmt = InputManager::IsGamepad() ? sensitivityGamepad : sensitivityMouse;
    Vec3 angles = object()->EulerAngles();
    rotationX = 0;
    rotationY = inputY = PitchFromEuler(angles.x);
    playerMovedTime = 0;
    // The pitch is left out because rotationY has just taken it over; kept here as well, it would
    // count twice.
    originalRotation = FromEuler({0, angles.y, 0});
}

}  // namespace Gaitwork
