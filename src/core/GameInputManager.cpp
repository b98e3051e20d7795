/*
 * Holds flags for what currently occupies the player and applies each change at once to movement,
 * cursor, HUD and popups. Several setters steer the same HUD and the same movement, and the last
 * call made decides how they stand. The start events are raised only when a flag is switched on.
 */
#include "core/GameInputManager.h"

#include "player/PlayerScript.h"
#include "ui/GameUIScreensManager.h"
#include "ui/PopupTextManager.h"

DESCRIBE(GameInputManager) {
    FIELDS(OnStartTimelineCutscene, OnStartDialogueCutscene, OnPlayerNaikMotor);
    OPERATIONS(SetIsInTimelineCutscene, SetIsInDialogueCutscene, SetIsInDead, SetIsInUIPanel, SetIsEscapeDisabled,
               SetIsInClaimRewardPanel, SetIsHUDDisabled, SetIsTopRightBtnsDisabled, SetIsInMotor);
}

static void LetPlayerWalk(bool free) {
    Ref<PlayerScript> player = PlayerScript::Instance();
    player->SetLook(free);
    player->SetPlayerCanMove(free);
}

void GameInputManager::SetIsInTimelineCutscene(bool v) {
    isInTimelineCutscene = v;
    SetIsHUDDisabled(v);
    PopupTextManager::Instance()->SetActivePopUp(!v);
    if (v) OnStartTimelineCutscene();
}

void GameInputManager::SetIsInDialogueCutscene(bool v) {
    isInDialogueCutscene = v;
    PlayerScript::Instance()->SetCursor(v);
    LetPlayerWalk(!v);
    SetIsHUDDisabled(v);
    PopupTextManager::Instance()->SetActivePopUp(!v);
    // Raised last, so that listeners find the cursor, the movement and the HUD already switched.
    if (v) OnStartDialogueCutscene();
}

void GameInputManager::OnDestroyed() {
    // Going away in the middle of a dialogue would leave the player locked, so the dialogue is
    // ended here. The setter uses all three singletons, and any of them may be gone already when a
    // scene is torn down.
    if (isInDialogueCutscene && PlayerScript::HasInstance() && PopupTextManager::HasInstance() &&
        GameUIScreensManager::HasInstance()) {
        SetIsInDialogueCutscene(false);
    }
}

void GameInputManager::SetIsInUIPanel(bool v) {
    isInUIPanel = v;
    PlayerScript::Instance()->SetCursor(v);
    // While he rides, the walking lock belongs to SetIsInMotor; without this test, closing a panel
    // would let him walk while still on the motor.
    if (!isInMotor) LetPlayerWalk(!v);
    SetIsHUDDisabled(v);
}

void GameInputManager::SetIsHUDDisabled(bool v) {
    isHUDDisabled = v;
    // The flag is stored even when there is no panel to switch.
    if (Ref<Object> panel = GameUIScreensManager::Instance()->hudPanel) panel->SetActive(!v);
}

void GameInputManager::SetIsTopRightBtnsDisabled(bool v) {
    isTopRightBtnsDisabled = v;
    if (Ref<Object> buttons = GameUIScreensManager::Instance()->topRightButtons) buttons->SetActive(!v);
}

void GameInputManager::SetIsInMotor(bool v) {
    isInMotor = v;
    LetPlayerWalk(!v);
    PlayerScript::Instance()->SetPlayerActions(!v);
    PlayerScript::Instance()->SetDialogueCam(v);
    if (GameUIScreensManager::HasInstance()) {
        if (v) {
            GameUIScreensManager::Instance()->OpenMotorHudPanel();
        } else {
            GameUIScreensManager::Instance()->CloseMotorHudPanel();
        }
    }
    if (v) OnPlayerNaikMotor();
}
