// What every manager of a scene receives from the save when the scene starts.
#include <algorithm>

#include "core/GameManager.h"
#include "core/LevelXPManager.h"
#include "core/sound/AudioManager.h"
#include "events/CooldownManager.h"
#include "events/DayNightManager.h"
#include "events/EventChanceSpawnStains.h"
#include "events/EventManager.h"
#include "interaction/tools/ToolsManager.h"
#include "items/InventoryManager.h"
#include "items/chests/ChestSceneInstance.h"
#include "items/coupons/RedeemCodeScript.h"
#include "persistence/OfflineDataManager.h"
#include "persistence/SettingsScript.h"
#include "platform/Analytics.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerScript.h"
#include "quests/QuestManager.h"
#include "ui/GameUIScreensManager.h"
#include "ui/controls/ControlSetupMenu.h"
#include "venue/DigitalBankSystem.h"
#include "venue/LanoraManager.h"
#include "venue/PcOpScreen.h"
#include "venue_services/BagUpgradeManager.h"
#include "venue_services/FoodMachinesManager.h"
#include "venue_services/LanoraUpgradeManager.h"
#include "venue_services/OnlineDeliveryManager.h"
#include "venue_services/PlayerHandChangeSystem.h"
#include "venue_services/RatingManager.h"
#include "venue_services/SkillManager.h"
#include "venue_services/staff/StaffManager.h"
#include "venue_services/sign/LanoraCustomizeSystem.h"
#include "venue_services/skins/LanoraSkinManager.h"
#include "venue_services/skins/RumahSkinManager.h"
#include "world/MoneyHUDDisplayScript.h"
#include "world/achievements/AchievementManager.h"
#include "world/map/MapScreenScript.h"

namespace {

/// Hands the saved state to a manager, unless it is the one that has it already.
using Push = std::function<void(OfflineDataManager&, Ref<Component>& loaded)>;

/// Only when the manager exists: none is made here. A fault in one doesn't keep the others from loading.
template <class Manager>
Push To(void (*push)(Manager& manager, OfflineDataManager& hub)) {
    return [push](OfflineDataManager& hub, Ref<Component>& loaded) {
        // Asked before Instance(), which could make a manager that the scene doesn't have.
        if (!Manager::HasInstance()) return;
        Ref<Manager> manager = Manager::Instance();
        // The slot remembers which manager was loaded, not merely that one was. A manager that has
        // replaced an earlier one compares unequal and gets the saved state as well.
        if (loaded == manager) return;
        loaded = manager;  // first, since loading may ask for further managers, which load in turn
        // The slot is already set at this point, so a load that fails isn't tried again for the
        // same manager in a later pass.
        World::Guard(manager.Get(), "Load", [&] { push(*manager, hub); });
    };
}

/// The order matters, since some read others while they load: money, level, clock, rating, quests, skills, rooms,
/// bags, bag upgrade, achievements, screens, map, tools, player, cooldowns, chests, painted surfaces, casino,
/// plants, deliveries, venue, venue skin, house skin, staff, motorcycles, venue sign, events, game shop, and last
/// the venue's upgrade achievement.
const std::vector<Push>& Pushes() {
    // Built once, on the first call. An entry's position is also its index in loadedManagers, so
    // the order has to stay the same while the game runs. The lambdas capture nothing, which lets
    // them convert to the plain function pointer that To takes.
    static const std::vector<Push> all{
        To<GameManager>([](GameManager& game, OfflineDataManager& hub) {
            // A negative saved amount starts as 0, so -250 becomes 0. The other three currencies
            // are handed over as they were saved.
            game.SetMoneyLp(std::max(0.f, hub.money));
            game.SetMoneyCrystal(hub.moneyMp);
            game.SetMoneyTicket(hub.moneyTicket);
            game.SetMoneyCoin(hub.moneyCoin);
        }),
        To<LevelXPManager>([](LevelXPManager& level, OfflineDataManager& hub) { level.LoadLevel(hub.totalLevelXP); }),
        To<DayNightManager>([](DayNightManager& clock, OfflineDataManager& hub) { clock.Load(hub.currTime, hub.currDay); }),
        To<RatingManager>([](RatingManager& rating, OfflineDataManager& hub) { rating.LoadLevel(hub.totalRatingXP); }),
        To<QuestManager>([](QuestManager& quests, OfflineDataManager& hub) { quests.LoadQuestData(hub.questDataList); }),
        To<SkillManager>([](SkillManager& skills, OfflineDataManager& hub) { skills.LoadUnlockedSkills(hub.unlockedSkillList); }),
        To<LanoraUpgradeManager>([](LanoraUpgradeManager& rooms, OfflineDataManager& hub) {
            rooms.Load(hub.lanoraUpgradeUnlockedList);
        }),
        To<InventoryManager>([](InventoryManager& inventory, OfflineDataManager& hub) { inventory.Load(hub); }),
        To<BagUpgradeManager>([](BagUpgradeManager& bag, OfflineDataManager& hub) { bag.Load(hub.bagUpgradeTier); }),
        To<AchievementManager>([](AchievementManager& achievements, OfflineDataManager& hub) {
            achievements.Load(hub.achievementDataList);
        }),
        To<GameUIScreensManager>([](GameUIScreensManager& screens, OfflineDataManager& hub) {
            if (screens.settingsScreen) screens.settingsScreen->LoadSetting();
            // The money entry heads the list, so the saved amounts have been handed over before
            // these displays initialise. Either display may be absent.
            for (auto& money : {screens.moneyDisplayHUD, screens.hudCurrencyDisplay}) {
                if (money) money->Init();
            }
            if (screens.controlSetupMenu) screens.controlSetupMenu->LoadControl(hub.controlBtnSaveDataList);
            if (screens.pcOpScreen && screens.pcOpScreen->redeemCodeScreen) {
                Ref<RedeemCodeScript> codes = screens.pcOpScreen->redeemCodeScreen;
                codes->Load(hub.randomizedRedeemCodesList);
                hub.randomizedRedeemCodesList = codes->Save();  // the next scene shows the same, saved or not
            }
        }),
        To<MapScreenScript>([](MapScreenScript& map, OfflineDataManager&) { map.Init(); }),
        To<ToolsManager>([](ToolsManager& tools, OfflineDataManager& hub) { tools.Load(hub.toolsDataList); }),
        To<PlayerScript>([](PlayerScript& player, OfflineDataManager& hub) {
            if (player.pickupScript) player.pickupScript->LoadObjectsInHand();
            if (player.playerHealth) {
                // The maximum goes first, so that the saved one is in place when the current
                // health is loaded.
                player.playerHealth->LoadMaxHealth(hub.currMaxHealth);
                player.playerHealth->LoadHealth(hub.currHealth);
            }
            if (player.playerHandChangeSystem) player.playerHandChangeSystem->LoadCurrentHandSkin();
        }),
        To<CooldownManager>([](CooldownManager& cooldowns, OfflineDataManager& hub) { cooldowns.LoadCooldowns(hub.cooldownsList); }),
        To<ChestSceneInstance>([](ChestSceneInstance& chests, OfflineDataManager& hub) { chests.LoadListChest(hub.chestDataList); }),
        To<OnlineDeliveryManager>([](OnlineDeliveryManager& deliveries, OfflineDataManager& hub) {
            deliveries.LoadItemOnDelivery(hub.itemOnDeliveryList);
        }),
        To<LanoraManager>([](LanoraManager& venue, OfflineDataManager& hub) {
            venue.SetIsLanoraOpen(hub.isLanoraOpen);
            if (venue.spawnStainManager) venue.spawnStainManager->Load(hub.spawnedStainList);
            // Leaves the whole entry, not just the bank's part: a step added below here would be
            // skipped in a venue without a bank.
            if (!venue.bankSystem) return;
            venue.bankSystem->currStoredMoney = hub.digitalBankStoredMoney;
            venue.bankSystem->timer = hub.digitalBankCurrTimer;
            // Comes after the stored money and the timer, so both hold their saved values while
            // the tier loads.
            venue.bankSystem->LoadTier(hub.digitalBankCurrTier);
        }),
        To<FoodMachinesManager>([](FoodMachinesManager& kitchen, OfflineDataManager& hub) {
            kitchen.Load(hub.foodMachinesDataList);
        }),
        To<LanoraSkinManager>([](LanoraSkinManager& skins, OfflineDataManager& hub) { skins.Load(hub.equippedLanoraSkin); }),
        To<RumahSkinManager>([](RumahSkinManager& skins, OfflineDataManager& hub) { skins.Load(hub.equippedRumahSkin); }),
        To<StaffManager>([](StaffManager& staff, OfflineDataManager& hub) { staff.LoadStaff(hub.staffDataList); }),
        To<LanoraCustomizeSystem>([](LanoraCustomizeSystem& sign, OfflineDataManager& hub) {
            // The owned signs are handed over before the equipped one, so the sign system knows
            // what is owned when it equips.
            sign.LoadListOwnedStudioSign(hub.unlockedSignId);
            sign.LoadEquipedSign(hub.equippedSignId);
        }),
        To<EventManager>([](EventManager& events, OfflineDataManager& hub) {
            events.LoadActiveEvents(hub.activeEventsList);
            events.LoadStandbyTimers(hub.eventTimerList);
        }),
    };
    return all;
}

}  // namespace

// Loads the managers within this call when the save has been read already, else leaves that to a
// routine that waits for it. Analytics starts in both cases and doesn't wait for the save.
void GameManager::OnStarted() {
    if (OfflineDataManager::Instance()->hasFinishedLoadSaveFile) {
        Initialize();
    } else {
        StartRoutine(InitializeWhenSaveIsRead());
    }
    Analytics::Get().Initialise();
}

Routine GameManager::InitializeWhenSaveIsRead() {
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    // The condition carries its own copy of the hub's Ref instead of a reference to the local
    // variable.
    co_await Until([hub] { return hub->hasFinishedLoadSaveFile; });
    Initialize();
}

// Runs through the whole list, yet only managers that are new or replaced since the last pass
// receive anything, because the slots in loadedManagers make the others return early. That is why
// it can be called again at any time after the start.
void GameManager::LoadNewManagers() {
    const std::vector<Push>& pushes = Pushes();
    // Empty slots from the first call mean "not loaded yet". Later calls ask for the same size, so
    // a nested pass leaves the slots where they are, and the references that an outer pass holds
    // to them stay valid.
    loadedManagers.resize(pushes.size());
    OfflineDataManager& hub = *OfflineDataManager::Instance();
    // Passes can nest once the start is over. If loading entry 4 makes the manager of entry 20,
    // the inner pass skips 4, whose slot is set, and loads 20; the outer pass then reaches 20 and
    // finds it done.
    for (size_t i = 0; i < pushes.size(); ++i) pushes[i](hub, loadedManagers[i]);
}

void core::LoadMadeManager() {
    // Asks HasInstance first, so that making some other manager doesn't bring a GameManager into
    // being. Before the start pass has finished nothing happens here, since the save may not have
    // been read yet.
    if (GameManager::HasInstance() && GameManager::Instance()->isFinishLoading) GameManager::Instance()->LoadNewManagers();
}

// Loads the managers, then starts the music, then settles the compensation. It must not run before
// the save has been read, which both paths in OnStarted see to.
void GameManager::Initialize() {
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    LoadNewManagers();
    // Set only after the pass. Until then LoadMadeManager does nothing, and a manager made during
    // the pass is loaded by it if its entry is still to come. From here on, newly made managers
    // trigger a pass of their own.
    isFinishLoading = true;
    // Without a clock in the scene no music is started here, and there is no change of day and
    // night to follow.
    if (DayNightManager::HasInstance()) {
        AudioManager::Instance()->ResumeBGM();
        currBGMAreaEnum = thisSceneDefaultBGMArea;
        PlaySceneBGM();
        // PlaySceneBGM has run once for the present time of day; these two run it again whenever
        // day or night begins.
        DayNightManager::Instance()->OnDayStartEvent.Add(this, &GameManager::PlaySceneBGM);
        DayNightManager::Instance()->OnNightStartEvent.Add(this, &GameManager::PlaySceneBGM);
    }
    // Has to follow the pass, since it asks which quests were claimed and the quests learn that
    // from the save.
    CompensateOnce();
}

/// Players who had finished that quest before its reward existed may take the money once.
void GameManager::CompensateOnce() {
    // Both names end up in the save, so renaming kChecked would make the check run again for
    // players who have had it.
    constexpr const char *kChecked = "KompensasiBlueprintCheckOnce", *kCanTake = "KompensasiBlueprintCanTakeMoney";
    // Returns without setting a marker, so the check is still open for a later scene that has
    // quests.
    if (!QuestManager::HasInstance()) return;
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    if (hub->HasMarker(kChecked)) return;
    // A player who has claimed the quest gets both markers, any other only kChecked. Claiming it
    // after this check therefore no longer adds kCanTake here.
    if (QuestManager::Instance()->IsCompletedQuestClaimed("Story4-26")) hub->easterEggList.push_back(kCanTake);
    hub->easterEggList.push_back(kChecked);
    // Saves once, after both markers are in the list, so the permission and the note that the
    // check is done are stored together.
    hub->SaveAllData(false, false, false);
}
