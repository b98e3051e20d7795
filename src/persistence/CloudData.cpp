// The cloud slot: signing in, whose progress wins, and what happens when the account changes.
#include <algorithm>
#include <cmath>
#include <ctime>

#include "core/GameManager.h"
#include "engine/Log.h"
#include "engine/Preferences.h"
#include "game/MainMenuManager.h"
#include "persistence/CloudLoginSystem.h"
#include "persistence/LocalSaveFile.h"
#include "persistence/OfflineDataManager.h"
#include "persistence/SettingsScript.h"
#include "platform/Application.h"
#include "platform/CloudSave.h"
#include "ui/UIUtilityManager.h"

std::optional<PlayerData_Storage_Raw> OfflineDataManager::GetCloudData(const std::string& key) const {
    std::string text = CloudSave::Get().GetText(key);
    if (text.empty()) return {};
    std::optional<PlayerData_Storage_Raw> data;
    ParseText(text, "the cloud save", false, [&](const Reader& in) {
        if (in.IsObject()) Codec<PlayerData_Storage_Raw>::Read(data.emplace(), in);
    });
    return data;
}

/// Of the cloud's text that this device wrote or took last: what has another one comes from elsewhere.
static constexpr const char* kKnownStamp = "CloudTimeStamp";

static long ClaimedQuests(const PlayerData_Storage& data) {
    return std::ranges::count_if(data.questDataList, &Quest_Data::isClaimed);
}

/// "31/12/2025 18:05:09 PM"; 0 for anything else.
static std::time_t TimeOf(const std::string& timeStamp) {
    std::tm at{};
    if (!strptime(timeStamp.c_str(), "%d/%m/%Y %H:%M:%S", &at)) return 0;
    at.tm_isdst = -1;
    return std::mktime(&at);
}

/// XP comes to an end, and quests too: of two who have everything, the later one counts.
bool OfflineDataManager::HasCloudMore(const std::optional<PlayerData_Storage_Raw>& cloudData) const {
    if (!cloudData) return false;
    if (cloudData->totalLevelXP != totalLevelXP) return cloudData->totalLevelXP > totalLevelXP;
    long there = ClaimedQuests(*cloudData), here = ClaimedQuests(*this);
    return there != here ? there > here : TimeOf(cloudData->timeStamp) > savedAt;
}

void OfflineDataManager::SaveToCloud() {
    if (!isLoggedIn || !changedUser.empty()) return;
    std::optional<PlayerData_Storage_Raw> before = GetCloudData(cloudDataKey);
    if (!std::exchange(startsOver, false) && HasCloudMore(before)) {
        log::Warning("Another device has got further: the cloud keeps its progress, and the main menu takes it");
        return;
    }
    PlayerData_Storage_Raw copy(*this);
    copy.npcComplexity = 0;  // fits the device, not the player
    if (before && before->timeStamp != Preferences::GetString(kKnownStamp)) {
        CloudSave::Get().SetText(replacedDataKey, CloudSave::Get().GetText(cloudDataKey));
    }
    CloudSave::Get().SetText(cloudDataKey, ToText(copy));
    Preferences::SetString(kKnownStamp, copy.timeStamp);
    CloudSave::Get().Synchronise();
    if (GameManager::HasInstance()) UIUtilityManager::Instance()->StartCloudSaveFeedback();
}

void OfflineDataManager::LoadFromCloudCallback(const PlayerData_Storage_Raw& cloudData) {
    if (!MainMenuManager::HasInstance()) return;
    LocalSaveFile::KeepReplaced();
    Preferences::SetString(kKnownStamp, cloudData.timeStamp);
    PlayerData_Storage loaded = cloudData;
    loaded.npcComplexity = npcComplexity;
    loaded.isLanoraOpen = isLanoraOpen;
    loaded.randomizedRedeemCodesList = randomizedRedeemCodesList;
    static_cast<PlayerData_Storage&>(*this) = std::move(loaded);
    onProgressReplaced();
    // Its settings hold from now on, as if they had been chosen here.
    SetBGMVol(bgmVol);
    SetSFXVol(sfxVol);
    SetLanguageUsed(languageUsed);
    if (Ref<SettingsScript> settings = MainMenuManager::Instance()->settingsMenu) settings->LoadSetting();
    hasFinishedLoadSaveFile = true;
    UIUtilityManager::Instance()->DoneLoaderScreen();
    SaveAllData(false, false, false);
}

// --- signing in from the main menu

void OfflineDataManager::TryLoginAndCheckData() {
    constexpr float kLongestWait = 10;  // seconds
    if (!CloudLoginSystem::HasInstance() || isLoggedIn || !CloudSave::Get().IsAvailable()) return;
    LoggingInState& state = CloudLoginSystem::Instance()->logInState;
    if (state != LoggingInState::NotLoggingIn) return;
    state = LoggingInState::TryLoggingIn;
    UIUtilityManager::Instance()->StartLoaderScreen(kLongestWait);
    CloudSave::Get().Synchronise();
}

void OfflineDataManager::OnSynchronizeComplete(bool worked) {
    if (!isLoggedIn) {
        if (CloudLoginSystem::HasInstance()) FinishSignIn(worked);
        return;
    }
    log::Info("REGULAR SYNC, HARUSNYA GAK PERLU APA APA");
    if (MainMenuManager::HasInstance()) {
        UIUtilityManager::Instance()->DoneLoaderScreen();
        if (!worked) return;
        if (!changedUser.empty()) return FinishAccountChange();
        // Another device played on: as at a sign-in, who got further wins.
        std::optional<PlayerData_Storage_Raw> cloudData = GetCloudData(cloudDataKey);
        if (!HasCloudMore(cloudData)) return;
        cloudData->isLoggedIn = true;
        cloudData->loggedInUserId = loggedInUserId;
        LoadFromCloudCallback(*cloudData);
    } else if (worked && GameManager::HasInstance()) {
        UIUtilityManager::Instance()->CloudSaveComplete();
    }
}

void OfflineDataManager::FinishSignIn(bool worked) {
    Ref<CloudLoginSystem> login = CloudLoginSystem::Instance();
    if (login->logInState != LoggingInState::TryLoggingIn) return;
    if (!worked) {
        login->logInState = LoggingInState::NotLoggingIn;
        UIUtilityManager::Instance()->DoneLoaderScreen();
        return;
    }
    tempCloudData = GetCloudData(cloudDataKey);
    login->logInState = LoggingInState::WaitingUserConfirmation;
    // Who got further wins.
    if (HasCloudMore(tempCloudData)) {
        ConfirmChooseCloudLogin();
    } else {
        ConfirmChooseLocalLogin();
    }
}

/// The progress belongs to the account signed in now.
void OfflineDataManager::SignedIn() {
    isLoggedIn = true;
    if (!cloudUser.empty()) loggedInUserId = cloudUser;
    changedUser.clear();
    startsOver = false;
    tempCloudData.reset();
}

void OfflineDataManager::ConfirmChooseCloudLogin() {
    if (!CloudLoginSystem::HasInstance() || !tempCloudData) return;
    Ref<CloudLoginSystem> login = CloudLoginSystem::Instance();
    if (login->logInState != LoggingInState::WaitingUserConfirmation) return;
    login->logInState = LoggingInState::NotLoggingIn;
    PlayerData_Storage_Raw cloudData = std::move(*tempCloudData);
    SignedIn();
    cloudData.isLoggedIn = true;
    cloudData.loggedInUserId = loggedInUserId;
    LoadFromCloudCallback(cloudData);
    login->ShowLoginSuccessPopup();
}

void OfflineDataManager::ConfirmChooseLocalLogin() {
    if (!CloudLoginSystem::HasInstance()) return;
    Ref<CloudLoginSystem> login = CloudLoginSystem::Instance();
    if (login->logInState != LoggingInState::WaitingUserConfirmation) return;
    login->logInState = LoggingInState::NotLoggingIn;
    SignedIn();
    SaveAllData(true, true, false);
    UIUtilityManager::Instance()->DoneLoaderScreen();
    login->ShowLoginSuccessPopup();
}

// --- another account

void OfflineDataManager::OnUserChange(std::string userID, std::string error) {
    if (userID.empty() || !error.empty()) {
        log::Warning("OnUserChange gagal: {}", error);
        return;
    }
    log::Info("LOGIN USER : {}", userID);
    log::Info("LOCAL DATA USER : {}", loggedInUserId);
    cloudUser = userID;
    if (loggedInUserId.empty()) {
        loggedInUserId = userID;
        log::Info("SEBELOMNYA GAK NYIMPEN ID USER, TETEP PAKE LOCAL DATA");
    }
    if (loggedInUserId == userID) {
        changedUser.clear();
        return;
    }
    log::Info("ID BEDA DENGAN SEBELOMNYA, AMBIL DARI CLOUD");
    changedUser = userID;
    // A running game keeps its progress; the main menu comes back to this.
    if (MainMenuManager::HasInstance()) HandleAccountChange();
}

void OfflineDataManager::HandleAccountChange() {
    // Goes on in FinishAccountChange. Who isn't signed in gets there by the button.
    if (isLoggedIn && CloudSave::Get().IsAvailable()) CloudSave::Get().Synchronise();
}

/// The slot is now that of the new account.
void OfflineDataManager::FinishAccountChange() {
    std::optional<PlayerData_Storage_Raw> cloudData = GetCloudData(cloudDataKey);
    SignedIn();
    if (!cloudData) {
        // A fresh account: the progress moves there, as at a sign-in.
        SaveAllData(true, true, false);
    } else {
        log::Info("LOAD FROM CLOUD TOTAL XP : {}", cloudData->totalLevelXP);
        auto same = [](float a, float b) { return std::floor(a) == std::floor(b); };
        if (same(cloudData->totalLevelXP, totalLevelXP) && same(cloudData->money, money) &&
            same(cloudData->moneyMp, moneyMp)) {
            // The same progress, brought there before.
            SaveAllData(false, true, false);
        } else {
            cloudData->isLoggedIn = true;
            cloudData->loggedInUserId = loggedInUserId;
            LoadFromCloudCallback(*cloudData);
        }
    }
    UIUtilityManager::Instance()->DoneLoaderScreen();
    if (CloudLoginSystem::HasInstance()) CloudLoginSystem::Instance()->ShowAccountChangesDetectedPopup();
    log::Info("DONE LOAD DATA ACC BARU COROUTINE. ID {}", loggedInUserId);
}
