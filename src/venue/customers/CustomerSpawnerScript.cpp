/*
 * Makes customers for stations and keeps the list of those present. A station in Standby calls
 * SpawnCustomer, which picks a group, then a person, loads the prefab and looks at the station
 * again before it makes the copy. SpawnCustomerOnPC puts a saved customer straight on its seat and
 * leaves the allowance alone. Both end in Register, which notes the group index by which
 * DespawnCustomer later lowers the same count.
 */
#include "venue/customers/CustomerSpawnerScript.h"

#include "core/CoreExtension.h"
#include "interaction/PlacedObjectStorage.h"
#include "quests/QuestManager.h"
#include "venue/LanoraManager.h"
#include "venue/customers/CustomerScript.h"
#include "venue/stations/LanoraTableScript.h"

DESCRIBE(CustomerSpawnerScript) {
    FIELDS(spawnPoints, despawnPoints, spawnPointsTutorial, maxCustSpawnInARow, custSpawnCounterResetDur,
           customersToSpawn, featuredCustomerSpawnChance, spawnedCustomerParent);
}

void CustomerSpawnerScript::OnCreated() {
    SceneInstance::OnCreated();
    allowance.Draw(maxCustSpawnInARow);
}

void CustomerSpawnerScript::OnStarted() {
    PlacedObjectStorage::WaitUntilInitialize(this, [this] { hasInit = true; });
}

void CustomerSpawnerScript::OnUpdate() {
    // No period passes until the placed objects stand.
    if (!hasInit) return;
    allowance.Pass(Time::Delta(), custSpawnCounterResetDur, maxCustSpawnInARow);
}

bool CustomerSpawnerScript::IsCounterCustomerAvailableToSpawn() const {
    return allowance.IsLeft() && !LanoraManager::Instance()->isLanoraOnFire;
}

void CustomerSpawnerScript::SpawnCustomer(const Ref<LanoraTableScript>& targetPC, const Ref<Object>& spawnFrom,
                                          PCPartThemeEnum theme) {
    if (!targetPC || !IsCounterCustomerAvailableToSpawn()) return;
    int group = CustomerGroups::Draw(customersToSpawn, theme, featuredCustomerSpawnChance);
    // Comes before Take: a call that finds no group costs nothing of the allowance, and the
    // station isn't marked as waiting for somebody.
    if (group < 0) return;

    bool isTutorial = QuestManager::IsTutorialRunning();
    Ref<Object> point = spawnFrom ? spawnFrom
                                  : CoreExtension::GetRandomItem(isTutorial && !spawnPointsTutorial.empty() ? spawnPointsTutorial
                                                                                                            : spawnPoints);
    // Counted at the call and not at the arrival, so stations that ask while prefabs are still
    // loading share one limit.
    allowance.Take();
    // Rather somebody who isn't here yet: twins side by side look odd.
    std::vector<CustomerIDAndPrefab> candidates = customersToSpawn[size_t(group)].customerPrefabs;
    std::erase_if(candidates, [this](const CustomerIDAndPrefab& one) {
        return std::ranges::any_of(currentlySpawnedCustomers, [&](const Ref<CustomerScript>& cust) {
            return cust && cust->customerID == one.customerID;
        });
    });
    // All of the group are here already: a twin is better than nobody, so everyone may be drawn
    // again.
    if (candidates.empty()) candidates = customersToSpawn[size_t(group)].customerPrefabs;
    const CustomerIDAndPrefab& chosen = CoreExtension::GetRandomItem(candidates);
    targetPC->SetSpawningCust(true);
    // chosen points into a local vector that is gone once this method returns, so the callback
    // keeps its own copy of the id.
    Assets::LoadLater<Template>(chosen.prefab.Path(), this, [this, targetPC, point, group, id = chosen.customerID](auto prefab) {
        if (!targetPC) return;
        // Meanwhile the station may have been taken apart, or the light gone out.
        if (!prefab || targetPC->State() != PCState::Standby || !targetPC->GetCustPos()) {
            return targetPC->CustomerNotSpawned();
        }
        Ref<Object> made = TheWorld().Copy(Asset<Template>(prefab), point->Position(), point->Rotation(), spawnedCustomerParent);
        // Without despawn points the customer leaves where it came in.
        Ref<Object> exit = despawnPoints.empty() ? point : CoreExtension::GetRandomItem(despawnPoints);
        if (Ref<CustomerScript> cust = Register(made, group, id)) cust->Spawned(point, targetPC, exit);
    });
}

void CustomerSpawnerScript::SpawnCustomerOnPC(const std::string& custID, const Ref<LanoraTableScript>& targetPC) {
    Asset<Template> original;
    int group = CustomerGroups::Find(customersToSpawn, custID, original);
    // The station must hear of it even so: it counts as loading, and calls nobody else, until
    // then.
    if (group < 0) return targetPC->CustomerNotSpawned();
    targetPC->SetSpawningCust(true);
    Assets::LoadLater<Template>(original.Path(), this, [this, targetPC, group, custID](auto prefab) {
        if (!targetPC) return;
        // Asked for only now, since the seat may have been taken away during the load.
        Ref<Object> seat = targetPC->GetCustPos();
        if (!prefab || !seat) return targetPC->CustomerNotSpawned();
        Ref<Object> made = TheWorld().Copy(Asset<Template>(prefab), seat->Position(), seat->Rotation(), spawnedCustomerParent);
        Ref<CustomerScript> cust = Register(made, group, custID);
        if (cust) cust->SpawnedOnPC(targetPC, CoreExtension::GetRandomItem(despawnPoints.empty() ? spawnPoints : despawnPoints));
    });
}

Ref<CustomerScript> CustomerSpawnerScript::Register(const Ref<Object>& made, int group, const std::string& id) {
    Ref<CustomerScript> cust = made->Get<CustomerScript>();
    if (!cust) {
        log::Error("{} is no customer", made->name);
        made->Destroy();
        return nullptr;
    }
    cust->customerGroupIdx = group;
    cust->customerID = id;
    currentlySpawnedCustomers.push_back(cust);
    // DespawnCustomer undoes this through customerGroupIdx, so the index has to stay valid for as
    // long as the customer lives.
    ++customersToSpawn[size_t(group)].currSpawnThisGroup;
    return cust;
}

void CustomerSpawnerScript::DespawnCustomer(const Ref<CustomerScript>& cust) {
    if (cust->customerGroupIdx >= 0) {
        int& present = customersToSpawn[size_t(cust->customerGroupIdx)].currSpawnThisGroup;
        present = std::max(0, present - 1);
    }
    std::erase(currentlySpawnedCustomers, cust);
    cust->object()->Destroy();
}

void CustomerSpawnerScript::UsirSemuaCustomer(bool isUsirRunning) {
    // Goes through a copy: an exit that leads to DespawnCustomer erases from the list, which would
    // break a loop over the list itself.
    for (const Ref<CustomerScript>& cust : std::vector(currentlySpawnedCustomers)) {
        if (cust) cust->BikinExit(-1, isUsirRunning, false, 0);
    }
}
