#include "ui/GameUIScreensManager.h"

#include "core/GameInputManager.h"
#include "engine/Time.h"
#include "persistence/SettingsScript.h"

DESCRIBE(GameUIScreensManager) {
    FIELDS(pausePanel, settingsScreen, controlSetupMenu, hudPanel, topRightButtons, onFootHUD, onMotorHUD, OnPaused,
           OnUnpaused);
    OPERATIONS(CloseCurrOpenedScreen, OpenCustomizeControlMenu);
}

void GameUIScreensManager::OpenScreen(const Ref<IUIScreen>& openedScreen, bool isPauseGame) {
    GameInputManager::Instance()->SetIsInUIPanel(true);
    openedScreen->OpenMenu();
    if (isPauseGame) {
        Time::SetPauseFactor(0);
        OnPaused();
    }
    _currOpenScreen = openedScreen;
}

void GameUIScreensManager::CloseCurrOpenedScreen() {
    if (!_currOpenScreen) return;
    Ref<IUIScreen> closed = _currOpenScreen;
    closed->CloseMenu();
    // Opened from the pause panel: back to it, and the game stays paused.
    if (closed.As<SettingsScript>() && pausePanel) {
        _currOpenScreen = pausePanel;
        return;
    }
    _currOpenScreen = nullptr;
    Time::SetPauseFactor(1);
    OnUnpaused();
    GameInputManager::Instance()->SetIsInUIPanel(false);
}

void GameUIScreensManager::OpenCustomizeControlMenu() {
    if (controlSetupMenu) controlSetupMenu->OpenMenu();
}

void GameUIScreensManager::ShowMotorHud(bool riding) {
    for (const Ref<Object>& object : onFootHUD) {
        if (object) object->SetActive(!riding);
    }
    for (const Ref<Object>& object : onMotorHUD) {
        if (object) object->SetActive(riding);
    }
}
