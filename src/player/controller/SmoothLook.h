// Turns the view: yaw and pitch from mouse, finger or stick, roll from leaning.
//
// It sits on a rig that holds the camera. When it starts, the rig leaves the player and is moved by CameraControl
// from then on; the player's body follows its yaw. The rig goes when the player goes.
#pragma once

#include "engine/Tween.h"
#include "engine/World.h"

using namespace engine;

namespace Gaitwork {

class InputManager;
class Player;

/// What others change for a while.
struct LookSettings {
    float sensitivityMouse = 0.2f;        ///< degrees per pixel; the player's own setting is written here
    float sensitivityGamepad = 2;
    float minimumYAngle = -89, maximumYAngle = 89;  ///< degrees up and down
    float maxXAngle = 360;                ///< degrees to both sides; 360: all around
    float smoothSpeedMouse = 0.75f, smoothSpeedGamepad = 0.6f;  ///< share of the way per 1/60 s
};

class SmoothLook : public Component, public LookSettings {
    COMPONENT(SmoothLook, Component);

  public:
    // --- settings
    Curve sensitivityGamepadCurve;        ///< factor, by how far the stick is pushed; below 1 counts as 1
    float verticalSensitivityMultiplier = 1;

    // --- running state
    float rotationX = 0;                  ///< yaw from originalRotation, degrees
    float rotationY = 0;                  ///< pitch, degrees; above 0 looks up
    float rotationZ = 0;
    float inputY = 0;                     ///< the pitch after the last update
    Quat originalRotation{1, 0, 0, 0};
    float sensitivityAmt = 4;             ///< in use; CameraBobAnims keeps it at currentSensitivity
    float currentSensitivity = 0;         ///< that of the device in hand
    bool smooth = true;                   ///< off: the view jumps to where it should be
    LookSettings defaults;                ///< as they were at the start

    /// Pitch as an Euler angle (0 to 360, looking down is above 0) and yaw in the world, degrees.
    void SetRotation(float x, float y);
    /// Turns to a point of the world, the short way, after a delay. The player's own input adds to it.
    void LookAt(Vec3 pos, float tweenDur, float startDelay);
    void StopLookAtTween();
    void RestoreDefaults();

    SmoothLook();

  protected:
    void OnCreated() override;
    void OnStarted() override;
    void OnLateUpdate() override;

  private:
    void TurnTo(Vec3 pos, float tweenDur);

    Ref<Player> player;
    Ref<InputManager> inputManager;
    bool isGamepadPrev = false;
    double playerMovedTime = 0;
    int lookAtXTweenID = -1, lookAtYTweenID = -1, lookAtDelayTweenID = -1;
};

}  // namespace Gaitwork
