// The records inside the save. Their field names and order are the save's format: never rename or reorder.
#pragma once

#include <string>
#include <vector>

#include "persistence/SaveVector.h"

struct Quest_Data {
    RECORD(Quest_Data);
    std::string questID;
    int currProgress = 0;  ///< -1: not started
    bool isClaimed = false;
};

struct ControlButtonSaveData {
    RECORD(ControlButtonSaveData);
    std::string ControlID;
    SaveVec2 AnchoredPos;
    float LocalScale = 0;
};

struct ClaimItem {
    RECORD(ClaimItem);
    std::string itemID;
    bool isClaimed = false;
};

struct RandomizedRedeemCodeSaveData {
    RECORD(RandomizedRedeemCodeSaveData);
    std::string rewardID;
    std::string randomizedRedeemCode;
};

struct GenericThrowableSystemSaveData {
    RECORD(GenericThrowableSystemSaveData);
    std::string throwableSystemID;
    std::vector<int> requiredItemsThrownAmount;  ///< one per required item, in the target's own order
};

struct GenericFloatWithIdSaveData {
    RECORD(GenericFloatWithIdSaveData);
    std::string floatId;
    float floatValue = 0;
};

struct SaveAchievementData {
    RECORD(SaveAchievementData);
    std::string id;
    int progress = 0;
    bool claimed = false;
};

struct FoodMachineSaveData {
    RECORD(FoodMachineSaveData);
    int machineType = 0;  ///< FoodMachineTypeEnum
    int currTier = 0;
    bool isRusak = false;  ///< broken
};

struct MotorcycleSaveData {
    RECORD(MotorcycleSaveData);
    std::string motorID;
    int currTier = 0;
    float currFuel = 0;
};

struct ItemOnDeliverySaveData {
    RECORD(ItemOnDeliverySaveData);
    std::string itemID;
    float deliveryDur = 0;  ///< seconds in all
    float timer = 0;        ///< seconds passed
};

struct StaffSaveData {
    RECORD(StaffSaveData);
    int staffID = 0;  ///< StaffTypeEnum
    bool isUnlocked = false;
    float remainingDur = 0;  ///< seconds of paid time left
};

struct ShelfSaveData {
    RECORD(ShelfSaveData);
    int shelfId = 0;
    int currentTier = 0;
    int currentStock = 0;
};

struct StainSaveData {
    RECORD(StainSaveData);
    std::vector<int> activeStainIdx;  ///< which objects of one stain group are visible
};

struct PaintableSurfaceSaveData {
    RECORD(PaintableSurfaceSaveData);
    std::string surfaceID;
    std::string appliedPaintID;
};

struct BaseItemSaveData {
    RECORD(BaseItemSaveData);
    std::string ItemID;
};

struct ItemDataSaveData : BaseItemSaveData {
    RECORD(ItemDataSaveData, BaseItemSaveData);
    int ItemSlot = 0;
};

/// One item in a bag or chest.
struct ItemDataWithPropertiesSaveData : ItemDataSaveData {
    RECORD(ItemDataWithPropertiesSaveData, ItemDataSaveData);
    std::string ItemProperties;  ///< written and read by the item's own code
};

struct ItemGroundedSaveData : BaseItemSaveData {
    RECORD(ItemGroundedSaveData, BaseItemSaveData);
    SaveVec3 LocalPosition;
    SaveVec3 LocalEulerAngle;  ///< degrees
};

/// One placed object.
struct ItemGroundedWithPropertiesSaveData : ItemGroundedSaveData {
    RECORD(ItemGroundedWithPropertiesSaveData, ItemGroundedSaveData);
    std::string ItemPropeties;  ///< spelled so in every save there is
};

struct ItemGroundedWithSceneName {
    RECORD(ItemGroundedWithSceneName);
    std::string sceneName;
    std::vector<ItemGroundedWithPropertiesSaveData> groundItemList;
};

struct ChestSaveData {
    RECORD(ChestSaveData);
    std::string ChestID;
    std::vector<ItemDataWithPropertiesSaveData> ListChestItem;
};

struct LandSaveData {
    RECORD(LandSaveData);
    std::string landID;
    float currentDuration = 0;  ///< seconds grown so far
    float currentHumidity = 0;
    std::string seedItemID;
    int plantKind = 0;
};

struct ToolsSaveData {
    RECORD(ToolsSaveData);
    int typeEnum = 0;  ///< ToolTypeEnum
    int currTier = 0;
};

struct CooldownSaveData {
    RECORD(CooldownSaveData);
    std::string cooldownID;
    float timer = 0;  ///< seconds left
};

struct DemolishObjectSaveData {
    RECORD(DemolishObjectSaveData);
    std::string objectID;
    int currHit = 0;
};
