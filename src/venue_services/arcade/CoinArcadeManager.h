// The coin arcade: what a game costs, and the guests who come only to play at its machines.
#pragma once

#include "core/SceneInstance.h"
#include "persistence/ISaved.h"
#include "venue/customers/CustomerAllowance.h"
#include "venue/customers/CustomerGroups.h"

class CoinArcadeCustomerScript;
class CoinArcadeMachineScript;
class EventChanceSpawnStains;

class CoinArcadeManager : public SceneInstance<CoinArcadeManager>, public ISaved {
    COMPONENT(CoinArcadeManager, SceneInstance);

  public:
    struct BillingClass {
        RECORD(BillingClass);
        float unlockAtRating = 0;
        float xpReward = 1;
        float BillingDuration = 60;   ///< seconds
        float BillingPriceCoin = 1;
    };

    // --- settings
    std::vector<BillingClass> randomBillingsList;
    std::vector<RatingBasedCustomer> customersToSpawn;
    float exclusiveGroupChance = 40;      ///< percent, when both kinds of groups could come
    std::vector<Ref<Object>> spawnPoints; ///< guests leave there, too
    Vec2 maxCustSpawnInARow{1, 3};        ///< customers in a period: from, to
    float custSpawnCounterResetDur = 30;  ///< seconds of a period
    Ref<EventChanceSpawnStains> spawnStainManager;  ///< absent: the floor stays clean

    /// Of the arcade; absent where there is none.
    static Ref<EventChanceSpawnStains> Stains() { return HasInstance() ? Instance()->spawnStainManager : nullptr; }

    /// How long somebody wants to play.
    float GetRandomBillingDuration() const;
    /// The first offer for an unknown length.
    const BillingClass& GetBillingClass(float duration) const;

    bool IsCounterCustomerAvailableToSpawn() const;
    void SpawnCustomer(const Ref<CoinArcadeMachineScript>& machine);
    /// A saved one, at its game. False when nobody knows them.
    bool SpawnCustomerOnPC(const std::string& custID, const Ref<CoinArcadeMachineScript>& machine);
    void DespawnCustomer(const Ref<CoinArcadeCustomerScript>& customer);

    SaveTurn Turn() const override { return SaveTurn::Venue; }
    void LoadFrom(OfflineDataManager& hub) override;
    void SaveTo(OfflineDataManager& hub) override;

  protected:
    void OnCreated() override;
    void OnUpdate() override;

  private:
    Ref<CoinArcadeCustomerScript> Make(int group, const CustomerIDAndPrefab& who, const Ref<Object>& place);
    CustomerAllowance allowance;
};
