// What was ordered and is on its way: each thing has a countdown of its own, then waits to be taken.
#pragma once

#include "core/SingletonSceneSpecific.h"
#include "persistence/ISaved.h"

struct ItemOnDeliverySaveData;

namespace BuildSystem {
class BuildItem;
}

struct ItemOnDeliveryContainer {
    int64_t id = 0;              ///< tells entries apart while the list changes
    Asset<BuildSystem::BuildItem> item;
    float deliveryDuration = 0;  ///< seconds
    float timer = 0;             ///< seconds passed
    bool isReady = false;
};

class OnlineDeliveryManager : public SingletonSceneSpecific<OnlineDeliveryManager>, public ISaved {
    COMPONENT(OnlineDeliveryManager, SingletonSceneSpecific);

  public:
    Event<> onItemTaken;  ///< one went into the bag

    const std::vector<ItemOnDeliveryContainer>& DeliveryList() const { return deliveryList; }
    int ItemReadyToPickup() const { return itemReadyToPickup; }

    void AddItemOnDelivery(const Asset<BuildSystem::BuildItem>& item, float duration);
    /// Puts one that is ready into the player's bag. It stays when the bag is full.
    bool ClaimItem(int64_t id);
    /// Brings everything nearer by so many seconds.
    void ReduceAllDuration(float reduceBy);

    std::vector<ItemOnDeliverySaveData> SaveItemOnDelivery() const;
    void LoadItemOnDelivery(const std::vector<ItemOnDeliverySaveData>& saved);

    SaveTurn Turn() const override { return SaveTurn::Deliveries; }
    void LoadFrom(OfflineDataManager& hub) override;
    void SaveTo(OfflineDataManager& hub) override;

  protected:
    void InitializeAwake() override;
    void OnUpdate() override;

  private:
    void SetItemReadyToPickup(int count);

    std::vector<ItemOnDeliveryContainer> deliveryList;
    int itemReadyToPickup = 0;
    int64_t lastId = 0;
};
