/*
 * Keeps the modes of a scene, and for most of them a PlayerHold that names what the player loses
 * meanwhile. Switching a mode on assigns a new hold, and switching it off assigns an empty one,
 * which gives up the old. As each mode has a hold of its own, ending one does not end what another
 * still holds.
 */
#include "game/GameInputManager.h"

#include "engine/ui/Canvas.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerScript.h"
#include "ui/GameUIScreensManager.h"
#include "ui/PopupTextManager.h"

DESCRIBE(GameInputManager) {
    FIELDS(OnStartTimelineCutscene, OnStartDialogueCutscene, OnPlayerNaikMotor);
    OPERATIONS(SetIsInTimelineCutscene, SetIsInDialogueCutscene, SetIsInUIPanel, SetIsEscapeDisabled,
               SetIsInClaimRewardPanel, SetIsHUDDisabled, SetIsTopRightBtnsDisabled, SetIsInMotor);
}

/// Notices, and the marks that float over people and places.
void GameInputManager::ClearPicture() {
    // Both cutscenes count, so the end of one doesn't bring the notices back while the other still
    // runs.
    const bool isClear = isInDialogueCutscene || isInTimelineCutscene;
    PopupTextManager::Instance()->SetActivePopUp(!isClear);
    Canvas::showsFacing = !isClear;
}

void GameInputManager::SetIsInTimelineCutscene(bool v) {
    isInTimelineCutscene = v;
    timeline = v ? PlayerHold(this, kWalk | kLook | kAct | kHud | kDuty) : PlayerHold();
    ClearPicture();
    // Raised last, so that listeners find the flag and the hold already set.
    if (v) OnStartTimelineCutscene();
}

void GameInputManager::SetIsInDialogueCutscene(bool v) {
    isInDialogueCutscene = v;
    dialogue = v ? PlayerHold(this, kWalk | kLook | kAct | kHands | kHud | kPointer | kDuty) : PlayerHold();
    ClearPicture();
    if (v) OnStartDialogueCutscene();
}

/// The notices live on when the scene ends in the middle of a talk.
void GameInputManager::OnDestroyed() {
    // This is static and outlives the scene; left false, it would hide the marks in the next one.
    Canvas::showsFacing = true;
    bool wereHidden = isInDialogueCutscene || isInTimelineCutscene;
    if (wereHidden && PopupTextManager::HasInstance()) PopupTextManager::Instance()->SetActivePopUp(true);
}

bool GameInputManager::IsInDead() const {
    // Without a player, or without a health system, nobody is dead.
    Ref<PlayerHealthSystem> health = PlayerScript::HasInstance() ? PlayerScript::Instance()->playerHealth : nullptr;
    return health && health->IsDown();
}

bool GameInputManager::IsInUIPanel() const {
    return panel || (GameUIScreensManager::HasInstance() && GameUIScreensManager::Instance()->IsInPanel());
}

void GameInputManager::SetIsInUIPanel(bool v) {
    panel = v ? PlayerHold(this, kWalk | kLook | kAct | kHud | kPointer) : PlayerHold();
}

void GameInputManager::SetIsInClaimRewardPanel(bool v) {
    isInClaimRewardPanel = v;
    reward = v ? PlayerHold(this, kWalk | kLook | kAct | kHud | kTime | kPointer) : PlayerHold();
}

// Switching this off need not bring the HUD back: IsHUDDisabled stays true while another mode,
// such as an open panel, holds kHud.
void GameInputManager::SetIsHUDDisabled(bool v) { hud = v ? PlayerHold(this, kHud) : PlayerHold(); }

void GameInputManager::SetIsTopRightBtnsDisabled(bool v) {
    isTopRightBtnsDisabled = v;
    if (Ref<Object> buttons = GameUIScreensManager::Instance()->topRightButtons) buttons->SetActive(!v);
}

void GameInputManager::SetIsInMotor(bool v) {
    isInMotor = v;
    // Riding doesn't take kHud, since it opens a HUD panel of its own.
    motor = v ? PlayerHold(this, kWalk | kLook | kAct | kEyes) : PlayerHold();
    if (GameUIScreensManager::HasInstance()) {
        if (v) {
            GameUIScreensManager::Instance()->OpenMotorHudPanel();
        } else {
            GameUIScreensManager::Instance()->CloseMotorHudPanel();
        }
    }
    if (v) OnPlayerNaikMotor();
}
