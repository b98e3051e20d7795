/*
 * Places the camera after the frame's movement. EyePosition follows the body with a lag and adds
 * the clip's offsets, and Sway builds the local rotation from the last one, pulled back towards
 * rest. Both scale the values of CameraRootAnimations by the strengths that CameraBobAnims keeps.
 * Nothing moves until the player is ready and under control.
 */
#include "player/controller/CameraControl.h"

#include <glm/glm.hpp>

#include "engine/animation/Animator.h"
#include "engine/render/Camera.h"
#include "player/controller/CameraBobAnims.h"
#include "player/controller/GameUtils.h"
#include "player/controller/Player.h"
#include "player/controller/PlayerMovement.h"

DESCRIBE(Gaitwork::CameraControl) {
    FIELDS(player, camSmoothSpeed, CameraAnglesAnim);
    OPERATIONS(SetSmoothing);
}

namespace Gaitwork {

using Utils::GameUtils;

void CameraControl::OnCreated() {
    mainCamera = Get<Camera>();
    animator = Get<Animator>();
}

void CameraControl::OnLateUpdate() {
    if (!Player::Inited() || !Player::CanControl() || !player) return;
    const PlayerMovement& walker = *player->controller;
    Vec3 eyes = EyePosition(walker);
    if (Ref<Object> rig = object()->Parent()) rig->SetPosition(eyes);
    // The rig goes first, since moving a parent carries its child along; the camera's own place is
    // then set outright.
    object()->SetPosition(eyes);
    object()->SetLocalRotation(Sway(walker));
}

Vec3 CameraControl::EyePosition(const PlayerMovement& walker) {
    Object& body = *player->object();
    float delta = Time::Delta();
    // Keeps the target of the last frame, because Follow needs both ends of the body's step.
    Vec3 before = std::exchange(targetPos, body.Position() + body.Right() * walker.leanPos);
    if (player->SinceSceneLoad() < 0.75f) {
        lerpSpeedAmt = 0;
    } else {
        // The lag grows by one second per second, so after the scene has settled the default 0.075
        // is reached in 0.075 seconds.
        lerpSpeedAmt = MoveTowards(lerpSpeedAmt, camSmoothSpeed, delta);
    }
    if (smooth && placed) {
        tempLerpPos = GameUtils::Follow(tempLerpPos, before, targetPos, dampVel, lerpSpeedAmt, delta);
        dampOrg = GameUtils::SmoothDamp(dampOrg, walker.midPos, dampVelocity, walker.camDampSpeed, delta);
    } else {
        tempLerpPos = targetPos;
        dampOrg = walker.midPos;
        // Speeds left over from earlier smoothing would make the camera lurch when it is turned on
        // again.
        dampVel = Vec3(0);
        dampVelocity = 0;
        placed = true;
    }
    const CameraBobAnims& bob = *player->cameraBobAnims;
    Vec3 sway = player->cameraRootAnimations ? player->cameraRootAnimations->camPosAnim : Vec3(0);
    return tempLerpPos + body.Right() * (sway.x * bob.camPositionBobAmt.x) + kUp * (dampOrg + sway.y * bob.camPositionBobAmt.y);
}

Quat CameraControl::Sway(const PlayerMovement& walker) {
    const CameraBobAnims& bob = *player->cameraBobAnims;
    float delta = Time::Delta();
    // Near the end of the clip the angles are cleared, or its last values would go on tilting the
    // view.
    if (animator && animator->StateTime() > 0.99f) CameraAnglesAnim = Vec3(0);

    bool calm = player->SinceSceneLoad() < 0.5f || !smooth;
    // At 60 frames a second 64 gives more than a whole share, so the view returns fully in one
    // frame; a speed of 4 returns about 7 percent.
    returnSpeedAmt = calm ? 64 : walker.belowWater ? bob.rollReturnSpeedSwim : bob.rollReturnSpeed;
    bool fast = walker.sprint || walker.dashActive;
    float roll = walker.movementDisabled ? 0 : fast ? bob.sprintStrafeRoll : bob.walkStrafeRoll;
    float slowed = 1 - Time::Scale();
    // A sprint at normal time scale gives 0, so no look roll; at half speed slowed is 0.5 and
    // gives -500. All of it counts only as far as bob.side lets it.
    float lookRoll = fast                ? slowed * -1000
                     : walker.belowWater ? bob.swimLookRoll * -100
                     : slowed > 0        ? slowed * -500
                                         : bob.lookRoll * -100;

    const float returns = std::min(1.f, delta * returnSpeedAmt);  // this share of the way, in this frame
    Quat rest(1, 0, 0, 0);
    Quat returned = smooth ? glm::slerp(object()->LocalRotation(), rest, returns) : rest;
    // Whole at 75 frames a second or fewer, half at 150, so that faster frames add less each.
    float share = std::clamp(75 * delta, 0.f, 1.f);
    Vec3 sway = player->cameraRootAnimations ? player->cameraRootAnimations->camAngleAnim : Vec3(0);
    Vec3 angles = ToEuler(returned);
    // The clip's x and y change places here, together with their strengths; z stays.
    angles += (CameraAnglesAnim - Vec3(sway.y * bob.camAngleBobAmt.y, sway.x * bob.camAngleBobAmt.x, sway.z * bob.camAngleBobAmt.z)) * share;
    // Scaled by the same share as the return, so the roll settles at a fixed angle whatever the
    // frame rate: inputX 1 with a strafe roll of 2 ends near -2 degrees, where pull and return
    // cancel out.
    angles.z -= (3 * walker.leanAmt + walker.inputX * roll + bob.side * lookRoll) * returns;
    return FromEuler(angles);
}

}  // namespace Gaitwork
