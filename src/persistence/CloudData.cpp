// The cloud slot: signing in, whose progress wins, and what happens when the account changes.
#include <algorithm>
#include <cmath>
#include <cstring>
#include <ctime>
#include <tuple>

#include "core/GameManager.h"
#include "core/LevelXPManager.h"
#include "core/language/LanguageLibraryManager.h"
#include "core/language/UITextLanguage.h"
#include "engine/Log.h"
#include "engine/Preferences.h"
#include "events/DayNightManager.h"
#include "game/MainMenuManager.h"
#include "game/VersionChecker.h"
#include "persistence/CloudLoginSystem.h"
#include "persistence/Lineage.h"
#include "persistence/LocalSaveFile.h"
#include "persistence/OfflineDataManager.h"
#include "persistence/SettingsScript.h"
#include "platform/Application.h"
#include "platform/CloudSave.h"
#include "ui/PopupTextManager.h"
#include "ui/UIUtilityManager.h"

static std::optional<PlayerData_Storage_Raw> Read(const std::string& text) {
    if (text.empty()) return {};
    std::optional<PlayerData_Storage_Raw> data;
    ParseText(text, "the cloud save", false, [&](const Reader& in) {
        if (in.IsObject()) Codec<PlayerData_Storage_Raw>::Read(data.emplace(), in);
    });
    return data;
}

std::optional<PlayerData_Storage_Raw> OfflineDataManager::GetCloudData(const std::string& key) const {
    return Read(CloudSave::Get().GetText(key).value_or(""));
}

// What this device remembers of the cloud, as preferences.
/// The state that it wrote or took last, by its name. The key is from versions that knew it by its time.
static constexpr const char* kKnown = "CloudTimeStamp";
/// There while the player has to be told that two devices had different progress: where the other one lies.
static constexpr const char* kUntold = "CloudHadOther";

static float TimesStartedOver(const PlayerData_Storage& data) {
    return data.LoadGenericFloatWithId(OfflineDataManager::kStartedOver);
}

static long ClaimedQuests(const PlayerData_Storage& data) {
    return std::ranges::count_if(data.questDataList, &Quest_Data::isClaimed);
}

static bool AreInOneState(const PlayerData_Storage& a, const PlayerData_Storage& b) {
    auto state = [](const PlayerData_Storage& one) {
        return std::tuple(one.totalLevelXP, one.money, one.moneyMp, one.currDay, one.currTime);
    };
    return state(a) == state(b);
}

/// Beside the one that counts. A game that was only just begun is no loss, nor is one in the same state.
static bool IsWorthKeeping(const PlayerData_Storage& data, const PlayerData_Storage& counts) {
    return (data.isTutorialFinished || data.totalLevelXP > 0) && !AreInOneState(data, counts);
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

static std::string StateOf(const PlayerData_Storage& cloudData) {
    std::string name = lineage::NameOf(cloudData);
    return name.empty() ? cloudData.timeStamp : name;
}

static bool IsKnown(const PlayerData_Storage& cloudData) {
    const std::string state = StateOf(cloudData);
    return !state.empty() && state == Preferences::GetString(kKnown);
}

/// Nothing is lost when `later` takes the place of `before`.
static bool LivesOn(const PlayerData_Storage& before, const PlayerData_Storage& later) {
    // Older versions named no states: what this device had put there lives on in it.
    return lineage::GoesOnFrom(later, before) || (lineage::NameOf(before).empty() && IsKnown(before));
}

void OfflineDataManager::GoesOnHere() {
    if (run_.empty()) run_ = lineage::NewRun();
    lineage::GoOn(*this, run_);
}

void OfflineDataManager::ForgetCloud() { Preferences::Delete(kKnown); }

/// Only with what is on the disk: an older save found there must not pass for one that the player has put back.
void OfflineDataManager::IsNowInStep(const PlayerData_Storage& cloudData) {
    LocalSaveFile::WaitUntilWritten();
    if (LocalSaveFile::HasFailed()) return ForgetCloud();
    Preferences::SetString(kKnown, StateOf(cloudData));
}

bool OfflineDataManager::IsAllInCloud() const {
    const std::string name = lineage::NameOf(*this);
    return CloudSave::Get().IsAvailable() && !name.empty() && name == Preferences::GetString(kKnown);
}

/// Of two that went on apart the further one counts. Who started over means it, whatever the old game had reached.
/// Within a game XP comes to an end, and quests too: of two who have everything the later one counts. Clocks differ,
/// and are set back: they come last.
bool OfflineDataManager::HasCloudMore(const std::optional<PlayerData_Storage_Raw>& cloudData) const {
    if (!cloudData || LivesOn(*cloudData, *this)) return false;
    // After an update: another device has only given it its name.
    if (lineage::NameOf(*this).empty() && AreInOneState(*this, *cloudData)) return true;
    // It was here before: the player has put another save in its place, and means that one.
    if (isLoggedIn && IsKnown(*cloudData)) return false;
    if (lineage::GoesOnFrom(*cloudData, *this) || lineage::Replaces(*cloudData, *this)) return true;
    if (lineage::Replaces(*this, *cloudData)) return false;
    float gamesThere = TimesStartedOver(*cloudData), gamesHere = TimesStartedOver(*this);
    if (gamesThere != gamesHere && lineage::AreOfOneGame(*cloudData, *this)) return gamesThere > gamesHere;
    if (cloudData->totalLevelXP != totalLevelXP) return cloudData->totalLevelXP > totalLevelXP;
    long there = ClaimedQuests(*cloudData), here = ClaimedQuests(*this);
    return there != here ? there > here : TimeOf(cloudData->timeStamp) > savedAt;
}

/// Answers where it lies beside the save from now on; empty when it can't be kept.
static std::string Keep(const PlayerData_Storage& other) {
    auto livesOn = [&](const std::string& json) {
        PlayerData_Storage kept;
        return FromText(kept, json) && lineage::GoesOnFrom(other, kept);
    };
    return LocalSaveFile::KeepReplaced(ToText<PlayerData_Storage>(other), livesOn);
}

/// The same, and the player is told. False when it can't be kept.
bool OfflineDataManager::KeepBeside(const PlayerData_Storage& other) {
    const std::string file = Keep(other);
    if (file.empty()) return false;
    Preferences::SetString(kUntold, file);
    return true;
}

/// `other` gives way to the progress here.
void OfflineDataManager::TakesThePlaceOf(const PlayerData_Storage& other) {
    lineage::Replace(*this, other);
    if (TimesStartedOver(other) > TimesStartedOver(*this)) SaveGenericFloatWithId(kStartedOver, TimesStartedOver(other));
}

void OfflineDataManager::SaveToCloud() {
    if (!isLoggedIn || !changedUser.empty()) return;
    // The cloud may keep one waiting, and whoever is killed meanwhile must find this state.
    LocalSaveFile::WaitUntilWritten();
    const std::optional<std::string> there = CloudSave::Get().GetText(cloudDataKey);
    if (!there) {
        log::Warning("The cloud doesn't answer: the progress is saved on this device alone");
        // Nothing completes it: it ends as "Not saved online".
        if (CloudSave::Get().IsAvailable() && GameManager::HasInstance()) UIUtilityManager::Instance()->StartCloudSaveFeedback();
        return;
    }
    const std::optional<PlayerData_Storage_Raw> before = Read(*there);
    if (HasCloudMore(before)) {
        log::Warning("Another device has got further: the cloud keeps its progress, and the main menu takes it");
        return;
    }
    if (before && VersionChecker::IsNewer(before->lastSavedVersion)) {
        log::Warning("The cloud's progress comes from a newer version, and stays");
        return;
    }
    const bool livesOn = before && LivesOn(*before, *this);
    if (lineage::NameOf(*this).empty()) {
        GoesOnHere();
        SaveData(false);
    }
    if (livesOn && lineage::NameOf(*before) == lineage::NameOf(*this)) return IsNowInStep(*before);
    if (before && !livesOn) {
        if (!lineage::Replaces(*this, *before) && IsWorthKeeping(*before, *this) && !KeepBeside(*before)) return;
        TakesThePlaceOf(*before);
        SaveData(false);
    }
    PlayerData_Storage_Raw copy(*this);
    copy.npcComplexity = 0;            // fits the device, not the player
    copy.timeStamp = LongTimeStamp();  // a save read from the disk has the date alone
    if (!livesOn && !there->empty()) CloudSave::Get().SetText(replacedDataKey, *there);
    if (CloudSave::Get().SetText(cloudDataKey, ToText(copy))) IsNowInStep(copy);
    CloudSave::Get().Synchronise();
    if (GameManager::HasInstance()) UIUtilityManager::Instance()->StartCloudSaveFeedback();
}

/// Another device played on. What went on here meanwhile is kept beside the save.
void OfflineDataManager::TakeFromCloud(PlayerData_Storage_Raw cloudData) {
    if (!lineage::GoesOnFrom(cloudData, *this) && IsWorthKeeping(*this, cloudData) && !KeepBeside(*this)) return;
    cloudData.isLoggedIn = true;
    cloudData.loggedInUserId = loggedInUserId;
    LoadFromCloudCallback(cloudData);
}

void OfflineDataManager::TellWhichProgressCounts() {
    const std::string file = Preferences::GetString(kUntold);
    if (file.empty()) return;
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
                           {"{saved}", when},
                           {"{file}", file}};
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
    run_.clear();
    SaveAllData();
    savedAt = TimeOf(cloudData.timeStamp);
    IsNowInStep(cloudData);
    if (lineage::NameOf(*this).empty()) SaveToCloud();  // it comes from an older version, and gets its name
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
    // A folder may be there while nothing that lies in it can be read.
    worked = worked && CloudSave::Get().GetText(cloudDataKey);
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
    if (cloudData && VersionChecker::IsNewer(cloudData->lastSavedVersion)) return VersionChecker::AskForUpdate();
    if (!HasCloudMore(cloudData)) return SaveToCloud();  // what couldn't be sent before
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
    if (login->loginSuccessText) login->loginSuccessText->SetStringID("menu-signed-in-elsewhere");
    login->ShowLoginSuccessPopup();
}

void OfflineDataManager::ConfirmChooseLocalLogin() {
    if (!CloudLoginSystem::HasInstance()) return;
    Ref<CloudLoginSystem> login = CloudLoginSystem::Instance();
    if (login->logInState != LoggingInState::WaitingUserConfirmation) return;
    login->logInState = LoggingInState::NotLoggingIn;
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
    if (cloudData && VersionChecker::IsNewer(cloudData->lastSavedVersion)) return VersionChecker::AskForUpdate();
    auto same = [](float a, float b) { return std::floor(a) == std::floor(b); };
    if (!cloudData) {
        // A fresh account: the progress moves there, as at a sign-in.
        SignedIn();
        SaveAllData(true);
    } else if (same(cloudData->totalLevelXP, totalLevelXP) && same(cloudData->money, money) &&
               same(cloudData->moneyMp, moneyMp)) {
        // The same progress, brought there before.
        IsNowInStep(*cloudData);
        SignedIn();
        SaveAllData(true);
    } else {
        log::Info("LOAD FROM CLOUD TOTAL XP : {}", cloudData->totalLevelXP);
        // There is nothing to tell when its own account has it.
        auto keep = [this] { return IsAllInCloud() ? !Keep(*this).empty() : KeepBeside(*this); };
        if (IsWorthKeeping(*this, *cloudData) && !keep()) return;
        SignedIn();
        cloudData->isLoggedIn = true;
        cloudData->loggedInUserId = loggedInUserId;
        LoadFromCloudCallback(*cloudData);
    }
    UIUtilityManager::Instance()->DoneLoaderScreen();
    if (CloudLoginSystem::HasInstance()) CloudLoginSystem::Instance()->ShowAccountChangesDetectedPopup();
    log::Info("DONE LOAD DATA ACC BARU COROUTINE. ID {}", loggedInUserId);
}
