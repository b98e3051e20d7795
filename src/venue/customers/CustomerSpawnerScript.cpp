#include "venue/customers/CustomerSpawnerScript.h"

#include "venue/stations/LanoraTableScript.h"

DESCRIBE(CustomerSpawnerScript) {}

bool CustomerSpawnerScript::IsCounterCustomerAvailableToSpawn() const { return false; }
void CustomerSpawnerScript::SpawnCustomer(const Ref<LanoraTableScript>&, const Ref<Object>&, PCPartThemeEnum) {}
void CustomerSpawnerScript::SpawnCustomerOnPC(const std::string&, const Ref<LanoraTableScript>& targetPC) {
    targetPC->CustomerNotSpawned();
}
