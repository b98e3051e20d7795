// Where customers come from: makes one for a station that asks, as long as the allowance of the period lasts.
#pragma once

#include "core/SceneInstance.h"
#include "venue/stations/PCPartEnums.h"

class LanoraTableScript;

class CustomerSpawnerScript : public SceneInstance<CustomerSpawnerScript> {
    COMPONENT(CustomerSpawnerScript, SceneInstance);

  public:
    static constexpr float DUR_CUST_NUNGGU_BILLING = 300;  ///< seconds for the operator to answer a proposal
    static constexpr float DUR_CUST_NUNGGU_BAYAR = 120;    ///< seconds at the pay spot

    bool IsCounterCustomerAvailableToSpawn() const;
    /// spawnFrom: absent for the usual points. theme: whose customers the station wants.
    void SpawnCustomer(const Ref<LanoraTableScript>& targetPC, const Ref<Object>& spawnFrom, PCPartThemeEnum theme);
    /// A saved one, on its seat. When none can be made the station hears CustomerNotSpawned.
    void SpawnCustomerOnPC(const std::string& custID, const Ref<LanoraTableScript>& targetPC);
};
