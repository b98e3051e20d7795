// The cloud slot: signing in, whose progress wins, and what happens when the account changes.
#include <algorithm>
#include <cmath>
#include <cstring>
#include <ctime>
#include <tuple>

#include "core/GameManager.h"
#include "core/LevelXPManager.h"
#include "core/language/LanguageLibraryManager.h"
#include "engine/Log.h"
#include "engine/Preferences.h"
#include "events/DayNightManager.h"
#include "game/MainMenuManager.h"
#include "game/VersionChecker.h"
#include "persistence/CloudLoginSystem.h"
#include "persistence/LocalSaveFile.h"
#include "persistence/OfflineDataManager.h"
#include "persistence/SettingsScript.h"
#include "platform/Application.h"
#include "platform/CloudSave.h"
#include "ui/PopupTextManager.h"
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

// What this device remembers of the cloud, as preferences.
/// Of the text that it wrote or took last: what has another one comes from elsewhere.
static constexpr const char* kKnownStamp = "CloudTimeStamp";
/// There until the game is played on here: the cloud has all of it.
static constexpr const char* kInStep = "CloudHasAll";
/// There while the player has to be told that two devices had different progress.
static constexpr const char* kUntold = "CloudHadOther";

/// Kept with the progress itself: of two states of a game the later one has more, whatever the clocks say.
static constexpr const char* kUploads = "Uploads";

static float FloatOf(const PlayerData_Storage& data, const char* id) {
    auto found = std::ranges::find(data.genericFloatWithIdList, id, &GenericFloatWithIdSaveData::floatId);
    return found == data.genericFloatWithIdList.end() ? 0 : found->floatValue;
}

static float TimesStartedOver(const PlayerData_Storage& data) {
    return FloatOf(data, OfflineDataManager::kStartedOver);
}

static long ClaimedQuests(const PlayerData_Storage& data) {
    return std::ranges::count_if(data.questDataList, &Quest_Data::isClaimed);
}

/// Beside the one that counts. A game that was only just begun is no loss, nor is one in the same state.
static bool IsWorthKeeping(const PlayerData_Storage& data, const PlayerData_Storage& counts) {
    auto state = [](const PlayerData_Storage& one) {
        return std::tuple(one.totalLevelXP, one.money, one.moneyMp, one.currDay, one.currTime);
    };
    return (data.isTutorialFinished || data.totalLevelXP > 0) && state(data) != state(counts);
}

/// "31/12/2025 18:05:09 PM +0700"; without a zone, as it used to be written, that of this device. Else 0.
static std::time_t TimeOf(const std::string& timeStamp) {
    std::tm at{}, zone{};
    const char* rest = strptime(timeStamp.c_str(), "%d/%m/%Y %H:%M:%S", &at);
    if (!rest) return 0;
    at.tm_isdst = -1;
    const char* sign = std::strpbrk(rest, "+-");
    return sign && strptime(sign, "%z", &zone) ? timegm(&at) - zone.tm_gmtoff : std::mktime(&at);
}

static bool IsKnown(const PlayerData_Storage& cloudData) {
    return cloudData.timeStamp == Preferences::GetString(kKnownStamp);
}

/// Whoever is killed now must not find an older save that passes for this one.
static void IsNowInStep(const PlayerData_Storage& cloudData) {
    LocalSaveFile::WaitUntilWritten();
    Preferences::SetString(kKnownStamp, cloudData.timeStamp);
    Preferences::SetInt(kInStep, 1);
}

void OfflineDataManager::GoesOnHere() {
    if (Preferences::Has(kInStep)) Preferences::Delete(kInStep);
}

void OfflineDataManager::ForgetCloud() {
    GoesOnHere();
    Preferences::Delete(kKnownStamp);
}

bool OfflineDataManager::IsAllInCloud() const {
    return CloudSave::Get().IsAvailable() && Preferences::Has(kInStep);
}

/// Who started over means it, whatever the old game had reached. Within a game XP comes to an end, and quests
/// too: of two who have everything the later one counts. Clocks differ, and are set back: they come last.
bool OfflineDataManager::HasCloudMore(const std::optional<PlayerData_Storage_Raw>& cloudData) const {
    if (!cloudData) return false;
    // Before a sign-in the two are games of their own.
    float gamesThere = TimesStartedOver(*cloudData), gamesHere = TimesStartedOver(*this);
    if (isLoggedIn && gamesThere != gamesHere) return gamesThere > gamesHere;
    if (cloudData->totalLevelXP != totalLevelXP) return cloudData->totalLevelXP > totalLevelXP;
    if (IsKnown(*cloudData)) return false;
    // Nothing went on here: the cloud's follows from it, or is an old one.
    float uploadsThere = FloatOf(*cloudData, kUploads), uploadsHere = FloatOf(*this, kUploads);
    if (IsAllInCloud() && uploadsThere != uploadsHere) return uploadsThere > uploadsHere;
    long there = ClaimedQuests(*cloudData), here = ClaimedQuests(*this);
    return there != here ? there > here : TimeOf(cloudData->timeStamp) > savedAt;
}

void OfflineDataManager::SaveToCloud() {
    if (!isLoggedIn || !changedUser.empty()) return;
    std::optional<PlayerData_Storage_Raw> before = GetCloudData(cloudDataKey);
    if (HasCloudMore(before)) {
        log::Warning("Another device has got further: the cloud keeps its progress, and the main menu takes it");
        return;
    }
    if (before && VersionChecker::IsNewer(before->lastSavedVersion)) {
        log::Warning("The cloud's progress comes from a newer version, and stays");
        return;
    }
    const bool isForeign = before && !IsKnown(*before);
    if (before && !isForeign && IsAllInCloud()) return;
    float uploadsBefore = before ? FloatOf(*before, kUploads) : 0;
    SaveGenericFloatWithId(kUploads, std::max(FloatOf(*this, kUploads), uploadsBefore) + 1);
    PlayerData_Storage_Raw copy(*this);
    copy.npcComplexity = 0;            // fits the device, not the player
    copy.timeStamp = LongTimeStamp();  // a save read from the disk has the date alone
    if (isForeign) CloudSave::Get().SetText(replacedDataKey, CloudSave::Get().GetText(cloudDataKey));
    if (CloudSave::Get().SetText(cloudDataKey, ToText(copy))) {
        IsNowInStep(copy);
        if (isForeign && IsWorthKeeping(*before, copy)) {
            LocalSaveFile::KeepReplaced(ToText<PlayerData_Storage>(*before));
            Preferences::SetInt(kUntold, 1);
        }
    }
    CloudSave::Get().Synchronise();
    if (GameManager::HasInstance()) UIUtilityManager::Instance()->StartCloudSaveFeedback();
}

/// Another device played on. What went on here meanwhile is kept beside the save.
void OfflineDataManager::TakeFromCloud(PlayerData_Storage_Raw cloudData) {
    if (IsWorthKeeping(*this, cloudData) &&
        (!IsAllInCloud() || TimesStartedOver(cloudData) != TimesStartedOver(*this))) {
        LocalSaveFile::KeepReplaced(ToText<PlayerData_Storage>(*this));
        Preferences::SetInt(kUntold, 1);
    }
    cloudData.isLoggedIn = true;
    cloudData.loggedInUserId = loggedInUserId;
    LoadFromCloudCallback(cloudData);
}

void OfflineDataManager::TellWhichProgressCounts() {
    if (!Preferences::Has(kUntold)) return;
    Preferences::Delete(kUntold);
    std::time_t saved = savedAt;
    char when[32];
    std::strftime(when, sizeof when, "%d/%m/%Y, %H:%M", std::localtime(&saved));
    int minutes = int(currTime * 60);
    PopUpWindowContent page;
    page.contentStringID = "cloud-had-other-progress";
    page.contentSubText = {{"{level}", std::to_string(LevelXPManager::LevelAt(totalLevelXP))},
                           {"{day}", LanguageLibraryManager::GetText(EnumName(DayID(currDay)))},
                           {"{time}", fmt::format("{:02}:{:02}", minutes / 60, minutes % 60)},
                           {"{saved}", when}};
    UIUtilityManager::Instance()->ShowPopUpWindow(PopUpWindowTypeEnum::Notice, {page}, {}, false, false);
}

void OfflineDataManager::LoadFromCloudCallback(const PlayerData_Storage_Raw& cloudData) {
    if (!MainMenuManager::HasInstance()) return;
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
    isSaveRequired = false;  // it was for what is replaced now
    SaveAllData();
    savedAt = TimeOf(cloudData.timeStamp);
    IsNowInStep(cloudData);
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
        if (worked) MeetCloud();
        if (CloudLoginSystem::HasInstance()) CloudLoginSystem::Instance()->OnCloudAnswered(worked);
    } else if (worked && GameManager::HasInstance()) {
        UIUtilityManager::Instance()->CloudSaveComplete();
    }
}

/// The main menu is where both sides are brought together.
void OfflineDataManager::MeetCloud() {
    if (VersionChecker::IsNewer(lastSavedVersion)) return;  // the player is asked to update
    if (!changedUser.empty()) return FinishAccountChange();
    std::optional<PlayerData_Storage_Raw> cloudData = GetCloudData(cloudDataKey);
    if (!HasCloudMore(cloudData)) return SaveToCloud();  // what couldn't be sent before
    if (VersionChecker::IsNewer(cloudData->lastSavedVersion)) return VersionChecker::AskForUpdate();
    TakeFromCloud(std::move(*cloudData));
}

void OfflineDataManager::FinishSignIn(bool worked) {
    Ref<CloudLoginSystem> login = CloudLoginSystem::Instance();
    if (login->logInState != LoggingInState::TryLoggingIn) return;
    if (!worked) {
        login->logInState = LoggingInState::NotLoggingIn;
        UIUtilityManager::Instance()->DoneLoaderScreen();
        PopupTextManager::Instance()->Refuse("cloud-not-saved");
        return;
    }
    tempCloudData = GetCloudData(cloudDataKey);
    login->logInState = LoggingInState::WaitingUserConfirmation;
    // Who got further wins.
    if (tempCloudData && VersionChecker::IsNewer(tempCloudData->lastSavedVersion)) {
        login->logInState = LoggingInState::NotLoggingIn;
        UIUtilityManager::Instance()->DoneLoaderScreen();
        VersionChecker::AskForUpdate();
    } else if (HasCloudMore(tempCloudData)) {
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
    tempCloudData.reset();
}

void OfflineDataManager::ConfirmChooseCloudLogin() {
    if (!CloudLoginSystem::HasInstance() || !tempCloudData) return;
    Ref<CloudLoginSystem> login = CloudLoginSystem::Instance();
    if (login->logInState != LoggingInState::WaitingUserConfirmation) return;
    login->logInState = LoggingInState::NotLoggingIn;
    PlayerData_Storage_Raw cloudData = std::move(*tempCloudData);
    SignedIn();
    TakeFromCloud(std::move(cloudData));
    login->ShowLoginSuccessPopup();
}

void OfflineDataManager::ConfirmChooseLocalLogin() {
    if (!CloudLoginSystem::HasInstance()) return;
    Ref<CloudLoginSystem> login = CloudLoginSystem::Instance();
    if (login->logInState != LoggingInState::WaitingUserConfirmation) return;
    login->logInState = LoggingInState::NotLoggingIn;
    // From now on it is the game of this account, also for devices that know the one before.
    if (tempCloudData && TimesStartedOver(*tempCloudData) > TimesStartedOver(*this)) {
        SaveGenericFloatWithId(kStartedOver, TimesStartedOver(*tempCloudData));
    }
    SignedIn();
    SaveAllData(true);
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
        SaveAllData(true);
    } else {
        log::Info("LOAD FROM CLOUD TOTAL XP : {}", cloudData->totalLevelXP);
        auto same = [](float a, float b) { return std::floor(a) == std::floor(b); };
        if (same(cloudData->totalLevelXP, totalLevelXP) && same(cloudData->money, money) &&
            same(cloudData->moneyMp, moneyMp)) {
            // The same progress, brought there before.
            Preferences::SetString(kKnownStamp, cloudData->timeStamp);
            SaveAllData(true);
        } else {
            LocalSaveFile::KeepReplaced(ToText<PlayerData_Storage>(*this));
            cloudData->isLoggedIn = true;
            cloudData->loggedInUserId = loggedInUserId;
            LoadFromCloudCallback(*cloudData);
        }
    }
    UIUtilityManager::Instance()->DoneLoaderScreen();
    if (CloudLoginSystem::HasInstance()) CloudLoginSystem::Instance()->ShowAccountChangesDetectedPopup();
    log::Info("DONE LOAD DATA ACC BARU COROUTINE. ID {}", loggedInUserId);
}
