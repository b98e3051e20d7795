/*
 * Runs the main menu. OnStarted begins the music, the cloud login and a wait for the save, and
 * Init fills the language list and decides whether to greet a newcomer once the save is read. The
 * preference kHasSetLanguage ties the rest together: ConfirmWardrobe sets it, ResetSaveFile takes
 * it back, and Init reads it to choose between the language question and the reset button.
 */
#include "game/MainMenuManager.h"

#include "core/language/LanguageLibraryManager.h"
#include "core/scenes/SceneLoadManager.h"
#include "engine/Preferences.h"
#include "engine/Tween.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/TextField.h"
#include "game/AppUpdateChecker.h"
#include "game/LowMemoryHandler.h"
#include "persistence/CloudLoginSystem.h"
#include "persistence/OfflineDataManager.h"
#include "persistence/SettingsScript.h"
#include "platform/Analytics.h"
#include "platform/Application.h"
#include "ui/OpenClosePopUp.h"
#include "ui/UIUtilityManager.h"

DESCRIBE(MainMenuManager) {
    FIELDS(mainMenuCanvas, settingsMenu, popUpExit, popUpResetAccount, resetButton,
           resetAccConfirmationInput, resetAccWrongKeywordNotice, resetAccWrongKeyword, popUpSelectLanguage, languageDropdown, bgmAudioID);
    OPERATIONS(OnButtonPlay, OpenSettings, OpenExitPopUp, CloseExitPopUp, ExitGame, OpenResetAccountPopUp,
               CloseResetAccountPopUp, ConfirmLanguage, ConfirmWardrobe, ResetSaveFile);
}

void MainMenuManager::OnStarted() {
    constexpr float kCanvasAfter = 0.5f;  // seconds
    LowMemoryHandler::Init();
    StartRoutine(WaitForFinishLoading());
    StartRoutine(CloudLoginSystem::Instance()->WaitInitialize());
    music = MusicHold(this, MusicRank::Area, bgmAudioID, true);
    mainMenuCanvas->SetActive(false);
    Tween::Later(Ref<Object>(object()), kCanvasAfter, [this] {
        // Shown only now, so that its texts are in the language of the save.
        mainMenuCanvas->SetActive(true);
        settingsMenu->LoadSetting();
    });
    Analytics::Get().Initialise();
}

Routine MainMenuManager::WaitForFinishLoading() {
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    // The language texts and the newcomer's question wait for this, however long the save takes.
    co_await Until([hub] { return hub->hasFinishedLoadSaveFile; });
    Init();
}

void MainMenuManager::Init() {
    std::vector<std::string> languages;
    // The options follow the order of the enum's members. ConfirmLanguage casts the chosen index
    // straight to Language, so the values must run from 0 without gaps in this order.
    for (const auto& [name, value] : EnumOf<Language>().members) {
        std::string key = "language_" + name;
        // The text keys are lower case: a member named Abc is looked up as language_abc.
        for (char& letter : key) letter = char(std::tolower(letter));
        languages.push_back(LanguageLibraryManager::GetText(key));
    }
    languageDropdown->SetOptions(languages);
    // A missing preference and the -1 written by a reset both make a newcomer.
    const bool isNewcomer = Preferences::GetInt(kHasSetLanguage, -1) == -1;
    resetButton->SetActive(!isNewcomer);
    if (isNewcomer) {
        popUpSelectLanguage->OpenMenu();
    } else {
        popUpSelectLanguage->object()->SetActive(false);
    }
    StartRoutine(AppUpdateChecker::CekSetelahJeda());
}

void MainMenuManager::OnButtonPlay() { SceneLoadManager::Instance()->MainMenuPlayBtn(); }
void MainMenuManager::OpenSettings() { settingsMenu->OpenMenu(); }
void MainMenuManager::OpenExitPopUp() { popUpExit->OpenMenu(); }
void MainMenuManager::CloseExitPopUp() { popUpExit->CloseMenu(); }
void MainMenuManager::ExitGame() { Application::Get().Quit(); }

void MainMenuManager::OpenResetAccountPopUp() {
    // What was typed last time must not stand ready as the confirmation.
    resetAccConfirmationInput->SetText("");
    resetAccWrongKeywordNotice->SetActive(false);
    popUpResetAccount->OpenMenu();
}

void MainMenuManager::CloseResetAccountPopUp() { popUpResetAccount->CloseMenu(); }

void MainMenuManager::ConfirmLanguage() {
    // Set before the message below is shown, since that appears in the chosen language.
    OfflineDataManager::Instance()->SetLanguageUsed(Language(languageDropdown->value));
    popUpSelectLanguage->CloseMenu();
    OfflineDataManager::Instance()->TellOfUnreadableSave();  // in words that are understood now
}

void MainMenuManager::ConfirmWardrobe() {
    OfflineDataManager::Instance()->SaveAllData();
    // Written here and not in ConfirmLanguage: whoever quits between the two steps is asked for
    // the language again.
    Preferences::SetInt(kHasSetLanguage, 1);
}

void MainMenuManager::ResetSaveFile() {
    constexpr float kLoaderShown = 2;  // seconds
    // The word must match exactly, capitals and spaces included; otherwise nothing is reset.
    if (resetAccConfirmationInput->text != resetAccWrongKeyword) {
        resetAccWrongKeywordNotice->SetActive(true);
        return;
    }
    UIUtilityManager::Instance()->StartLoaderScreen(kLoaderShown, "", [self = Ref<MainMenuManager>(this)] {
        // The data is reset before it is saved, so that the save on disk is overwritten with the
        // fresh state.
        OfflineDataManager::Instance()->ResetAllData(true, false);
        self->settingsMenu->ResetData();
        OfflineDataManager::Instance()->SaveAllData(true);
        self->popUpResetAccount->CloseMenu();
        self->popUpSelectLanguage->OpenMenu();
        // Brings the menu back to what Init shows a newcomer, now and at the next start.
        Preferences::SetInt(kHasSetLanguage, -1);
        self->resetButton->SetActive(false);
    });
}
