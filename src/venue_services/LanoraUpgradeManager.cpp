/*
 * Keeps which rooms of the venue are unlocked, sells them and carries that state to and from the
 * save. The flag isUnlocked in each container is the one source: Load sets it from the saved
 * names, UnlockRoom sets it after payment, and the queries, the room objects and Save read it.
 * Load has to come before purchases, because it overwrites the flags, and it works once per
 * manager.
 */
#include "venue_services/LanoraUpgradeManager.h"

#include <algorithm>

#include "core/GameManager.h"
#include "core/sound/AudioManager.h"
#include "game/GameInputManager.h"
#include "persistence/OfflineDataManager.h"
#include "player/PlayerHold.h"
#include "player/PlayerScript.h"
#include "quests/QuestManager.h"
#include "story/StoryTimeline.h"
#include "venue_services/FoodMachinesManager.h"
#include "venue_services/gameshop/GameShopManager.h"
#include "world/achievements/AchievementManager.h"

DESCRIBE(LanoraUpgradeRoomContainer) {
    FIELDS(roomID, iconSprite, unlockPrice, requiredRoomsUnlockedToUnlock, objectsAfterRoomUnlocked,
           unlockTimeline, afterUnlockPlayerTeleportPos, deed);
}
DESCRIBE(LanoraUpgradeManager) {
    FIELDS(unlockableRooms, OnRoomUnlocked);
    OPERATIONS(ReportDeeds);
}

// --- what is there

const LanoraUpgradeRoomContainer* LanoraUpgradeManager::GetRoom(LanoraRoomIDEnum roomID) const {
    auto room = std::find_if(unlockableRooms.begin(), unlockableRooms.end(),
                             [&](const LanoraUpgradeRoomContainer& one) { return one.roomID == roomID; });
    // Points into unlockableRooms, so it holds only as long as that vector isn't resized. If an id
    // were listed twice, the first entry would be found.
    return room == unlockableRooms.end() ? nullptr : &*room;
}

bool LanoraUpgradeManager::IsRoomUnlocked(LanoraRoomIDEnum roomID) const {
    const LanoraUpgradeRoomContainer* room = GetRoom(roomID);
    return room && room->isUnlocked;
}

bool LanoraUpgradeManager::IsRoomReadyToUnlock(LanoraRoomIDEnum roomID) const {
    const LanoraUpgradeRoomContainer* room = GetRoom(roomID);
    // A room with no required rooms is ready at once. A required id that has no entry in
    // unlockableRooms counts as locked and keeps the room from being ready.
    return room &&
           std::all_of(room->requiredRoomsUnlockedToUnlock.begin(), room->requiredRoomsUnlockedToUnlock.end(),
                       [this](LanoraRoomIDEnum required) { return IsRoomUnlocked(required); });
}

bool LanoraUpgradeManager::IsAllRoomsUnlocked() const {
    return std::all_of(unlockableRooms.begin(), unlockableRooms.end(),
                       [](const auto& room) { return room.isUnlocked; });
}

void LanoraUpgradeManager::RefreshUnlockedRoomObjects() {
    for (const LanoraUpgradeRoomContainer& room : unlockableRooms) {
        room.objectsAfterRoomUnlocked.ActivateDeactivateObjects(room.isUnlocked);
    }
}

void LanoraUpgradeManager::ReportDeeds() {
    for (const LanoraUpgradeRoomContainer& room : unlockableRooms) {
        if (room.isUnlocked) QuestManager::ReportDeed(room.deed);
    }
}

// --- the save

void LanoraUpgradeManager::Load(const std::vector<std::string>& unlockedRoomList) {
    // The exchange sets hasLoaded in the same step that tests it, so a second Load returns here
    // and can't undo rooms bought since the first. The test for an empty list also guards front()
    // below.
    if (std::exchange(hasLoaded, true) || unlockableRooms.empty()) return;
    for (LanoraUpgradeRoomContainer& room : unlockableRooms) {
        // A name in the save that matches no entry here is passed over, and Save won't write it
        // again.
        room.isUnlocked = std::find(unlockedRoomList.begin(), unlockedRoomList.end(),
                                    EnumName(room.roomID)) != unlockedRoomList.end();
    }
    // Has to follow the loop, which would lock the first room again when the saved list lacks it,
    // as an empty list does.
    unlockableRooms.front().isUnlocked = true;
    RefreshUnlockedRoomObjects();
}

std::vector<std::string> LanoraUpgradeManager::Save() const {
    std::vector<std::string> names;
    for (const LanoraUpgradeRoomContainer& room : unlockableRooms) {
        if (room.isUnlocked) names.emplace_back(EnumName(room.roomID));
    }
    return names;
}

// --- buying

bool LanoraUpgradeManager::UnlockRoom(LanoraRoomIDEnum roomID) {
    auto room = std::find_if(unlockableRooms.begin(), unlockableRooms.end(),
                             [&](const auto& one) { return one.roomID == roomID; });
    if (room == unlockableRooms.end() || room->isUnlocked) return false;
    // Payment is the last step that can refuse, so an unknown room or one already open costs
    // nothing, and a refused payment leaves the room as it was.
    if (!GameManager::Instance()->ReduceCurrency(room->unlockPrice, true, true)) return false;
    // Set before the event and the refresh: listeners that ask IsRoomUnlocked already get true,
    // and RefreshUnlockedRoomObjects and Save read this flag.
    room->isUnlocked = true;
    OnRoomUnlocked(roomID);
    QuestManager::ReportDeed(room->deed);
    RefreshUnlockedRoomObjects();
    StartUnlockTimeline(*room);
    OfflineDataManager::Instance()->SaveAllData();
    AudioManager::Instance()->PlaySFX("Buy");
    CheckAchievementUpgradeLanora();
    return true;
}

void LanoraUpgradeManager::CheckAchievementUpgradeLanora() {
    // Static, so it can be called where a manager is absent. Each HasInstance stands before the
    // use of its Instance, and a missing kitchen or game shop means no progress.
    if (HasInstance() && Instance()->IsAllRoomsUnlocked() && FoodMachinesManager::HasInstance() &&
        FoodMachinesManager::Instance()->IsAllMachinesUpgraded() && GameShopManager::HasInstance() &&
        GameShopManager::Instance()->IsAllShelfUpgraded()) {
        AchievementManager::Instance()->AddAchievementProgress(AchievementGroup::UpgradeTavolix, 1);
    }
}

void LanoraUpgradeManager::StartUnlockTimeline(const LanoraUpgradeRoomContainer& room) {
    // It would take the player out of a boss's ring, or away from the fish on their line.
    if (!room.unlockTimeline || PlayerHold::IsHeld(kDuty)) return;
    // One StoryTimeline on this object serves all purchases, so both fields are set anew before
    // Play.
    Ref<StoryTimeline> opening = object()->GetOrAdd<StoryTimeline>();
    opening->timeline = room.unlockTimeline;
    opening->playerStandsThen = room.afterUnlockPlayerTeleportPos;
    opening->Play();
}

void LanoraUpgradeManager::LoadFrom(OfflineDataManager& hub) { Load(hub.lanoraUpgradeUnlockedList); }

void LanoraUpgradeManager::SaveTo(OfflineDataManager& hub) { hub.lanoraUpgradeUnlockedList = Save(); }
