#include "persistence/CloudLoginSystem.h"

#include "engine/ui/Text.h"
#include "game/MainMenuManager.h"
#include "persistence/OfflineDataManager.h"
#include "platform/CloudSave.h"
#include "ui/OpenClosePopUp.h"
#include "ui/UIUtilityManager.h"

DESCRIBE(CloudLoginSystem) {
    FIELDS(loginBtn, loggedInIndicator, loginSuccessPopup, accountChangesDetectedPopup, loginDataExistsConfirmPopup,
           cloudSaveTimestampText, localSaveTimestampText);
    OPERATIONS(OnClickLogin, OnClickChooseCloudData, OnClickChooseLocalData);
}

Routine CloudLoginSystem::WaitInitialize() {
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    UIUtilityManager::Instance()->StartLoaderScreen(-1);
    co_await Until([hub] { return hub->hasFinishedLoadSaveFile; });
    RefreshLoginBtn();
    UIUtilityManager::Instance()->DoneLoaderScreen();
    hub->HandleAccountChange();
}

void CloudLoginSystem::RefreshLoginBtn() {
    bool signedIn = OfflineDataManager::Instance()->isLoggedIn;
    if (loginBtn) loginBtn->SetActive(!signedIn && CloudSave::Get().IsAvailable());
    if (loggedInIndicator) loggedInIndicator->SetActive(signedIn);
}

void CloudLoginSystem::OnClickLogin() {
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
