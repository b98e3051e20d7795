/*
 * Ties the sign-in button, indicator and popups to OfflineDataManager, which holds the login state
 * and acts on the clicks. WaitInitialize has to run first, as it waits for the save before
 * anything is shown. Later answers of the cloud arrive in OnCloudAnswered, which sets isInCloud.
 * RefreshLoginBtn draws button and indicator from that field, the hub's isLoggedIn and whether a
 * cloud is available.
 */
#include "persistence/CloudLoginSystem.h"

#include "core/language/UITextLanguage.h"
#include "engine/ui/Text.h"
#include "game/MainMenuManager.h"
#include "persistence/OfflineDataManager.h"
#include "platform/CloudSave.h"
#include "ui/OpenClosePopUp.h"
#include "ui/UIUtilityManager.h"

DESCRIBE(CloudLoginSystem) {
    FIELDS(loginBtn, loggedInIndicator, loginSuccessPopup, loginSuccessText, accountChangesDetectedPopup,
           loginDataExistsConfirmPopup, cloudSaveTimestampText, localSaveTimestampText);
    OPERATIONS(OnClickLogin, TellWhichProgressCounts, OnClickChooseCloudData, OnClickChooseLocalData);
}

Routine CloudLoginSystem::WaitInitialize() {
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    UIUtilityManager::Instance()->StartLoaderScreen(-1);
    // The hub raises this flag even when it found no save, so a first start gets past here too.
    co_await Until([hub] { return hub->hasFinishedLoadSaveFile; });
    RefreshLoginBtn();
    UIUtilityManager::Instance()->DoneLoaderScreen();
    // Without a cloud there is no answer to wait for.
    if (!hub->isLoggedIn || !CloudSave::Get().IsAvailable()) hub->TellWhichProgressCounts();
    hub->HandleAccountChange();
}

void CloudLoginSystem::RefreshLoginBtn() {
    bool signedIn = OfflineDataManager::Instance()->isLoggedIn;
    if (loginBtn) loginBtn->SetActive(!signedIn && CloudSave::Get().IsAvailable());
    if (!loggedInIndicator) return;
    // isInCloud counts here as "there is an answer", not as its value: an answer of false still
    // shows the indicator, with the text "cloud-not-saved".
    loggedInIndicator->SetActive(signedIn && CloudSave::Get().IsAvailable() && isInCloud);
    if (!isInCloud) return;
    const char* text = *isInCloud ? "menu-signed-in" : "cloud-not-saved";
    loggedInIndicator->GetOrAdd<UITextLanguage>()->SetStringID(text);
}

void CloudLoginSystem::OnCloudAnswered(bool worked) {
    // A failed synchronisation counts as an answer too: it gives false, not absent, without asking
    // the hub.
    isInCloud = worked && OfflineDataManager::Instance()->IsAllInCloud();
    RefreshLoginBtn();
    // One window after the other.
    for (const Ref<OpenClosePopUp>& window : {loginSuccessPopup, accountChangesDetectedPopup}) {
        if (window && window->object()->IsActive()) return;
    }
    TellWhichProgressCounts();
}

void CloudLoginSystem::TellWhichProgressCounts() {
    OfflineDataManager::Instance()->TellWhichProgressCounts();
}

void CloudLoginSystem::OnClickLogin() {
    // Without a main menu the click does nothing.
    if (MainMenuManager::HasInstance()) OfflineDataManager::Instance()->TryLoginAndCheckData();
}

void CloudLoginSystem::OnClickChooseCloudData() {
    if (MainMenuManager::HasInstance()) OfflineDataManager::Instance()->ConfirmChooseCloudLogin();
}

void CloudLoginSystem::OnClickChooseLocalData() {
    if (MainMenuManager::HasInstance()) OfflineDataManager::Instance()->ConfirmChooseLocalLogin();
}

void CloudLoginSystem::ShowLoginSuccessPopup() {
    if (loginSuccessPopup) loginSuccessPopup->OpenMenu();
    // Set before the refresh, which keeps the indicator hidden while this is absent.
    isInCloud = OfflineDataManager::Instance()->IsAllInCloud();
    RefreshLoginBtn();
}

void CloudLoginSystem::ShowAccountChangesDetectedPopup() {
    if (accountChangesDetectedPopup) accountChangesDetectedPopup->OpenMenu();
    RefreshLoginBtn();
}

void CloudLoginSystem::ShowDataExistsConfirmPopup(const std::string& cloudSaveTimestamp,
                                                  const std::string& localSaveTimestamp) {
    cloudSaveTimestampText->text = cloudSaveTimestamp;
    localSaveTimestampText->text = localSaveTimestamp;
    loginDataExistsConfirmPopup->OpenMenu();
}
