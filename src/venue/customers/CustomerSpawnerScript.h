// Where customers come from: makes one for a station that asks, as long as the allowance of the period lasts.
#pragma once

#include "core/SceneInstance.h"
#include "venue/customers/CustomerAllowance.h"
#include "venue/customers/CustomerGroups.h"

class CustomerScript;
class LanoraTableScript;

class CustomerSpawnerScript : public SceneInstance<CustomerSpawnerScript> {
    COMPONENT(CustomerSpawnerScript, SceneInstance);

  public:
    static constexpr float DUR_CUST_NUNGGU_BILLING = 300;  ///< seconds for the operator to answer a proposal
    static constexpr float DUR_CUST_NUNGGU_BAYAR = 120;    ///< seconds at the pay spot

    // --- settings
    std::vector<Ref<Object>> spawnPoints, despawnPoints, spawnPointsTutorial;
    Vec2 maxCustSpawnInARow{2, 4};      ///< customers called in a period: from, to
    float custSpawnCounterResetDur = 30;  ///< seconds of a period
    std::vector<RatingBasedCustomer> customersToSpawn;
    float featuredCustomerSpawnChance = 40;  ///< percent, when both kinds of groups could come
    Ref<Object> spawnedCustomerParent;

    std::vector<Ref<CustomerScript>> currentlySpawnedCustomers;  ///< in the order of their coming

    bool IsCounterCustomerAvailableToSpawn() const;
    /// spawnFrom: absent for the usual points. theme: whose customers the station wants.
    void SpawnCustomer(const Ref<LanoraTableScript>& targetPC, const Ref<Object>& spawnFrom, PCPartThemeEnum theme);
    /// A saved one, on its seat. When none can be made the station hears CustomerNotSpawned.
    void SpawnCustomerOnPC(const std::string& custID, const Ref<LanoraTableScript>& targetPC);
    void DespawnCustomer(const Ref<CustomerScript>& cust);
    void UsirSemuaCustomer(bool isUsirRunning);

  protected:
    void OnCreated() override;
    void OnStarted() override;
    void OnUpdate() override;

  private:
    Ref<CustomerScript> Register(const Ref<Object>& made, int group, const std::string& id);

    CustomerAllowance allowance;
    bool hasInit = false;     ///< the placed objects stand
};
