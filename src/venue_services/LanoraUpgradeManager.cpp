#include "venue_services/LanoraUpgradeManager.h"

DESCRIBE(LanoraUpgradeManager) { FIELDS(unlockedRooms); }

bool LanoraUpgradeManager::IsRoomUnlocked(LanoraRoomIDEnum roomID) const {
    return std::find(unlockedRooms.begin(), unlockedRooms.end(), roomID) != unlockedRooms.end();
}
