/*
 * Shows what can be bought for the venue on three tabs and passes purchases on to the managers and
 * shelves that own the state. OpenMenu checks the conditions, then Refresh fills the cards from
 * that state and the first tab is chosen. The cards call BuyRoom, BuyMachine or BuyShelf, after
 * which Refresh reads everything again; the screen keeps no copy of prices or tiers. It also hands
 * out a single compensation, guarded by two markers in the save.
 */
#include "venue_services/LanoraUpgradeScreenUI.h"

#include <algorithm>

#include "core/GameManager.h"
#include "items/RewardData.h"
#include "persistence/OfflineDataManager.h"
#include "quests/QuestManager.h"
#include "ui/GameUIScreensManager.h"
#include "ui/PopupTextManager.h"
#include "ui/widgets/UITabButton.h"
#include "venue/PcOpScreen.h"
#include "venue_services/LanoraUpgradePanelUI.h"
#include "venue_services/gameshop/GameShopManager.h"

DESCRIBE(LanoraUpgradeScreenUI) {
    FIELDS(tabButtons, lanoraUpgradePanel, foodMachinePanel, gameShopUpgradePanel, foodMachineLockedPanel,
           gameShopLockedPanel, roomGridParent, foodMachineGridParent, gameShopGridParent, cardPrefab, _btnKompensasi);
    OPERATIONS(OnClickSwitchTab, KompensasiBlueprint);
}

void LanoraUpgradeScreenUI::OpenMenu() {
    // While the tutorial runs, the screen stays shut until the reward of quest Story0-9 has been
    // claimed.
    if (QuestManager::IsTutorialRunning() && !QuestManager::Instance()->IsCompletedQuestClaimed("Story0-9")) {
        return PopupTextManager::Instance()->Refuse("finish-tutorial-first");
    }
    // Refresh uses both managers without asking whether they exist. The game shop may be absent,
    // which RefreshGameShop handles itself.
    if (!LanoraUpgradeManager::IsInScene() || !FoodMachinesManager::IsInScene()) {
        return PopupTextManager::Instance()->Refuse("cant-interact-here");
    }
    OpenClosePopUp::OpenMenu();
    Refresh();
    OnClickSwitchTab(0);
}

void LanoraUpgradeScreenUI::OnClickSwitchTab(int index) {
    for (int i = 0; i < int(tabButtons.size()); ++i) {
        i == index ? tabButtons[size_t(i)]->TabSelected() : tabButtons[size_t(i)]->TabUnSelected();
    }
    lanoraUpgradePanel->SetActive(index == 0);
    foodMachinePanel->SetActive(index == 1);
    gameShopUpgradePanel->SetActive(index == 2);
}

// Cards are made when first needed and reused by later refreshes. With two children in the grid
// and index 3, two copies are added. The loop relies on each copy becoming a child of the grid, as
// it ends by the child count.
Ref<LanoraUpgradePanelUI> LanoraUpgradeScreenUI::Card(const Ref<Object>& grid, size_t index) {
    while (grid->ChildCount() <= int(index)) TheWorld().Copy(cardPrefab, grid);
    return grid->Child(int(index))->Get<LanoraUpgradePanelUI>();
}

void LanoraUpgradeScreenUI::Refresh() {
    RefreshRooms();
    RefreshKitchen();
    RefreshGameShop();
    _btnKompensasi->SetActive(IsCompensationWaiting());
}

void LanoraUpgradeScreenUI::RefreshRooms() {
    Ref<LanoraUpgradeManager> venue = LanoraUpgradeManager::Instance();
    for (size_t i = 1; i < venue->unlockableRooms.size(); ++i) {  // the first one was never for sale
        const LanoraUpgradeRoomContainer& room = venue->unlockableRooms[i];
        Ref<LanoraUpgradePanelUI> card = Card(roomGridParent, i - 1);
        // A room whose required rooms are missing is hidden but keeps its card, so room i stays at
        // child i - 1 whatever is unlocked.
        card->object()->SetActive(room.isUnlocked || venue->IsRoomReadyToUnlock(room.roomID));
        card->Show(room, this);
    }
}

void LanoraUpgradeScreenUI::RefreshKitchen() {
    // Sorts pointers, so the manager's own list keeps its order. They are used only within this
    // call.
    std::vector<const FoodMachineContainer*> machines;
    for (const FoodMachineContainer& machine : FoodMachinesManager::Instance()->foodMachineList)
        machines.push_back(&machine);
    // Machines with an equal indexInUi stay in the order of foodMachineList, so cards don't swap
    // places between refreshes.
    std::stable_sort(machines.begin(), machines.end(),
                     [](auto* a, auto* b) { return a->indexInUi < b->indexInUi; });
    for (size_t i = 0; i < machines.size(); ++i) Card(foodMachineGridParent, i)->Show(*machines[i], this);
    // The cards above are filled even without the kitchen; the switch here decides whether they or
    // the locked panel are seen.
    bool hasKitchen = LanoraUpgradeManager::Instance()->IsRoomUnlocked(LanoraRoomIDEnum::Lt1Dapur);
    foodMachineLockedPanel->SetActive(!hasKitchen);
    foodMachineGridParent->SetActive(hasKitchen);
}

void LanoraUpgradeScreenUI::RefreshGameShop() {
    bool isOpen = GameShopManager::HasInstance() && GameShopManager::Instance()->IsGameShopUnlocked();
    gameShopLockedPanel->SetActive(!isOpen);
    gameShopGridParent->SetActive(isOpen);
    // Besides saving work, this keeps the code below from using a GameShopManager that isn't
    // there.
    if (!isOpen) return;
    const auto& shelves = GameShopManager::Instance()->shelfList;
    for (size_t i = 0; i < shelves.size(); ++i) Card(gameShopGridParent, i)->Show(shelves[i], this);
}

void LanoraUpgradeScreenUI::BuyRoom(LanoraRoomIDEnum room) {
    // A refused purchase leaves the screen open and as it was.
    if (!LanoraUpgradeManager::Instance()->UnlockRoom(room)) return;
    Refresh();
    CloseMenu();
    GameUIScreensManager::Instance()->pcOpScreen->CloseUI();  // to see the new room
}

void LanoraUpgradeScreenUI::BuyMachine(FoodMachineTypeEnum type) {
    Ref<FoodMachinesManager> kitchen = FoodMachinesManager::Instance();
    // The card's button serves both purchases: the upgrade is tried when UnlockFoodMachine returns
    // false.
    if (!kitchen->UnlockFoodMachine(type)) kitchen->UpgradeFoodMachine(type);
    Refresh();
}

void LanoraUpgradeScreenUI::BuyShelf(const Ref<GameShopShelf>& shelf) {
    shelf->BuyUpgrade();
    Refresh();
}

// --- paid once to those who had finished a quest before it paid

static constexpr const char* kCanTake = "KompensasiBlueprintCanTakeMoney";
static constexpr const char* kClaimed = "KompensasiBlueprintHasClaim";

// Waiting means the first marker is set and the second is not yet; kClaimed is never removed here,
// so the answer stays false after payment.
bool LanoraUpgradeScreenUI::IsCompensationWaiting() {
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    return hub->HasMarker(kCanTake) && !hub->HasMarker(kClaimed);
}

void LanoraUpgradeScreenUI::KompensasiBlueprint() {
    _btnKompensasi->SetActive(false);
    // Asked again at the click, since the button's visibility dates from the last Refresh.
    if (!IsCompensationWaiting()) return;
    constexpr float kLp = 75000, kCrystal = 13;
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    // Set before the money is added, so a repeated call finds nothing waiting. The save at the end
    // comes after both the marker and the money, so that they are written together.
    hub->AddMarker(kClaimed);
    Ref<GameManager> game = GameManager::Instance();
    game->AddCurrency(MoneyType::Lp, kLp, false);
    game->AddCurrency(MoneyType::Crystal, kCrystal, false);
    // The currency has already been added above; the screen is given the same two amounts.
    GameUIScreensManager::Instance()->OpenRewardScreen(
        {RewardData({0, 999}, RewardTypeEnum::Crystal, kCrystal),
         RewardData({0, 999}, RewardTypeEnum::Lp, kLp)});
    hub->SaveAllData();
}
