/*
 * Keeps a list of the things lying in a shop's box and works out what the keeper pays for them.
 * The trigger callbacks fill and shrink pickList, and the methods that report on it or sell from
 * it call Count first, which drops references that no longer lead to a thing. In a sale, Items and
 * CountMoney have to be read before DestroyAllPickable, since that empties the list.
 */
#include "items/keepers/OnTriggerEnterSellPlaceable.h"

#include <algorithm>
#include <cmath>

#include "engine/physics/Collider.h"
#include "engine/physics/Layers.h"
#include "interaction/building/BuildItem.h"
#include "player/PlayerScript.h"

DESCRIBE(OnTriggerEnterSellPlaceable) {
    FIELDS(isSpecificItem, enumEntity);
}

// A wanted entry matches when all its bits are set on the thing: for 6, a thing with 7 passes and
// one with 4 does not. With isSpecificItem set and enumEntity empty, nothing passes.
bool OnTriggerEnterSellPlaceable::Takes(const Ref<Object>& thing) const {
    if (!isSpecificItem) return true;
    Ref<EntityEnumFlag> flags = thing->Get<EntityEnumFlag>();
    if (!flags) return false;
    int has = int(flags->GetEntityEnum());
    return std::ranges::any_of(enumEntity, [&](EntityEnum wanted) { return (has & int(wanted)) == int(wanted); });
}

void OnTriggerEnterSellPlaceable::OnTriggerEnter(Ref<Collider> other) {
    Ref<PickablesScript> thing = other->Get<PickablesScript>();
    // CountMoney follows itemToPlace without a check, so nothing without one may enter the list.
    if (!thing || !thing->itemToPlace || thing->isNotDestroyable || other->object()->Layer() != layer::kPickable) return;
    // A thing listed twice would be paid for twice.
    if (std::ranges::count(pickList, thing) || !Takes(thing->object())) return;
    pickList.push_back(thing);
}

void OnTriggerEnterSellPlaceable::OnTriggerExit(Ref<Collider> other) {
    int layer = other->object()->Layer();
    // The held layer counts too, because a thing the player picks up may have changed layer before
    // it leaves. Things on the sold layer stay listed until they are destroyed.
    if (layer == layer::kPickable || layer == layer::kHeld) std::erase(pickList, other->Get<PickablesScript>());
}

int OnTriggerEnterSellPlaceable::Count() {
    std::erase_if(pickList, [](const Ref<PickablesScript>& thing) { return !thing; });
    return int(pickList.size());
}

std::vector<Asset<BuildSystem::BuildItem>> OnTriggerEnterSellPlaceable::Items() {
    Count();
    std::vector<Asset<BuildSystem::BuildItem>> items;
    for (const Ref<PickablesScript>& thing : pickList) items.push_back(thing->itemToPlace);
    return items;
}

float OnTriggerEnterSellPlaceable::CountMoney(float percentageProfit) {
    constexpr float kMost = 30000, kUsualPercentage = 10, kLpForCrystal = 1500, kLpForCoin = 10;
    Count();
    float sum = 0;
    for (const Ref<PickablesScript>& thing : pickList) {
        const ItemPrice& price = thing->itemToPlace->ItemPrice();
        float worth = price.moneyType == MoneyType::Crystal ? kLpForCrystal : price.moneyType == MoneyType::Coin ? kLpForCoin : 1;
        sum += price.BuyPrice() * worth;
    }
    // Zero is a real percentage here; a negative one asks for the usual. For example, one thing at
    // 2 crystals is worth 3000, so -1 gives 10% or 300, and a skill value of 15 raises that to
    // 450.
    float percentage = percentageProfit < 0 ? kUsualPercentage : percentageProfit;
    if (PlayerScript::HasInstance()) percentage = std::max(percentage, PlayerScript::Instance()->sellPriceIncreaseSkillBuff);
    // The cap applies to the payout, after the percentage, not to the worth of the things.
    return std::nearbyint(std::min(sum * percentage / 100, kMost));
}

void OnTriggerEnterSellPlaceable::SetAllPickableLayerDefault() {
    Count();
    for (const Ref<PickablesScript>& thing : pickList) thing->object()->SetLayer(layer::kSold);
}

void OnTriggerEnterSellPlaceable::DestroyAllPickable() {
    Count();
    // The list is emptied before the loop, so an exit callback during Destroy cannot change the
    // vector being walked.
    for (const Ref<PickablesScript>& thing : std::exchange(pickList, {})) {
        thing->SpawnDestroyParticle(false, false);
        thing->object()->Destroy();
    }
}
