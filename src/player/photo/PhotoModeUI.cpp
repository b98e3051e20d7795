/*
 * Opens and closes the screen together with PhotoModeScript and turns clicks or keys into its
 * calls. A capture hides the buttons, plays the flash and only then takes the photo; the script
 * shows the buttons again through SetUIElements. Hidden buttons also block the keys, so no second
 * capture can be started by key meanwhile.
 */
#include "player/photo/PhotoModeUI.h"

#include "core/animation/AnimationOpenClose.h"
#include "core/sound/AudioManager.h"
#include "engine/ui/Image.h"
#include "player/controller/InputManager.h"
#include "player/photo/PhotoModeScript.h"
#include "ui/GameUIScreensManager.h"

DESCRIBE(PhotoModeUI) {
    FIELDS(anims, uiElements, photoModeScript, flashImg, flashAnim, activeBtnColor, crouchBtnIcon);
    OPERATIONS(OpenMenu, CloseMenu, CloseUI, OnClickCapture, OnClickCrouchBtn);
}

void PhotoModeUI::OpenMenu() {
    object()->SetActive(true);
    SetUIElements(true);
    photoModeScript->StartPhotoMode();
    for (const Ref<AnimationOpenClose>& anim : anims) anim->ButtonAnimationOpen();
}

void PhotoModeUI::CloseMenu() {
    uiElements->SetActive(false);
    photoModeScript->EndPhotoMode();
    auto closed = [self = Ref<PhotoModeUI>(this)] {
        self->object()->SetActive(false);
        GameUIScreensManager::Instance()->OpenTablet(false);
    };
    // Without animations nothing would call closed later, and the screen would stay active.
    if (anims.empty()) return closed();
    for (const Ref<AnimationOpenClose>& anim : anims) {
        // Only the first animation carries the callback, so the tablet is opened once however many
        // there are.
        anim->AnimationClose({}, {}, anim == anims.front() ? std::function<void()>(closed) : nullptr);
    }
}

void PhotoModeUI::CloseUI() {
    GameUIScreensManager::Instance()->CloseCurrOpenedScreen();
}

void PhotoModeUI::SetUIElements(bool isActive) {
    uiElements->SetActive(isActive);
    // Clears a flash image that an interrupted flash may have left on.
    if (isActive && flashImg) flashImg->object()->SetActive(false);
}

void PhotoModeUI::OnClickCapture() {
    uiElements->SetActive(false);
    AudioManager::Instance()->PlaySFX("Camera Snapshot");
    PlayFlashAnim([script = photoModeScript] { script->Capture(); });
}

void PhotoModeUI::PlayFlashAnim(std::function<void()> onComplete) {
    flashImg->object()->SetActive(true);
    // The steps are chained: fade in, fade out, hide the image, then onComplete. Each callback
    // holds a reference to this screen for the next step.
    flashAnim->AnimationOpen({}, {}, [self = Ref<PhotoModeUI>(this), onComplete] {
        self->flashAnim->AnimationClose({}, {}, [self, onComplete] {
            self->flashImg->object()->SetActive(false);
            onComplete();
        });
    });
}

/// With mouse and keyboard the pointer turns the view: keys stand for the buttons.
void PhotoModeUI::OnUpdate() {
    // With a free cursor the buttons themselves are clicked, and the fire key would count the same
    // click twice.
    if (!uiElements->IsActive() || !Input::IsCursorLocked()) return;
    Ref<Gaitwork::InputManager> keys = Gaitwork::InputManager::Instance();
    if (keys->fireInputAction && keys->fireInputAction->WasPressed()) OnClickCapture();
    if (keys->crouchInputAction && keys->crouchInputAction->WasPressed()) OnClickCrouchBtn();
}

void PhotoModeUI::OnClickCrouchBtn() {
    photoModeScript->ToggleCrouch();
}

void PhotoModeUI::SetCrouched(bool crouched) {
    // A default Paint stands for the icon's normal look.
    if (crouchBtnIcon) crouchBtnIcon->color = crouched ? activeBtnColor : Paint();
}
