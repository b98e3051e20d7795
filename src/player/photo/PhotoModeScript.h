// A camera that leaves the player, on a leash, to take a photo. The game stands still meanwhile.
#pragma once

#include "engine/World.h"
#include "engine/physics/Layers.h"
#include "player/PlayerHold.h"

namespace engine {
class Camera;
struct Picture;
}  // namespace engine
namespace Gaitwork {
class InputManager;
}
class PhotoModeUI;
using namespace engine;

class PhotoModeScript : public Component {
    COMPONENT(PhotoModeScript, Component);

  public:
    Ref<PhotoModeUI> uiScript;
    LayerMask cameraMovementRaycastLayerMask{layer::kDefault};  ///< walls and floors
    float cameraHeightFromFloor = 1.75f, cameraHeightWhenCrouched = 1.2f;  ///< metres
    float playerCollisionRadius = 1;
    float cameraMoveSpeed = 0.25f;         ///< metres for each step of 0.033 s
    float maxCamDistanceFromPlayer = 10;
    Ref<Camera> photoModeCamera;           ///< the player's when unset
    Ref<Object> cameraParent;              ///< holds its place and yaw

    void StartPhotoMode();
    void EndPhotoMode();
    void ToggleCrouch();
    /// Photographs what the camera sees into the player's gallery.
    void Capture();
    /// Newer phones ask for no permission.
    static bool IsGalleryPermissionNotNeeded();

  private:
    void StartMovement();
    void StopMovement() { movementRoutine.Stop(); }
    Routine MovementRoutine();
    void Step(float steps);
    bool IsBlocked(Vec3 direction) const;
    void SaveImageToGallery(std::shared_ptr<Picture> image);
    static void DoSaveImageToGallery(const Picture& image);

    bool isCrouched = false;
    Ref<Gaitwork::InputManager> inputManager;
    RoutineHandle movementRoutine;
    PlayerHold picture;
};
