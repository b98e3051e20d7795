/*
 * Keeps the arcade's price list and the guests who come only to play. A machine asks for a guest
 * with SpawnCustomer, which needs some allowance left and no fire. SpawnCustomerOnPC puts a saved
 * guest straight back at the machine. Both build the guest in Make, which counts them in their
 * group, and DespawnCustomer takes that count back. OnUpdate passes time to the allowance.
 */
#include "venue_services/arcade/CoinArcadeManager.h"

#include <algorithm>

#include "core/CoreExtension.h"
#include "events/EventChanceSpawnStains.h"
#include "persistence/OfflineDataManager.h"
#include "venue/LanoraManager.h"
#include "venue_services/RatingManager.h"
#include "venue_services/arcade/CoinArcadeCustomerScript.h"
#include "venue_services/arcade/CoinArcadeMachineScript.h"

DESCRIBE(CoinArcadeManager::BillingClass) { FIELDS(unlockAtRating, xpReward, BillingDuration, BillingPriceCoin); }
DESCRIBE(CoinArcadeManager) {
    FIELDS(randomBillingsList, customersToSpawn, exclusiveGroupChance, spawnPoints, maxCustSpawnInARow, custSpawnCounterResetDur,
           spawnStainManager);
}

void CoinArcadeManager::OnCreated() {
    SceneInstance::OnCreated();
    allowance.Draw(maxCustSpawnInARow);
}

void CoinArcadeManager::OnUpdate() {
    allowance.Pass(Time::Delta(), custSpawnCounterResetDur, maxCustSpawnInARow);
}

// --- prices

float CoinArcadeManager::GetRandomBillingDuration() const {
    std::vector<BillingClass> offers;
    // An offer with a rating of 0 or less is open without asking RatingManager. Keep at least one
    // of those in the list, so that the draw has something to pick from.
    std::ranges::copy_if(randomBillingsList, std::back_inserter(offers), [](const BillingClass& offer) {
        return offer.unlockAtRating <= 0 || RatingManager::Instance()->IsRequiredLevelMet(offer.unlockAtRating);
    });
    return CoreExtension::GetRandomItem(offers).BillingDuration;
}

// The exact float comparison works for a length that came unchanged from GetRandomBillingDuration.
// With offers of 60 and 120 seconds, 120 finds the second and 90 falls back to the first, so the
// list must not be empty.
const CoinArcadeManager::BillingClass& CoinArcadeManager::GetBillingClass(float duration) const {
    auto found = std::ranges::find(randomBillingsList, duration, &BillingClass::BillingDuration);
    return found == randomBillingsList.end() ? randomBillingsList.front() : *found;
}

// --- guests

bool CoinArcadeManager::IsCounterCustomerAvailableToSpawn() const {
    return allowance.IsLeft() && !LanoraManager::Instance()->isLanoraOnFire;
}

Ref<CoinArcadeCustomerScript> CoinArcadeManager::Make(int group, const CustomerIDAndPrefab& who, const Ref<Object>& place) {
    Ref<Object> made = TheWorld().Copy(who.prefab, place->Position(), place->Rotation(), Ref<Object>(object()));
    Ref<CoinArcadeCustomerScript> customer = made->Get<CoinArcadeCustomerScript>();
    // DespawnCustomer finds the group to count down by this index, so it has to be the group
    // counted up here.
    customer->customerGroupIdx = group;
    customer->customerID = who.customerID;
    ++customersToSpawn[size_t(group)].currSpawnThisGroup;
    return customer;
}

void CoinArcadeManager::SpawnCustomer(const Ref<CoinArcadeMachineScript>& machine) {
    if (!IsCounterCustomerAvailableToSpawn()) return;
    int group = CustomerGroups::Draw(customersToSpawn, machine->machineTheme, exclusiveGroupChance);
    if (group < 0) return;
    // Taken only once a group is found, so a draw without a result costs no allowance.
    allowance.Take();
    const Ref<Object>& from = CoreExtension::GetRandomItem(spawnPoints);
    Make(group, CoreExtension::GetRandomItem(customersToSpawn[size_t(group)].customerPrefabs), from)
        ->Spawned(machine, CoreExtension::GetRandomItem(spawnPoints));
}

// Asks neither the allowance nor about fire, since this guest was already playing. They still
// count in their group.
bool CoinArcadeManager::SpawnCustomerOnPC(const std::string& custID, const Ref<CoinArcadeMachineScript>& machine) {
    Asset<Template> prefab;
    int group = CustomerGroups::Find(customersToSpawn, custID, prefab);
    if (group < 0) return false;
    Make(group, {custID, prefab}, machine->custStandPos)->SpawnedOnPC(machine, CoreExtension::GetRandomItem(spawnPoints));
    return true;
}

void CoinArcadeManager::DespawnCustomer(const Ref<CoinArcadeCustomerScript>& customer) {
    --customersToSpawn[size_t(customer->customerGroupIdx)].currSpawnThisGroup;
    customer->object()->Destroy();
}

// --- saves

void CoinArcadeManager::LoadFrom(OfflineDataManager& hub) {
    if (spawnStainManager) spawnStainManager->Load(hub.coinArcadeSpawnedStainList);
}

void CoinArcadeManager::SaveTo(OfflineDataManager& hub) {
    if (spawnStainManager) hub.coinArcadeSpawnedStainList = spawnStainManager->Save();
}
