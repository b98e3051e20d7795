// The player as everybody else sees them: where they are, and what they may do now.
//
// The switches are plain flags: the last one to set them wins.
#pragma once

#include "core/SingletonSceneSpecific.h"

namespace engine {
class Camera;
}

class PlayerScript : public SingletonSceneSpecific<PlayerScript> {
    COMPONENT(PlayerScript, SingletonSceneSpecific);

  public:
    std::vector<Ref<Camera>> mainCameras;
    Ref<Object> dialogueCamera, dialogueVirtualCam;
    std::vector<Ref<Object>> toggleF1Objects;  ///< the HUD, which the F1 key hides
    Event<bool> OnF1Toggle;                    ///< true: the HUD shows again

    void SetPlayerCanMove(bool canMove) { canMove_ = canMove; }
    bool CanMove() const { return canMove_; }
    void SetLook(bool isLookEnabled) { canLook_ = isLookEnabled; }
    bool CanLook() const { return canLook_; }
    /// The player's own doing: picking up, using, hitting.
    void SetPlayerActions(bool playerActionsEnabled) { playerActionsDisabled = !playerActionsEnabled; }
    bool PlayerActionsDisabled() const { return playerActionsDisabled; }
    void SetPlayerActionsDisabled(bool disabled) { playerActionsDisabled = disabled; }
    void SetCursor(bool isCursorVisible);
    void SetPlayerScale(float scale);
    void SetMainCameras(bool isActive);
    /// Looks through the dialogue camera in place of the main ones.
    void SetDialogueCam(bool isActive);
    bool IsF1ObjActive() const;

    /// Rotation in degrees. fixStandingHeight: on the ground below the position.
    void TeleportPlayer(Vec3 pos, Vec3 rot, bool setRotation, bool fixStandingHeight);

  private:
    bool canMove_ = true, canLook_ = true;
    bool playerActionsDisabled = false;
};
