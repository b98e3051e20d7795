// The screens and the HUD of a game: one full screen is open at a time.
#pragma once

#include "core/SingletonSceneSpecific.h"
#include "ui/IUIScreen.h"

class SettingsScript;

class GameUIScreensManager : public SingletonSceneSpecific<GameUIScreensManager> {
    COMPONENT(GameUIScreensManager, SingletonSceneSpecific);

  public:
    Ref<IUIScreen> pausePanel;
    Ref<SettingsScript> settingsScreen;
    Ref<IUIScreen> controlSetupMenu;  ///< where the player lays out the buttons of the screen
    Ref<Object> hudPanel;
    Ref<Object> topRightButtons;
    std::vector<Ref<Object>> onFootHUD;
    std::vector<Ref<Object>> onMotorHUD;
    Event<> OnPaused;
    Event<> OnUnpaused;

    void OpenScreen(const Ref<IUIScreen>& openedScreen, bool isPauseGame);
    /// What every screen's close button ends in.
    void CloseCurrOpenedScreen();
    void OpenCustomizeControlMenu();
    void OpenMotorHudPanel() { ShowMotorHud(true); }
    void CloseMotorHudPanel() { ShowMotorHud(false); }

  private:
    void ShowMotorHud(bool riding);
    Ref<IUIScreen> _currOpenScreen;
};
