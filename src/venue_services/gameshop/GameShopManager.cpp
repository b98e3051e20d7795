/*
 * Opens the shop, lets guests in, and saves the shelves. While the venue is open, OnUpdate counts
 * down and calls SpawnCustomer, which lists the guest twice: in customerQueue until they are
 * served or give up, and in present until their object is gone. A guest's place in customerQueue
 * is also the index of their spot in customerQueuePos, so LeaveQueue hands out the spots anew.
 * Whether the shop is unlocked is not saved by itself; LoadFrom tells it from the shelves.
 */
#include "venue_services/gameshop/GameShopManager.h"

#include <algorithm>

#include "core/GameManager.h"
#include "engine/Random.h"
#include "persistence/OfflineDataManager.h"
#include "ui/PopupTextManager.h"
#include "venue/LanoraManager.h"
#include "venue_services/LanoraUpgradeManager.h"
#include "venue_services/gameshop/GameShopCustomer.h"
#include "venue_services/staff/StaffManager.h"

DESCRIBE(GameShopManager) {
    FIELDS(shelfList, customerQueuePos, spawnPos, customerPrefab, customerBodies, minSpawnInterval, maxSpawnInterval,
           maxCustomerSpawn, whileClosed, whileUnlocked);
    OPERATIONS(UnlockGameShop);
}

void GameShopManager::OnStarted() {
    ShowWhetherOpen();
    GameManager::WaitUntilInitialize(this, [this] {
        if (isGameShopUnlock) {
            // Run again for a shop that is already open, so that shelves without a saved tier get
            // their first one and the staff are unlocked as well.
            UnlockGameShop();
            CheckForShelfStock();
        }
        LanoraUpgradeManager::CheckAchievementUpgradeLanora();  // for games from before it counted the shop
        if (LanoraManager::HasInstance()) {
            LanoraManager::Instance()->OnLanoraOpenStatusChanged.Add(this, &GameShopManager::OpenStatusChanged);
        }
    });
}

void GameShopManager::ShowWhetherOpen() {
    for (const Ref<Object>& one : whileClosed) one->SetActive(!isGameShopUnlock);
    for (const Ref<Object>& one : whileUnlocked) one->SetActive(isGameShopUnlock);
}

void GameShopManager::UnlockGameShop() {
    constexpr int kFirstTier = 1, kFirstStock = 10;
    isGameShopUnlock = true;
    for (const Ref<GameShopShelf>& shelf : shelfList) {
        if (!shelf->IsUnlocked()) shelf->InitializeShelf(kFirstTier, kFirstStock);
    }
    ShowWhetherOpen();
    if (StaffManager::HasInstance()) StaffManager::Instance()->UnlockStaff(StaffTypeEnum::GameShop, true);
}

bool GameShopManager::IsAllShelfUpgraded() const {
    // The flag is asked first, since all_of would also be true for a shop without shelves.
    return isGameShopUnlock && std::ranges::all_of(shelfList, [](const auto& shelf) { return shelf->IsMaxUpgraded(); });
}

Ref<GameShopShelf> GameShopManager::GetShelf(GameProducType shelfID) const {
    auto found = std::ranges::find_if(shelfList, [&](const auto& shelf) { return shelf->shelfID == shelfID; });
    return found == shelfList.end() ? nullptr : *found;
}

float GameShopManager::CalculateProfit(const std::vector<CustomerGameShopOrder>& orders) const {
    float sum = 0;
    // Each ordered kind needs a shelf in shelfList, as GetShelf gives null for others.
    for (const CustomerGameShopOrder& order : orders) sum += float(GetShelf(order.producType)->ItemPrice() * order.orderAmount);
    float increase = LanoraManager::HasInstance() ? LanoraManager::Instance()->gameshopProfitIncrease : 0;
    // The increase is in percent: two items at 30 make 60, and with an increase of 10 that is 66.
    return sum + sum * increase / 100;
}

void GameShopManager::CheckForShelfStock() {
    Ref<ObtainLeftNotifierScript> notices = PopupTextManager::Instance()->leftPopup;
    if (!notices) return;
    bool isAnyEmpty = std::ranges::any_of(shelfList, [](const auto& shelf) { return shelf->CurrentStock() <= 0; });
    isAnyEmpty ? notices->AddNotify(PermanentNotifyID::NotifyGameShopShelfEmtpy)
               : notices->RemoveNotify(PermanentNotifyID::NotifyGameShopShelfEmtpy);
}

// --- guests

void GameShopManager::OnUpdate() {
    // A guest who has left the queue still counts here until they have walked out and their object
    // is destroyed.
    std::erase_if(present, [](const auto& guest) { return !guest; });
    bool isOpen = isGameShopUnlock && LanoraManager::HasInstance() && LanoraManager::Instance()->IsLanoraOpen();
    if (!isOpen || int(present.size()) >= maxCustomerSpawn) return;
    // Runs only while the shop can take a guest and otherwise stands still. It begins at 0, so the
    // first guest comes as soon as the venue is open.
    timer -= Time::Delta();
    if (timer > 0) return;
    // Set before the attempt, so with a full queue the next try waits a whole interval, too.
    timer = Random::Range(minSpawnInterval, maxSpawnInterval);
    SpawnCustomer();
}

void GameShopManager::OpenStatusChanged(bool open) {
    if (open) return;
    auto all = present;
    for (const Ref<GameShopCustomer>& guest : all) {
        // They go calmly and show nothing, so an unfinished order brings neither money nor XP.
        if (guest) guest->CustomerLeave(false, false);
    }
}

std::vector<CustomerGameShopOrder> GameShopManager::DecideOrder() const {
    constexpr int kMostOfOne = 2;
    std::vector<Ref<GameShopShelf>> shelves;
    std::ranges::copy_if(shelfList, std::back_inserter(shelves), [](const auto& shelf) { return shelf->IsUnlocked(); });
    // The upper end is left out: four shelves give one to three kinds. The 2 keeps the range valid
    // when there is only one shelf, which then gives one kind.
    int kinds = Random::Range(1, std::max(2, int(shelves.size())));  // never everything
    std::vector<CustomerGameShopOrder> order;
    while (int(order.size()) < kinds && !shelves.empty()) {
        auto chosen = shelves.begin() + Random::Range(0, int(shelves.size()));
        order.push_back({(*chosen)->shelfID, Random::Range(1, kMostOfOne + 1)});
        // Removed from the choice, so that a kind stands in the order once.
        shelves.erase(chosen);
    }
    return order;
}

void GameShopManager::SpawnCustomer() {
    // One guest for each spot; LeaveQueue relies on this when it uses the place in the queue as an
    // index.
    if (customerQueue.size() >= customerQueuePos.size()) return;
    Ref<Object> from = spawnPos[size_t(Random::Range(0, int(spawnPos.size())))];
    Ref<Object> made = TheWorld().Copy(customerPrefab, Ref<Object>(object()));
    TheWorld().Copy(customerBodies[size_t(Random::Range(0, int(customerBodies.size())))], made);
    made->SetPose(from->Position(), from->Rotation());
    Ref<GameShopCustomer> guest = made->Get<GameShopCustomer>();
    customerQueue.push_back(guest);
    present.push_back(guest);
    // The guest is already in the queue, so the last index is theirs: the third to come gets spot
    // 2.
    guest->Spawn(from, customerQueuePos[customerQueue.size() - 1]);
}

void GameShopManager::LeaveQueue(const Ref<GameShopCustomer>& customer) {
    // Erased before the loop, so the leaving guest gets no new spot and keeps walking out.
    std::erase(customerQueue, customer);
    for (size_t i = 0; i < customerQueue.size(); ++i) customerQueue[i]->SetQueuePos(customerQueuePos[i]);
}

// --- saves

/// What the clerk has taken for guests who haven't paid yet. They are gone when the game goes on later.
int GameShopManager::Unsold(GameProducType product) const {
    int amount = 0;
    for (const Ref<GameShopCustomer>& guest : customerQueue) {
        for (const CustomerGameShopOrder& line : guest->orderList) {
            if (line.isTaken && line.producType == product) amount += line.orderAmount;
        }
    }
    return amount;
}

void GameShopManager::LoadFrom(OfflineDataManager& hub) {
    for (const ShelfSaveData& saved : hub.gameShopShelfDataList) {
        // A saved kind without a shelf here is skipped, and InitializeShelf refuses tiers that
        // don't exist.
        if (Ref<GameShopShelf> shelf = GetShelf(GameProducType(saved.shelfId))) {
            shelf->InitializeShelf(saved.currentTier, saved.currentStock);
            isGameShopUnlock |= shelf->IsUnlocked();  // only an open shop has any
        }
    }
}

void GameShopManager::SaveTo(OfflineDataManager& hub) {
    hub.gameShopShelfDataList.clear();
    for (const Ref<GameShopShelf>& shelf : shelfList) {
        // With 8 on the shelf and 2 taken for a waiting guest, 10 are saved, so the goods aren't
        // lost.
        hub.gameShopShelfDataList.push_back({int(shelf->shelfID), shelf->CurrentTier(), shelf->CurrentStock() + Unsold(shelf->shelfID)});
    }
}
