// The first scene: play, settings, language, exit, and the reset of all progress.
#pragma once

#include "core/MusicHold.h"
#include "core/SceneInstance.h"
#include "engine/audio/Sounds.h"

namespace engine {
class Dropdown;
class TextField;
}  // namespace engine
class OpenClosePopUp;
class SettingsScript;

class MainMenuManager : public SceneInstance<MainMenuManager> {
    COMPONENT(MainMenuManager, SceneInstance);

  public:
    /// A preference: 1 once the player has confirmed who they are; absent or -1: the language is asked for.
    static constexpr const char* kHasSetLanguage = "HasSetLanguageFirstTime";

    Ref<Object> mainMenuCanvas;
    Ref<SettingsScript> settingsMenu;
    Ref<OpenClosePopUp> popUpExit;
    Ref<OpenClosePopUp> popUpResetAccount;
    Ref<Object> resetButton;  ///< there once there is something to reset
    Ref<TextField> resetAccConfirmationInput;
    Ref<Object> resetAccWrongKeywordNotice;
    std::string resetAccWrongKeyword;  ///< the word that must be typed to reset
    Ref<OpenClosePopUp> popUpSelectLanguage;
    Ref<Dropdown> languageDropdown;
    SoundName bgmAudioID;

    // Of the buttons.
    void OnButtonPlay();
    void OpenSettings();
    void OpenExitPopUp();
    void CloseExitPopUp();
    void ExitGame();
    void OpenResetAccountPopUp();
    void CloseResetAccountPopUp();
    void ConfirmLanguage();
    /// Until this was pressed once, the language is asked for at every start.
    void ConfirmWardrobe();
    void ResetSaveFile();

  protected:
    void OnStarted() override;

  private:
    Routine WaitForFinishLoading();
    void Init();
    MusicHold music;
};
