// Holds the camera at the player's eyes and lets it sway: with the steps, with a lean, in a turn.
#pragma once

#include "engine/World.h"

namespace engine {
class Animator;
class Camera;
}  // namespace engine
using namespace engine;

namespace Gaitwork {

class CameraBobAnims;
class CameraRootAnimations;
class Player;
class PlayerMovement;

/// On the main camera, whose parent is the rig of SmoothLook.
class CameraControl : public Component {
    COMPONENT(CameraControl, Component);

  public:
    Ref<Player> player;
    float camSmoothSpeed = 0.075f;   ///< seconds that the eyes lag behind the body
    Vec3 CameraAnglesAnim{0};        ///< degrees, moved by the camera's own clips: jump, land, climb
    bool smooth = true;              ///< off: at once where it should be

    void SetSmoothing(bool value) { smooth = value; }
    Ref<Camera> MainCamera() const { return mainCamera; }

  protected:
    void OnCreated() override;
    void OnStarted() override { smooth = true; }
    void OnLateUpdate() override;

  private:
    Vec3 EyePosition(const PlayerMovement& walker);
    Quat Sway(const PlayerMovement& walker);

    Ref<Camera> mainCamera;
    Ref<Animator> animator;
    float lerpSpeedAmt = 0;
    float returnSpeedAmt = 4;
    Vec3 tempLerpPos{0}, dampVel{0}, targetPos{0};
    float dampOrg = 0, dampVelocity = 0;
    bool placed = false;
};

}  // namespace Gaitwork
