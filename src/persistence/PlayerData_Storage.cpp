/*
 * Describes the stored record field by field, gives it the values of a new game, and derives from
 * it a second description for the cloud. The local description is the source: the cloud's is made
 * by walking its fields, leaving out two, moving one and exchanging the types of the item lists.
 * Those lists pass through the Cloud records, which hold the same data under other keys and are
 * converted in both directions by ListAs. A field added to PlayerData_Storage's description
 * therefore reaches the cloud by itself, while one added to an item record has to be added to its
 * Cloud counterpart too.
 */
#include "persistence/PlayerData_Storage.h"

DESCRIBE(PlayerData_Storage) {
    FIELDS(lastSavedVersion, isLoggedIn, loggedInUserId);
    // The key in the text differs from the member's name, so renaming the member doesn't affect
    // saves, but changing the key would.
    FIELD_AS(playerName, "name");
    FIELDS(gender, handTypeIdx, skinColorIdx, money, moneyMp, mainQuestCompleted, questDataList, bgmVol, sfxVol,
           graphicQuality, textureQuality, antiAliasing, lighting, postProcess, shadow, viewDistance, renderscale,
           npcComplexity, resolution, fullScreen, fpsLimit, vsync, camSensitivity, currTime, currDay, languageUsed,
           timeStamp, controlBtnSaveDataList, claimItemList, redeemedCodesList, randomizedRedeemCodesList,
           buyableUnlockedList, oneTimePopUpShown, oneTimePopUpNotRead, uniqueQuestInteractableList, dailyStringList,
           genericThrowableSystemList, unlockedFanArtList, playerMarkedQuestID, playerMarkerPos,
           playerMarkerSceneNameLocation, moneyTicket, moneyCoin, sideQuestCompleted, genericFloatWithIdList,
           achievementDataList, easterEggList, adCounter, adTimeStamp, adLevel, adProgress, adCounterExtra,
           adTimeStampExtra, adLevelExtra, adProgressExtra);
    FIELDS(totalLevelXP, currHealth, currMaxHealth, isLanoraOpen, totalRatingXP, foodMachinesDataList,
           motorSaveDataList, unlockedSkillList, itemOnDeliveryList, staffDataList, lanoraName, lanoraNameColor,
           equippedSignId, unlockedSignId, lanoraUpgradeUnlockedList, unlockedLanoraSkinList, equippedLanoraSkin,
           unlockedRumahSkinList, equippedRumahSkin, gameShopShelfDataList, spawnedStainList,
           coinArcadeSpawnedStainList, digitalBankStoredMoney, digitalBankCurrTier, digitalBankCurrTimer,
           minigameMathCoin, paintableSurfaceDataList, handItemsList, globalBagItemsList, groundItemsList,
           questBagItemsList, chestDataList, maxBagSlot, bagUpgradeTier, activeEventsList, eventTimerList,
           landPlantList, toolsDataList, isPlayerInJail, casinoCounterPlay, casinoCounterWin, casinoClosed,
           hasExploitedCasino, cooldownsList, demolishObjectList, isTutorialFinished);
}

// Sets only what differs from the record's own defaults; every list is left as a fresh record has
// it.
PlayerData_Storage PlayerData_Storage::NewGame() {
    PlayerData_Storage data;
    data.lastSavedVersion = "0";
    data.playerName = "default-name";
    data.npcComplexity = 1;
    data.money = 1500;
    data.bgmVol = 0.75f;
    data.sfxVol = 1;
    data.textureQuality = 1;
    data.renderscale = 0.5f;
    data.resolution = -1;
    data.fullScreen = true;
    data.vsync = 1;
    data.camSensitivity = 0.25f;
    data.currTime = 8;
    data.currHealth = 100;
    data.currMaxHealth = 100;
    data.isLanoraOpen = true;
    data.lanoraName = "Lanora";
    data.lanoraNameColor = "#000000";
    data.maxBagSlot = 12;
    return data;
}

void PlayerData_Storage::SaveGenericFloatWithId(const std::string& id, float value) {
    if (id.empty()) return;
    // Removes all entries of this id before adding the new one, so that a lookup, which takes the
    // first match, can't find an old value.
    std::erase_if(genericFloatWithIdList, [&](const auto& one) { return one.floatId == id; });
    genericFloatWithIdList.push_back({id, value});
}

float PlayerData_Storage::LoadGenericFloatWithId(const std::string& id) const {
    auto found = std::ranges::find(genericFloatWithIdList, id, &GenericFloatWithIdSaveData::floatId);
    // The condition covers both tests: an empty id and an unknown one give 0. A caller can't tell
    // that from a stored 0, so a value that starts at 0 needs no entry.
    return id.empty() || found == genericFloatWithIdList.end() ? 0 : found->floatValue;
}

// --- the cloud's text of the same record ---

namespace {

// The item records under their cloud keys. Same data, other names.
struct CloudBagItem : ItemDataWithPropertiesSaveData {
    RECORD(CloudBagItem);
    CloudBagItem() = default;
    CloudBagItem(const ItemDataWithPropertiesSaveData& item) : ItemDataWithPropertiesSaveData(item) {}
};
struct CloudPlacedItem : ItemGroundedWithPropertiesSaveData {
    RECORD(CloudPlacedItem);
    CloudPlacedItem() = default;
    CloudPlacedItem(const ItemGroundedWithPropertiesSaveData& item) : ItemGroundedWithPropertiesSaveData(item) {}
};
// Doesn't derive from the local chest, because its items must be of the Cloud type for their keys
// to change as well. The constructor and the conversion operator each list the members, so a new
// one has to be added to both and to the description below.
struct CloudChest {
    RECORD(CloudChest);
    std::string ChestID;
    std::vector<CloudBagItem> ListChestItem;
    CloudChest() = default;
    CloudChest(const ChestSaveData& chest)
        : ChestID(chest.ChestID), ListChestItem(chest.ListChestItem.begin(), chest.ListChestItem.end()) {}
    operator ChestSaveData() const { return {ChestID, {ListChestItem.begin(), ListChestItem.end()}}; }
};
// Built like CloudChest and for the same reason: the items within the scene need the cloud's keys
// too.
struct CloudScene {
    RECORD(CloudScene);
    std::string sceneName;
    std::vector<CloudPlacedItem> groundItemList;
    CloudScene() = default;
    CloudScene(const ItemGroundedWithSceneName& scene)
        : sceneName(scene.sceneName), groundItemList(scene.groundItemList.begin(), scene.groundItemList.end()) {}
    operator ItemGroundedWithSceneName() const { return {sceneName, {groundItemList.begin(), groundItemList.end()}}; }
};

DESCRIBE(CloudBagItem) {
    FIELD_AS(ItemID, "itemID");
    FIELD_AS(ItemSlot, "itemSlot");
    FIELD_AS(ItemProperties, "itemProperties");
}
DESCRIBE(CloudPlacedItem) {
    FIELD_AS(ItemID, "itemID");
    FIELDS(LocalPosition, LocalEulerAngle);
    // The member's spelling differs from the key. The text of the cloud depends on the key alone.
    FIELD_AS(ItemPropeties, "itemProperties");
}
DESCRIBE(CloudChest) {
    FIELDS(ChestID, ListChestItem);
}
DESCRIBE(CloudScene) {
    FIELDS(sceneName, groundItemList);
}

/// A list of Local records that reads and writes as one of Cloud records.
template <class Local, class Cloud>
const engine::ValueType* ListAs() {
    // Built once for each pair of types and kept for good, since the field descriptions hold a
    // pointer to it.
    static const engine::ValueType type = [] {
        // Starts as a copy of the local list's type, so everything but reading and writing stays
        // as it is there.
        engine::ValueType changed = engine::ValueTypeOf<std::vector<Local>>();
        changed.read = [](void* value, const engine::Reader& in) {
            std::vector<Cloud> cloud;
            // The list is replaced even when reading fails, with whatever was read until then; the
            // result tells the caller whether to use it.
            bool good = engine::Codec<std::vector<Cloud>>::Read(cloud, in);
            static_cast<std::vector<Local>*>(value)->assign(cloud.begin(), cloud.end());
            return good;
        };
        changed.write = [](const void* value, engine::Writer& out) {
            const auto& local = *static_cast<const std::vector<Local>*>(value);
            // The braces build a temporary list of Cloud records from the local ones, which is
            // then written under the cloud's keys.
            engine::Codec<std::vector<Cloud>>::Write({local.begin(), local.end()}, out);
        };
        return changed;
    }();
    return &type;
}

}  // namespace

DESCRIBE(PlayerData_Storage_Raw) {
    engine::FieldInfo totalLevelXP;
    // Each field is taken as a copy, so exchanging its type here leaves the local description
    // unchanged.
    for (engine::FieldInfo field : PlayerData_Storage::StaticType().fields) {
        const std::string& name = field.name;
        // These two never enter the cloud's text, so a record read from it says nothing about
        // them.
        if (name == "randomizedRedeemCodesList" || name == "isLanoraOpen") continue;
        if (name == "totalLevelXP") {
            // Held back until currMaxHealth has been added. The local order totalLevelXP,
            // currHealth, currMaxHealth becomes currHealth, currMaxHealth, totalLevelXP.
            totalLevelXP = field;
            continue;
        }
        if (name == "handItemsList" || name == "globalBagItemsList" || name == "questBagItemsList") {
            field.type = ListAs<ItemDataWithPropertiesSaveData, CloudBagItem>();
        } else if (name == "groundItemsList") {
            field.type = ListAs<ItemGroundedWithSceneName, CloudScene>();
        } else if (name == "chestDataList") {
            field.type = ListAs<ChestSaveData, CloudChest>();
        }
        type.fields.push_back(field);
        // Relies on totalLevelXP standing before currMaxHealth in the local description; the other
        // way round, an empty field would be added here and the real one lost.
        if (name == "currMaxHealth") type.fields.push_back(totalLevelXP);
    }
}
