// Saving: what is collected from the managers of the scene, and how the record is written.
#include <ctime>

#include "core/GameManager.h"
#include "core/LevelXPManager.h"
#include "engine/Log.h"
#include "events/CooldownManager.h"
#include "events/DayNightManager.h"
#include "events/EventChanceSpawnStains.h"
#include "events/EventManager.h"
#include "interaction/PlacedObjectStorage.h"
#include "interaction/tools/ToolsManager.h"
#include "items/InventoryManager.h"
#include "items/chests/ChestSceneInstance.h"
#include "persistence/LocalSaveFile.h"
#include "persistence/OfflineDataManager.h"
#include "persistence/SettingsScript.h"
#include "platform/Application.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerScript.h"
#include "player/controller/RebindSaveLoad.h"
#include "quests/QuestManager.h"
#include "ui/GameUIScreensManager.h"
#include "ui/UIUtilityManager.h"
#include "ui/controls/ControlSetupMenu.h"
#include "venue_services/BagUpgradeManager.h"
#include "venue_services/FoodMachinesManager.h"
#include "venue_services/LanoraUpgradeManager.h"
#include "venue_services/OnlineDeliveryManager.h"
#include "venue/DigitalBankSystem.h"
#include "venue/LanoraManager.h"
#include "venue_services/RatingManager.h"
#include "venue_services/SkillManager.h"
#include "venue_services/sign/LanoraCustomizeSystem.h"
#include "venue_services/skins/LanoraSkinManager.h"
#include "venue_services/skins/RumahSkinManager.h"
#include "venue_services/staff/StaffManager.h"
#include "world/achievements/AchievementManager.h"

namespace {

using Collect = std::function<void(OfflineDataManager&)>;

/// Only when the scene has the manager. A fault in one keeps what the hub held of it, and the others go on.
template <class Manager>
Collect From(void (*collect)(Manager& manager, OfflineDataManager& hub)) {
    return [collect](OfflineDataManager& hub) {
        if (!Manager::HasInstance()) return;
        Ref<Manager> manager = Manager::Instance();
        World::Guard(manager.Get(), "Save", [&] { collect(*manager, hub); });
    };
}

/// In this order: quests, achievements, key bindings, bags with the placed objects, bag upgrade, chests, plants,
/// cooldowns, control layout and coupons, painted surfaces, tools, casino, skills, deliveries, staff, venue,
/// motorcycles, venue sign, rooms, venue skin, house skin, events, game shop.
const std::vector<Collect>& Collections() {
    static const std::vector<Collect> all{
        From<QuestManager>([](QuestManager& quests, OfflineDataManager&) { quests.SaveQuestData(); }),
        From<AchievementManager>([](AchievementManager& achievements, OfflineDataManager& hub) {
            if (achievements.IsLoaded()) hub.achievementDataList = achievements.Save();
        }),
        From<SettingsScript>([](SettingsScript& settings, OfflineDataManager&) {
            if (settings.rebindSaveLoadScript) settings.rebindSaveLoadScript->OnSaveBindings();
        }),
        From<InventoryManager>([](InventoryManager& inventory, OfflineDataManager& hub) {
            using Type = InventoryManager::InventoryTypeEnum;
            hub.handItemsList = inventory.SaveListItem(Type::Hand);
            hub.globalBagItemsList = inventory.SaveListItem(Type::GlobalBag);
            hub.questBagItemsList = inventory.SaveListItem(Type::QuestBag);
            hub.maxBagSlot = inventory.SaveListItemSlotAmount(Type::GlobalBag);
        }),
        From<PlacedObjectStorage>([](PlacedObjectStorage& storage, OfflineDataManager& hub) {
            if (auto placed = storage.SaveListGroundedItem()) hub.SaveListItemGround(storage.SceneName(), std::move(*placed));
        }),
        From<BagUpgradeManager>([](BagUpgradeManager& bag, OfflineDataManager& hub) { hub.bagUpgradeTier = bag.Save(); }),
        From<ChestSceneInstance>([](ChestSceneInstance& chests, OfflineDataManager& hub) { hub.SaveChest(chests.SaveListChest()); }),
        From<CooldownManager>([](CooldownManager& cooldowns, OfflineDataManager& hub) { hub.cooldownsList = cooldowns.SaveCooldowns(); }),
        From<GameUIScreensManager>([](GameUIScreensManager& screens, OfflineDataManager& hub) {
            if (screens.controlSetupMenu) hub.controlBtnSaveDataList = screens.controlSetupMenu->SaveControl();
        }),
        From<ToolsManager>([](ToolsManager& tools, OfflineDataManager& hub) { hub.toolsDataList = tools.Save(); }),
        From<SkillManager>([](SkillManager& skills, OfflineDataManager& hub) { hub.unlockedSkillList = skills.SaveUnlockedSkills(); }),
        From<OnlineDeliveryManager>([](OnlineDeliveryManager& deliveries, OfflineDataManager& hub) {
            hub.itemOnDeliveryList = deliveries.SaveItemOnDelivery();
        }),
        From<StaffManager>([](StaffManager& staff, OfflineDataManager& hub) { hub.staffDataList = staff.SaveStaff(); }),
        From<FoodMachinesManager>([](FoodMachinesManager& kitchen, OfflineDataManager& hub) {
            hub.foodMachinesDataList = kitchen.Save();
        }),
        From<LanoraManager>([](LanoraManager& venue, OfflineDataManager& hub) {
            if (venue.spawnStainManager) hub.spawnedStainList = venue.spawnStainManager->Save();
            if (!venue.bankSystem) return;
            hub.digitalBankStoredMoney = venue.bankSystem->currStoredMoney;
            hub.digitalBankCurrTier = venue.bankSystem->currTier;
            hub.digitalBankCurrTimer = venue.bankSystem->timer;
        }),
        From<LanoraCustomizeSystem>([](LanoraCustomizeSystem& sign, OfflineDataManager& hub) {
            hub.equippedSignId = sign.SaveEquipedSign();
            hub.unlockedSignId = sign.SaveListOwnedSign();
        }),
        From<LanoraUpgradeManager>([](LanoraUpgradeManager& rooms, OfflineDataManager& hub) {
            hub.lanoraUpgradeUnlockedList = rooms.Save();
        }),
        From<LanoraSkinManager>([](LanoraSkinManager& skins, OfflineDataManager& hub) { hub.equippedLanoraSkin = skins.Save(); }),
        From<RumahSkinManager>([](RumahSkinManager& skins, OfflineDataManager& hub) { hub.equippedRumahSkin = skins.Save(); }),
        From<EventManager>([](EventManager& events, OfflineDataManager& hub) {
            hub.eventTimerList = events.SaveStandbyTimers();
            hub.activeEventsList = events.SaveActiveEvents();
        }),
    };
    return all;
}

/// The live values that are copied at every save of a loaded game, also when nothing is collected.
const std::vector<Collect>& GeneralValues() {
    static const std::vector<Collect> all{
        From<GameManager>([](GameManager& game, OfflineDataManager& hub) {
            hub.money = game.moneyLp();
            hub.moneyMp = game.moneyCrystal();
            hub.moneyTicket = game.moneyTicket();
            hub.moneyCoin = game.moneyCoin();
        }),
        From<LanoraManager>([](LanoraManager& venue, OfflineDataManager& hub) { hub.isLanoraOpen = venue.IsLanoraOpen(); }),
        From<LevelXPManager>([](LevelXPManager& level, OfflineDataManager& hub) { hub.totalLevelXP = level.totalXP; }),
        From<RatingManager>([](RatingManager& rating, OfflineDataManager& hub) { hub.totalRatingXP = rating.totalXP; }),
        From<DayNightManager>([](DayNightManager& clock, OfflineDataManager& hub) {
            hub.currTime = clock.timeOfDay;
            hub.currDay = int(clock.dayID);
        }),
        From<PlayerScript>([](PlayerScript& player, OfflineDataManager& hub) {
            if (!player.playerHealth) return;
            hub.currHealth = player.playerHealth->SaveHealth();
            hub.currMaxHealth = player.playerHealth->SaveMaxHealth();
        }),
    };
    return all;
}

std::tm LocalTime() {
    std::time_t now = std::time(nullptr);
    std::tm local{};
    localtime_r(&now, &local);
    return local;
}

/// "31/12/2025 18:05:09 PM"
std::string LongTimeStamp() {
    std::tm now = LocalTime();
    return fmt::format("{:02}/{:02}/{:04} {:02}:{:02}:{:02} {}", now.tm_mday, now.tm_mon + 1, now.tm_year + 1900,
                       now.tm_hour, now.tm_min, now.tm_sec, now.tm_hour < 12 ? "AM" : "PM");
}

/// "31-12-2025"
std::string Date() {
    std::tm now = LocalTime();
    return fmt::format("{:02}-{:02}-{:04}", now.tm_mday, now.tm_mon + 1, now.tm_year + 1900);
}

bool IsGameLoaded() {
    return GameManager::HasInstance() && GameManager::Instance()->isFinishLoading;
}

}  // namespace

void OfflineDataManager::SaveAllData(bool getAllData, bool saveToCloud, bool showAutoSaveIcon) {
    if (QuestManager::IsTutorialRunning()) return;
    if (IsGameLoaded()) GameManager::Instance()->LoadNewManagers();
    if (getAllData && IsGameLoaded()) CollectFromManagers();
    SaveGeneral(showAutoSaveIcon);
    SaveData(saveToCloud);
}

void OfflineDataManager::CollectFromManagers() {
    for (const Collect& collect : Collections()) collect(*this);
}

void OfflineDataManager::SaveGeneral(bool showAutoSaveIcon) {
    constexpr float kIconShown = 2;  // seconds
    lastSavedVersion = Application::Get().Version();
    timeStamp = LongTimeStamp();
    if (!IsGameLoaded()) return;
    for (const Collect& collect : GeneralValues()) collect(*this);
    if (showAutoSaveIcon) UIUtilityManager::Instance()->ShowAutoSaveIcon(kIconShown);
}

void OfflineDataManager::SaveData(bool saveToCloud) {
    // The file holds the date alone; the hub and the cloud keep the long form.
    std::string longForm = std::exchange(timeStamp, Date());
    SaveDataLocally(ToText<PlayerData_Storage>(*this));
    timeStamp = std::move(longForm);
    if (saveToCloud) SaveToCloud();
    isSaveRequired = false;
    if (GameManager::HasInstance()) GameManager::Instance()->ResetAutoSaveTimer();
}

void OfflineDataManager::AutoSave() {
    if (isSaveRequired || LocalSaveFile::HasFailed()) SaveAllData(true, false, false);
}
