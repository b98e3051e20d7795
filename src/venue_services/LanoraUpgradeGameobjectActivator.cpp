/*
 * Switches a set of objects by whether one room of the venue is unlocked. SetUp waits for the
 * GameManager, or for the save file where there is none. It then asks LanoraUpgradeManager, or
 * reads the saved list if the scene has no such manager. A room that is still locked is followed
 * through OnRoomUnlocked until it is bought.
 */
#include "venue_services/LanoraUpgradeGameobjectActivator.h"

#include <algorithm>

#include "core/GameManager.h"
#include "persistence/OfflineDataManager.h"

DESCRIBE(LanoraUpgradeGameobjectActivator) {
    FIELDS(roomID, objects);
}

void LanoraUpgradeGameobjectActivator::OnStarted() {
    if (GameManager::HasInstance()) {
        GameManager::WaitUntilInitialize(this, [this] { SetUp(); });
    } else {
        StartRoutine([](Ref<LanoraUpgradeGameobjectActivator> self) -> Routine {
            co_await Until([] { return OfflineDataManager::Instance()->hasFinishedLoadSaveFile; });
            self->SetUp();
        }(this));
    }
}

void LanoraUpgradeGameobjectActivator::SetUp() {
    if (!LanoraUpgradeManager::HasInstance()) {
        // The list holds enum names, as LanoraUpgradeManager::Save writes them, so roomID is
        // compared by name.
        const std::vector<std::string>& saved = OfflineDataManager::Instance()->lanoraUpgradeUnlockedList;
        objects.ActivateDeactivateObjects(std::find(saved.begin(), saved.end(), EnumName(roomID)) !=
                                          saved.end());
        return;
    }
    Ref<LanoraUpgradeManager> rooms = LanoraUpgradeManager::Instance();
    bool isUnlocked = rooms->IsRoomUnlocked(roomID);
    objects.ActivateDeactivateObjects(isUnlocked);
    if (!isUnlocked) rooms->OnRoomUnlocked.Add(this, &LanoraUpgradeGameobjectActivator::RoomUnlocked);
}

void LanoraUpgradeGameobjectActivator::RoomUnlocked(LanoraRoomIDEnum room) {
    // The event tells of other rooms too; those leave the subscription in place.
    if (room != roomID) return;
    objects.ActivateDeactivateObjects(true);
    LanoraUpgradeManager::Instance()->OnRoomUnlocked.Remove(this,
                                                            &LanoraUpgradeGameobjectActivator::RoomUnlocked);
}
