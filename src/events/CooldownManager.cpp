/*
 * Counts the seconds since each named cooldown was started, up to its duration. Loading must come
 * first: it fills the timers and sets hasLoaded, without which OnUpdate leaves them alone.
 * StartCooldown sets a timer back to 0, and saving writes the timers out by ID.
 */
#include "events/CooldownManager.h"

#include "core/scenes/SceneLoadManager.h"
#include "persistence/OfflineDataManager.h"

DESCRIBE(CooldownData) {
    FIELDS(cooldownID, cooldownDur);
}

DESCRIBE(CooldownManager) {
    FIELDS(cooldowns);
}

int CooldownManager::Find(const std::string& cooldownID) const {
    for (size_t i = 0; i < cooldowns.size(); ++i) {
        if (cooldowns[i].cooldownID == cooldownID) return int(i);
    }
    return -1;
}

bool CooldownManager::IsCooldownDone(const std::string& cooldownID) const {
    int found = Find(cooldownID);
    return found >= 0 && cooldowns[size_t(found)].IsDone();
}

void CooldownManager::StartCooldown(const std::string& cooldownID) {
    int found = Find(cooldownID);
    // Also restarts one that is still running. An unknown ID changes nothing.
    if (found >= 0) cooldowns[size_t(found)].timer = 0;
}

float CooldownManager::GetRemainingCooldown(const std::string& cooldownID) const {
    int found = Find(cooldownID);
    return found >= 0 ? cooldowns[size_t(found)].cooldownDur - cooldowns[size_t(found)].timer : -1;
}

void CooldownManager::LoadCooldowns(const std::vector<CooldownSaveData>& saveData) {
    // The exchange lets only the first call through, as a later one would overwrite timers that
    // have run on since.
    if (std::exchange(hasLoaded, true)) return;
    for (CooldownData& cooldown : cooldowns) {
        // One without a record starts out as done, so it can be used at once.
        cooldown.timer = cooldown.cooldownDur;
        for (const CooldownSaveData& saved : saveData) {
            if (saved.cooldownID == cooldown.cooldownID) cooldown.timer = saved.timer;
        }
    }
}

std::vector<CooldownSaveData> CooldownManager::SaveCooldowns() const {
    std::vector<CooldownSaveData> records;
    for (const CooldownData& cooldown : cooldowns) records.push_back({cooldown.cooldownID, cooldown.timer});
    return records;
}

void CooldownManager::OnUpdate() {
    if (!hasLoaded || SceneLoadManager::IsInLoading()) return;
    for (CooldownData& cooldown : cooldowns) {
        // Once done, the timer stops, and the saved value doesn't grow with the length of play.
        if (!cooldown.IsDone()) cooldown.timer += Time::Delta();
    }
}

void CooldownManager::LoadFrom(OfflineDataManager& hub) { LoadCooldowns(hub.cooldownsList); }

void CooldownManager::SaveTo(OfflineDataManager& hub) { hub.cooldownsList = SaveCooldowns(); }
