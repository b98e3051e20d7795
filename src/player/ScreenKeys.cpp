/*
 * Decides each frame whether a key may open, swap or close a game screen. Loading, typing and
 * windows waiting for an answer stop it first, then holds, disabled shortcuts, cutscenes, the
 * reward panel and death. What gets past them is tried in order: the pause screen when the
 * application is away, the menu and back keys, then the table of screen keys. The hold on time is
 * settled before all these checks, so none of them can keep it from being taken or let go.
 */
#include "player/ScreenKeys.h"

#include "core/scenes/SceneLoadManager.h"
#include "engine/input/Input.h"
#include "engine/ui/Ui.h"
#include "game/GameInputManager.h"
#include "items/inventory/InventoryUIScript.h"
#include "platform/Application.h"
#include "player/ScreenKeysHold.h"
#include "player/controller/InputManager.h"
#include "ui/GameUIScreensManager.h"
#include "ui/OpenClosePopUp.h"
#include "ui/UIUtilityManager.h"
#include "ui/tutorial/TutorialPopupCollectionScreen.h"
#include "world/achievements/UIAchievementScript.h"

DESCRIBE(ScreenKeys) {}

static bool IsLoading() {
    return SceneLoadManager::IsInLoading() || (UIUtilityManager::HasInstance() && UIUtilityManager::Instance()->IsLoaderShown());
}

/// A window that waits for an answer.
static bool IsSomethingInFront() {
    if (!UIUtilityManager::HasInstance()) return false;
    Ref<UIUtilityManager> front = UIUtilityManager::Instance();
    auto shows = [](const Ref<OpenClosePopUp>& window) { return window && window->object()->IsActive(); };
    return shows(front->popUpWindow) || shows(front->popUpWindow2Btns) || shows(front->popUpTextBox);
}

void ScreenKeys::OnUpdate() {
    const bool isLoading = IsLoading(), isAway = Application::Get().IsAway() && !isLoading;
    // Touched only when the state changes, so one hold lasts for the whole absence. Loading counts
    // as not away, which lets time go on while a scene loads.
    if (isAway != bool(away)) away = isAway ? PlayerHold(this, kTime) : PlayerHold();
    if (!GameUIScreensManager::HasInstance() || isLoading || Input::IsTyping() || IsSomethingInFront()) return;
    Ref<GameUIScreensManager> screens = GameUIScreensManager::Instance();
    Ref<GameInputManager> modes = GameInputManager::Instance();
    Ref<Gaitwork::InputManager> keys = Gaitwork::InputManager::Instance();
    if (ScreenKeysHold::IsHeld() || screens->IsPCShortcutDisabled() || modes->IsInDialogueCutscene() || modes->IsInTimelineCutscene() ||
        modes->IsInClaimRewardPanel() || modes->IsInDead()) {
        return;
    }
    if (isAway && !modes->IsEscapeDisabled()) screens->OpenPauseScreen();
    auto wasPressed = [](const Ref<InputAction>& action) { return action && action->WasPressed(); };
    const bool goesBack =
        screens->IsScreenOpen() && !Input::IsCursorLocked() && wasPressed(keys->cancelAction);
    if (wasPressed(keys->menuInputAction) || goesBack) {
        if (goesBack) Input::Consume("Cancel");  // the same button crouches
        // If Ui::Cancel() returns true, the press is used up there and the screen behind stays
        // open.
        if (modes->IsEscapeDisabled() || Ui::Cancel()) return;
        return screens->IsScreenOpen() ? screens->CloseCurrOpenedScreen() : screens->OpenPauseScreen();
    }
    struct Key {
        const Ref<InputAction>& action;
        Ref<IUIScreen> screen;
        std::function<void()> open;
    };
    auto openOnTablet = [&](auto program) {
        screens->OpenTablet(true);
        // The program opens only if a screen is really open after the call to OpenTablet.
        if (screens->IsScreenOpen()) program->OpenMenu();
    };
    if (!achievements) achievements = screens->object()->GetInChildren<UIAchievementScript>(true);
    if (!tutorials) tutorials = screens->object()->GetInChildren<TutorialPopupCollectionScreen>(true);
    // The order is the priority: if two of these keys are pressed in the same frame, the upper one
    // acts and the loop ends.
    const Key all[] = {
        {keys->inventoryAction, screens->inventoryScreen, [&] { screens->OpenInventoryScreen(); }},
        {keys->questJournalAction, screens->questLogScreen, [&] { screens->OpenQuestLogScreen(); }},
        {keys->mapAction, screens->mapScreen, [&] { screens->OpenMapScreen(); }},
        {keys->tabletAction, screens->tabletScreen, [&] { screens->OpenTablet(false); }},
        {keys->toolWheelAction, screens->toolsWheelScreen, [&] { screens->OpenToolsWheelScreen(); }},
        {keys->tutorialCollectionAction, tutorials, [&] { openOnTablet(tutorials); }},
        {keys->achievementAction, achievements, [&] { openOnTablet(achievements); }},
    };
    for (const Key& key : all) {
        if (!key.action || !key.action->WasPressed()) continue;
        if (!screens->IsScreenOpen()) return key.open();
        if (modes->IsEscapeDisabled()) return;
        Ref<Component> shown = key.screen.As<Component>();
        // Asked before CloseAllScreens, after which the screen would no longer be active. With the
        // map open, the map key just closes it, while the inventory key closes the map and opens
        // the inventory.
        const bool isThisOne = shown && shown->object()->IsActive();
        screens->CloseAllScreens();
        if (!isThisOne) key.open();
        return;
    }
}
