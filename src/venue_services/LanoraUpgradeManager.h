// The rooms of the venue that can be bought.
#pragma once

#include "core/SceneInstance.h"
#include "core/objects/ObjectsToActivateDeactivate.h"
#include "engine/ui/Sprite.h"
#include "items/ItemPrice.h"
#include "persistence/ISaved.h"

/// Lt: floor; Kiri: left, Kanan: right, Tengah: middle, Dapur: kitchen. The names are saved.
ENUM(LanoraRoomIDEnum, Default = 0, Lt1Kiri = 1, Lt1Kanan = 2, Lt1Dapur = 3, Lt2Kiri = 4, Lt2Kanan = 5,
     Lt1ToiletNew = 6, Lt2Tengah = 7, Lt1Arcade = 8, Lt2Arcade = 9);

struct LanoraUpgradeRoomContainer {
    RECORD(LanoraUpgradeRoomContainer);
    LanoraRoomIDEnum roomID = LanoraRoomIDEnum::Default;
    Asset<Sprite> iconSprite;
    ItemPrice unlockPrice;
    std::vector<LanoraRoomIDEnum> requiredRoomsUnlockedToUnlock;
    ObjectsToActivateDeactivate objectsAfterRoomUnlocked;
    Asset<Template>
        unlockTimeline;  ///< shown when it is bought: a TimelinePlayer with a camera; may be empty
    Ref<Object> afterUnlockPlayerTeleportPos;  ///< where the player stands after that; may be absent
    std::string deed;  ///< that quests count: the room is open
    bool isUnlocked = false;
};

class LanoraUpgradeManager : public SceneInstance<LanoraUpgradeManager>, public ISaved {
    COMPONENT(LanoraUpgradeManager, SceneInstance);

  public:
    std::vector<LanoraUpgradeRoomContainer>
        unlockableRooms;                     ///< the first is the player's from the beginning
    Event<LanoraRoomIDEnum> OnRoomUnlocked;  ///< bought, not loaded

    const LanoraUpgradeRoomContainer* GetRoom(LanoraRoomIDEnum roomID) const;  ///< null when there is none
    bool IsRoomUnlocked(LanoraRoomIDEnum roomID) const;
    bool IsRoomReadyToUnlock(LanoraRoomIDEnum roomID) const;  ///< the rooms before it are there
    bool IsAllRoomsUnlocked() const;
    bool UnlockRoom(LanoraRoomIDEnum roomID);  ///< for money
    void RefreshUnlockedRoomObjects();
    /// Of all rooms that are open, for a quest that begins later.
    void ReportDeeds();
    /// Everything that can be bought for the venue is there.
    static void CheckAchievementUpgradeLanora();

    void Load(const std::vector<std::string>& unlockedRoomList);
    std::vector<std::string> Save() const;

    SaveTurn Turn() const override { return SaveTurn::Rooms; }
    void LoadFrom(OfflineDataManager& hub) override;
    void SaveTo(OfflineDataManager& hub) override;

  private:
    void StartUnlockTimeline(const LanoraUpgradeRoomContainer& room);
    bool hasLoaded = false;
};
