// The rooms of the venue that can be bought.
#pragma once

#include "core/SceneInstance.h"

ENUM(LanoraRoomIDEnum, Default = 0, Lt1Kiri = 1, Lt1Kanan = 2, Lt1Dapur = 3, Lt2Kiri = 4, Lt2Kanan = 5,
     Lt1ToiletNew = 6, Lt2Tengah = 7, Lt1Arcade = 8, Lt2Arcade = 9);

class LanoraUpgradeManager : public SceneInstance<LanoraUpgradeManager> {
    COMPONENT(LanoraUpgradeManager, SceneInstance);

  public:
    std::vector<LanoraRoomIDEnum> unlockedRooms;
    bool IsRoomUnlocked(LanoraRoomIDEnum roomID) const;
};
