#include "player/ScreenKeys.h"

#include "core/GameInputManager.h"
#include "core/scenes/SceneLoadManager.h"
#include "engine/input/Input.h"
#include "platform/Application.h"
#include "player/ScreenKeysHold.h"
#include "player/controller/InputManager.h"
#include "ui/GameUIScreensManager.h"
#include "ui/OpenClosePopUp.h"
#include "ui/UIUtilityManager.h"
#include "world/achievements/UIAchievementScript.h"

DESCRIBE(ScreenKeys) {}

/// A window that waits for an answer, or a scene on its way.
static bool IsSomethingInFront() {
    if (SceneLoadManager::HasInstance() && SceneLoadManager::Instance()->IsInLoading()) return true;
    if (!UIUtilityManager::HasInstance()) return false;
    Ref<UIUtilityManager> front = UIUtilityManager::Instance();
    auto shows = [](const Ref<OpenClosePopUp>& window) { return window && window->object()->IsActive(); };
    return front->IsLoaderShown() || shows(front->popUpWindow) || shows(front->popUpWindow2Btns) || shows(front->popUpTextBox);
}

/// On the tablet.
static void OpenAchievements(const Ref<GameUIScreensManager>& screens) {
    screens->OpenTablet(true);
    if (screens->IsScreenOpen()) screens->object()->GetInChildren<UIAchievementScript>(true)->OpenMenu();
}

void ScreenKeys::OnEnabled() {
    Application::Get().onBackground.Add(this, &ScreenKeys::TurnedAway);
}

void ScreenKeys::OnDisabled() {
    Application::Get().onBackground.RemoveAll(this);
}

void ScreenKeys::OnUpdate() {
    const bool away = std::exchange(hasTurnedAway, false);
    if (!GameUIScreensManager::HasInstance() || Input::IsTyping() || IsSomethingInFront()) return;
    Ref<GameUIScreensManager> screens = GameUIScreensManager::Instance();
    Ref<GameInputManager> modes = GameInputManager::Instance();
    Ref<Gaitwork::InputManager> keys = Gaitwork::InputManager::Instance();
    if (ScreenKeysHold::IsHeld() || screens->IsPCShortcutDisabled() || modes->IsInDialogueCutscene() || modes->IsInTimelineCutscene() ||
        modes->IsInClaimRewardPanel() || modes->IsInDead()) {
        return;
    }
    if (away && !modes->IsEscapeDisabled()) screens->OpenPauseScreen();
    struct Key {
        const Ref<InputAction>& action;
        std::function<void()> open;
    };
    const Key all[] = {
        {keys->menuInputAction, [&] { screens->OpenPauseScreen(); }},
        {keys->inventoryAction, [&] { screens->OpenInventoryScreen(); }},
        {keys->questJournalAction, [&] { screens->OpenQuestLogScreen(); }},
        {keys->mapAction, [&] { screens->OpenMapScreen(); }},
        {keys->tabletAction, [&] { screens->OpenTablet(false); }},
        {keys->toolWheelAction, [&] { screens->OpenToolsWheelScreen(); }},
        {keys->tutorialCollectionAction, [&] { screens->OpenTutorialCollectionScreen(); }},
        {keys->achievementAction, [&] { OpenAchievements(screens); }},
    };
    for (const Key& key : all) {
        if (!key.action || !key.action->WasPressed()) continue;
        if (key.action == keys->menuInputAction && modes->IsEscapeDisabled()) continue;
        screens->IsScreenOpen() ? screens->CloseCurrOpenedScreen() : key.open();
        return;
    }
}
