// The game shop beside the venue: its shelves, the queue at its counter, and the guests who come while the venue is
// open. It stays closed until somebody opens it for the player, a story say.
#pragma once

#include "core/SceneInstance.h"
#include "persistence/ISaved.h"
#include "persistence/SaveRecords.h"
#include "venue_services/gameshop/GameShopShelf.h"

class GameShopCustomer;

/// A line of a guest's order.
struct CustomerGameShopOrder {
    GameProducType producType = GameProducType::Console;
    int orderAmount = 0;
    bool isTaken = false;  ///< by the clerk: no longer on the shelf
};

class GameShopManager : public SceneInstance<GameShopManager>, public ISaved {
    COMPONENT(GameShopManager, SceneInstance);

  public:
    static constexpr int GAMESHOPPRICEMULTIPLIER = 3, GAMESHOPSTOCKMULTIPLIER = 2;
    static constexpr float CUSTOMERSERVEDXP = 2;

    // --- settings
    std::vector<Ref<GameShopShelf>> shelfList;  ///< one of each kind
    std::vector<Ref<Object>> customerQueuePos;  ///< the front one first
    std::vector<Ref<Object>> spawnPos;          ///< where guests come from and go to
    Asset<Template> customerPrefab;
    std::vector<Asset<Template>> customerBodies;
    float minSpawnInterval = 20, maxSpawnInterval = 40; ///< seconds
    int maxCustomerSpawn = 3;                   ///< present at once
    std::vector<Ref<Object>> whileClosed, whileUnlocked;  ///< shown before and after it was opened for good

    bool IsGameShopUnlocked() const { return isGameShopUnlock; }
    /// Again and again does no harm: shelves keep what they have.
    void UnlockGameShop();
    bool IsAllShelfUpgraded() const;  ///< false while the shop is closed
    Ref<GameShopShelf> GetShelf(GameProducType shelfID) const;
    /// What an order brings, in Lp.
    float CalculateProfit(const std::vector<CustomerGameShopOrder>& orders) const;
    /// The notice about empty shelves comes and goes.
    void CheckForShelfStock();

    /// In the order of their coming.
    const std::vector<Ref<GameShopCustomer>>& CustomerQueue() const { return customerQueue; }
    void SpawnCustomer();
    /// They have what they want, or enough of waiting: the others move up.
    void LeaveQueue(const Ref<GameShopCustomer>& customer);
    std::vector<CustomerGameShopOrder> DecideOrder() const;

    SaveTurn Turn() const override { return SaveTurn::GameShop; }
    void LoadFrom(OfflineDataManager& hub) override;
    void SaveTo(OfflineDataManager& hub) override;

  protected:
    void OnStarted() override;
    void OnUpdate() override;

  private:
    int Unsold(GameProducType product) const;
    void ShowWhetherOpen();
    void OpenStatusChanged(bool open);
    std::vector<Ref<GameShopCustomer>> customerQueue, present;
    bool isGameShopUnlock = false;
    float timer = 0;  ///< seconds until the next guest
};
