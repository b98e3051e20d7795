// All progress and settings of the player: the one document that the save file holds.
//
// A key that is missing from a text reads as the zero value here; what a new game begins with is told by
// NewGame(). Field names and order are the save's format: add at the end, never rename.
#pragma once

#include "core/language/Language.h"
#include "persistence/SaveRecords.h"

struct PlayerData_Storage {
    RECORD(PlayerData_Storage);

    std::string lastSavedVersion;  ///< version of the game that wrote the save
    bool isLoggedIn = false;       ///< to the cloud service
    std::string loggedInUserId;    ///< the cloud account this progress belongs to
    std::string playerName;        ///< the key is "name"
    int gender = 0;                ///< Gender
    int handTypeIdx = 0;
    int skinColorIdx = 0;
    float money = 0;    ///< Lp; while a game runs, GameManager has the current amounts
    float moneyMp = 0;  ///< Crystal
    int mainQuestCompleted = 0;
    std::vector<Quest_Data> questDataList;
    float bgmVol = 0;  ///< 0 to 1
    float sfxVol = 0;  ///< 0 to 1
    int graphicQuality = 0;
    int textureQuality = 0;
    int antiAliasing = 0;
    int lighting = 0;
    int postProcess = 0;
    int shadow = 0;
    int viewDistance = 0;  ///< 0 near, 1 medium, 2 far
    float renderscale = 0;
    int npcComplexity = 0;
    int resolution = 0;  ///< -1: none chosen
    bool fullScreen = false;
    int fpsLimit = 0;
    int vsync = 0;
    float camSensitivity = 0;
    float currTime = 0;  ///< hours
    int currDay = 0;     ///< DayID
    Language languageUsed = Language::English;
    std::string timeStamp;
    std::vector<ControlButtonSaveData> controlBtnSaveDataList;
    std::vector<ClaimItem> claimItemList;
    std::vector<std::string> redeemedCodesList;  ///< reward ids
    std::vector<RandomizedRedeemCodeSaveData> randomizedRedeemCodesList;
    std::vector<std::string> buyableUnlockedList;  ///< UnlockEnum names
    std::vector<int> oneTimePopUpShown;            ///< OneTimePopUpTypeEnum
    std::vector<int> oneTimePopUpNotRead;
    std::vector<std::string> uniqueQuestInteractableList;
    std::vector<std::string> dailyStringList;  ///< once-per-day markers
    std::vector<GenericThrowableSystemSaveData> genericThrowableSystemList;
    std::vector<std::string> unlockedFanArtList;
    std::string playerMarkedQuestID;
    SaveVec3 playerMarkerPos;
    std::string playerMarkerSceneNameLocation;
    float moneyTicket = 0;
    float moneyCoin = 0;
    int sideQuestCompleted = 0;
    std::vector<GenericFloatWithIdSaveData> genericFloatWithIdList;
    std::vector<SaveAchievementData> achievementDataList;
    std::vector<std::string> easterEggList;
    int adCounter = 0;
    std::string adTimeStamp;
    int adLevel = 0;
    int adProgress = 0;
    int adCounterExtra = 0;
    std::string adTimeStampExtra;
    int adLevelExtra = 0;
    int adProgressExtra = 0;
    float totalLevelXP = 0;
    float currHealth = 0;
    float currMaxHealth = 0;
    bool isLanoraOpen = false;
    float totalRatingXP = 0;
    std::vector<FoodMachineSaveData> foodMachinesDataList;
    std::vector<MotorcycleSaveData> motorSaveDataList;
    std::vector<std::string> unlockedSkillList;  ///< SkillIDEnum names
    std::vector<ItemOnDeliverySaveData> itemOnDeliveryList;
    std::vector<StaffSaveData> staffDataList;
    std::string lanoraName;
    std::string lanoraNameColor;  ///< "#rrggbb"
    std::string equippedSignId;
    std::vector<std::string> unlockedSignId;
    std::vector<std::string> lanoraUpgradeUnlockedList;  ///< LanoraRoomIDEnum names
    std::vector<std::string> unlockedLanoraSkinList;
    std::string equippedLanoraSkin;
    std::vector<std::string> unlockedRumahSkinList;
    std::string equippedRumahSkin;
    std::vector<ShelfSaveData> gameShopShelfDataList;
    std::vector<StainSaveData> spawnedStainList;
    std::vector<StainSaveData> coinArcadeSpawnedStainList;
    float digitalBankStoredMoney = 0;
    int digitalBankCurrTier = 0;
    float digitalBankCurrTimer = 0;
    float minigameMathCoin = 0;
    std::vector<PaintableSurfaceSaveData> paintableSurfaceDataList;
    std::vector<ItemDataWithPropertiesSaveData> handItemsList;
    std::vector<ItemDataWithPropertiesSaveData> globalBagItemsList;
    std::vector<ItemGroundedWithSceneName> groundItemsList;
    std::vector<ItemDataWithPropertiesSaveData> questBagItemsList;
    std::vector<ChestSaveData> chestDataList;
    int maxBagSlot = 0;
    int bagUpgradeTier = 0;
    std::vector<std::string> activeEventsList;
    std::vector<std::string> eventTimerList;
    std::vector<LandSaveData> landPlantList;
    std::vector<ToolsSaveData> toolsDataList;
    bool isPlayerInJail = false;
    int casinoCounterPlay = 0;
    int casinoCounterWin = 0;
    bool casinoClosed = false;
    bool hasExploitedCasino = false;
    std::vector<CooldownSaveData> cooldownsList;
    std::vector<DemolishObjectSaveData> demolishObjectList;
    bool isTutorialFinished = false;

    /// What a new game begins with.
    static PlayerData_Storage NewGame();

    /// For whatever remembers one number, by its id. The one saved last is the last of the list.
    void SaveGenericFloatWithId(const std::string& id, float value);
    float LoadGenericFloatWithId(const std::string& id) const;  ///< 0 when unknown
};

/// The same progress as the cloud slot holds it: without the generated coupon codes and the venue's open
/// flag, with other keys for items. Only its text differs, so that there is one list of fields.
struct PlayerData_Storage_Raw : PlayerData_Storage {
    RECORD(PlayerData_Storage_Raw);
    PlayerData_Storage_Raw() = default;
    explicit PlayerData_Storage_Raw(PlayerData_Storage data) : PlayerData_Storage(std::move(data)) {}
};
