// Chooses how the camera moves with the player's gait: which clip, how strongly, how fast; and widens the view
// while they sprint.
#pragma once

#include "engine/World.h"

namespace engine {
class Animator;
}
using namespace engine;

namespace Gaitwork {

class InputManager;
class Player;
class PlayerMovement;

class CameraBobAnims : public Component {
    COMPONENT(CameraBobAnims, Component);

  public:
    float defaultFov = 75, sprintFov = 85;  ///< degrees
    // Strength of the clips' movement and turning, and their speed, for each gait.
    Vec2 walkPositionBob{1}, sprintPositionBob{1}, crouchPositionBob{1};
    Vec3 walkAngleBob{1}, sprintAngleBob{1}, crouchAngleBob{1};
    float walkBobSpeed = 1, sprintBobSpeed = 1, crouchBobSpeed = 1;
    float swimBobSpeedFactor = 0.6f;
    float sprintStrafeRoll = 2, walkStrafeRoll = 1;  ///< degrees, going sideways
    float lookRoll = 1, swimLookRoll = 1;
    float rollReturnSpeed = 4, rollReturnSpeedSwim = 2;
    float side = 0;                         ///< share of the look roll that is used

    Vec2 camPositionBobAmt{0};              ///< in force now
    Vec3 camAngleBobAmt{0};

    void PlayIdleAnim() { Play("Idle"); }
    void PlayWalkAnim() { Play("Walk"); }
    void PlaySprintAnim() { Play("Sprint"); }
    void PlayClimbingAnim() { Play("Climbing"); }

  protected:
    void OnCreated() override;
    void OnStarted() override { PlayIdleAnim(); }
    void OnUpdate() override;

  private:
    void Play(const std::string& trigger);
    void ChooseClip(const PlayerMovement& walker);
    void ChooseBob(const PlayerMovement& walker);

    Ref<Player> player;
    Ref<InputManager> inputManager;
    float nextFov = 75, FovSmoothSpeed = 0.15f, dampFOV = 0;
    float moveInputAmt = 0;
};

/// Its clips move these values; they fade when the clips stand still.
class CameraRootAnimations : public Component {
    COMPONENT(CameraRootAnimations, Component);

  public:
    Vec3 camPosAnim{0}, camAngleAnim{0}, weapPosAnim{0}, weapAngleAnim{0};  ///< metres and degrees
    float revertSpeed = 1;  ///< share a second

    Ref<Animator> GetAnimator();

  protected:
    void OnUpdate() override;

  private:
    Ref<Animator> animator;
};

/// A simple sway for any camera that follows the player's speed.
class PlayerCameraBob : public Component {
    COMPONENT(PlayerCameraBob, Component);

  public:
    Ref<PlayerMovement> playerController;
    float bobFrequency = 9;   ///< radians a second
    float bobSharpness = 10;  ///< share a second
    float bobAmount = 0.03f;  ///< metres

  protected:
    void OnStarted() override;
    void OnUpdate() override;

  private:
    Vec3 offset{0};
    float bobFactor = 0;
};

}  // namespace Gaitwork
