#include "player/PlayerScript.h"

#include "engine/input/Input.h"
#include "engine/render/Camera.h"

DESCRIBE(PlayerScript) {
    FIELDS(mainCameras, dialogueCamera, dialogueVirtualCam, toggleF1Objects, OnF1Toggle);
    OPERATIONS(SetPlayerCanMove, SetLook, SetPlayerActions, SetCursor, SetMainCameras, SetDialogueCam);
}

void PlayerScript::OnCreated() {
    SingletonSceneSpecific::OnCreated();
}

void PlayerScript::OnStarted() {}

void PlayerScript::OnUpdate() {}

void PlayerScript::SetPlayerCanMove(bool canMove) {
    canMove_ = canMove;
}

void PlayerScript::SetLook(bool isLookEnabled) {
    canLook_ = isLookEnabled;
}

void PlayerScript::SetCursor(bool isCursorVisible) {
    Input::SetCursorLocked(!isCursorVisible);
    Input::SetCursorVisible(isCursorVisible);
}

void PlayerScript::SetPlayerScale(float scale) {
    object()->SetLocalScale(Vec3(scale));
}

void PlayerScript::SetMainCameras(bool isActive) {
    for (const Ref<Camera>& camera : mainCameras) camera->SetEnabled(isActive);
}

void PlayerScript::SetDialogueCam(bool isActive) {
    if (dialogueCamera) dialogueCamera->SetActive(isActive);
    if (dialogueVirtualCam) dialogueVirtualCam->SetActive(isActive);
    SetMainCameras(!isActive);
    if (!isActive && dialogueCamera && !mainCameras.empty()) {
        dialogueCamera->SetPosition(mainCameras[0]->object()->Position());
    }
}

bool PlayerScript::IsF1ObjActive() const {
    return toggleF1Objects.empty() || toggleF1Objects[0]->IsActive();
}

void PlayerScript::TeleportPlayer(Vec3 pos, Vec3 rot, bool setRotation, bool) {
    object()->SetPosition(pos);
    if (setRotation) object()->SetEulerAngles({0, rot.y, 0});
}
