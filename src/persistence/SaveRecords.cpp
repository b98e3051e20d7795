/*
 * Gives each save record the list of fields by which it is described. The names must match the
 * members in the header exactly, and since they are part of the save's format, a renamed member
 * would no longer fit the saves players have. Item records build on one another, so each list
 * holds just what its type adds.
 */
#include "persistence/SaveRecords.h"

DESCRIBE(Quest_Data) {
    FIELDS(questID, currProgress, isClaimed);
}
DESCRIBE(ControlButtonSaveData) {
    FIELDS(ControlID, AnchoredPos, LocalScale);
}
DESCRIBE(ClaimItem) {
    FIELDS(itemID, isClaimed);
}
DESCRIBE(RandomizedRedeemCodeSaveData) {
    FIELDS(rewardID, randomizedRedeemCode);
}
DESCRIBE(GenericThrowableSystemSaveData) {
    FIELDS(throwableSystemID, requiredItemsThrownAmount);
}
DESCRIBE(GenericFloatWithIdSaveData) {
    FIELDS(floatId, floatValue);
}
DESCRIBE(SaveAchievementData) {
    FIELDS(id, progress, claimed);
}
DESCRIBE(FoodMachineSaveData) {
    FIELDS(machineType, currTier, isRusak);
}
DESCRIBE(MotorcycleSaveData) {
    FIELDS(motorID, currTier, currFuel);
}
DESCRIBE(ItemOnDeliverySaveData) {
    FIELDS(itemID, deliveryDur, timer);
}
DESCRIBE(StaffSaveData) {
    FIELDS(staffID, isUnlocked, remainingDur);
}
DESCRIBE(ShelfSaveData) {
    FIELDS(shelfId, currentTier, currentStock);
}
DESCRIBE(StainSaveData) {
    FIELDS(activeStainIdx);
}
DESCRIBE(PaintableSurfaceSaveData) {
    FIELDS(surfaceID, appliedPaintID);
}
DESCRIBE(BaseItemSaveData) {
    FIELDS(ItemID);
}
DESCRIBE(ItemDataSaveData) {
    FIELDS(ItemSlot);
}
// An item in a bag or chest gets ItemID and ItemSlot from its two bases, which have lists of their
// own.
DESCRIBE(ItemDataWithPropertiesSaveData) {
    FIELDS(ItemProperties);
}
DESCRIBE(ItemGroundedSaveData) {
    FIELDS(LocalPosition, LocalEulerAngle);
}
// Differs by one letter from the ItemProperties of bag items, so the two names can't be swapped.
DESCRIBE(ItemGroundedWithPropertiesSaveData) {
    FIELDS(ItemPropeties);
}
DESCRIBE(ItemGroundedWithSceneName) {
    FIELDS(sceneName, groundItemList);
}
DESCRIBE(ChestSaveData) {
    FIELDS(ChestID, ListChestItem);
}
DESCRIBE(LandSaveData) {
    FIELDS(landID, currentDuration, currentHumidity, seedItemID, plantKind);
}
DESCRIBE(ToolsSaveData) {
    FIELDS(typeEnum, currTier);
}
DESCRIBE(CooldownSaveData) {
    FIELDS(cooldownID, timer);
}
DESCRIBE(DemolishObjectSaveData) {
    FIELDS(objectID, currHit);
}
