// Saving: when the managers of the scene are asked for their state, and how the record is written.
#include <ctime>

#include "core/GameManager.h"
#include "game/Rehearsal.h"
#include "game/VersionChecker.h"
#include "persistence/LocalSaveFile.h"
#include "persistence/OfflineDataManager.h"
#include "platform/Application.h"
#include "ui/UIUtilityManager.h"

namespace {

std::tm LocalTime(std::time_t time) {
    std::tm local{};
    localtime_r(&time, &local);
    return local;
}

/// "31-12-2025"
std::string Date() {
    std::tm now = LocalTime(Application::Get().Now());
    return fmt::format("{:02}-{:02}-{:04}", now.tm_mday, now.tm_mon + 1, now.tm_year + 1900);
}

bool IsGameLoaded() {
    return GameManager::HasInstance() && GameManager::Instance()->isFinishLoading;
}

}  // namespace

std::string OfflineDataManager::LongTimeStamp() const {
    std::tm at = LocalTime(savedAt);
    char zone[8];
    std::strftime(zone, sizeof zone, "%z", &at);
    return fmt::format("{:02}/{:02}/{:04} {:02}:{:02}:{:02} {} {}", at.tm_mday, at.tm_mon + 1,
                       at.tm_year + 1900, at.tm_hour, at.tm_min, at.tm_sec, at.tm_hour < 12 ? "AM" : "PM",
                       zone);
}

void OfflineDataManager::SaveAllData(bool saveToCloud, bool showAutoSaveIcon) {
    if (!IsProgressKept() || VersionChecker::IsNewer(lastSavedVersion)) return;
    // Whoever came only now is loaded first: its emptiness must not be taken for the player's progress.
    core::LoadMadeManager();
    if (isSaveRequired || IsGameLoaded()) GoesOnHere();
    if (IsGameLoaded()) ISaved::SaveAll(*this);
    SaveGeneral(showAutoSaveIcon);
    SaveData(saveToCloud);
    isSaveRequired = false;
}

void OfflineDataManager::SaveGeneral(bool showAutoSaveIcon) {
    constexpr float kIconShown = 2;  // seconds
    lastSavedVersion = Application::Get().Version();
    savedAt = Application::Get().Now();
    timeStamp = LongTimeStamp();
    if (showAutoSaveIcon && IsGameLoaded()) UIUtilityManager::Instance()->ShowAutoSaveIcon(kIconShown);
}

void OfflineDataManager::SaveData(bool saveToCloud) {
    // The file holds the date alone; the hub and the cloud keep the long form.
    std::string longForm = std::exchange(timeStamp, Date());
    SaveDataLocally(ToText<PlayerData_Storage>(*this));
    timeStamp = std::move(longForm);
    if (saveToCloud) SaveToCloud();
    if (GameManager::HasInstance()) GameManager::Instance()->ResetAutoSaveTimer();
}

void OfflineDataManager::AutoSave() {
    if (isSaveRequired || LocalSaveFile::HasFailed()) SaveAllData();
}
