/*
 * Counts wanted items that enter a trigger volume, destroys them and fires an event when all the
 * counts are reached. Counts are saved after an accepted throw and loaded when the game is
 * initialized. Loading a complete set fires a different event, so that listeners can restore the
 * result without replaying it.
 */
#include "interaction/setpieces/GenericThrowableSystem.h"

#include "core/GameManager.h"
#include "engine/physics/Collider.h"
#include "interaction/building/BuildItem.h"
#include "interaction/PickablesScript.h"
#include "persistence/OfflineDataManager.h"
#include "ui/PopupTextManager.h"

DESCRIBE(GenericThrowableRequiredItem) {
    FIELDS(requiredItem, requiredAmount);
}

DESCRIBE(GenericThrowableSystem) {
    FIELDS(throwableID, requiredItems, showPopupWhenItemNotRequired, popupNotRequiredItem, OnThrownComplete,
           OnLoadedThrownComplete);
}

void GenericThrowableSystem::OnStarted() {
    GameManager::WaitUntilInitialize(this, [this] { Init(); });
}

void GenericThrowableSystem::Init() {
    const std::vector<int>* saved = OfflineDataManager::Instance()->LoadGenericThrowableSystem(throwableID);
    if (!saved) return;
    // Counts are matched by position, not by id: reordering requiredItems would give old saves the
    // wrong counts. With {2, 1} saved and three entries, the third keeps its starting count.
    for (size_t i = 0; i < std::min(saved->size(), requiredItems.size()); ++i) requiredItems[i].thrownAmount = (*saved)[i];
    CheckRequiredItems(true);
}

void GenericThrowableSystem::OnTriggerEnter(Ref<Collider> other) {
    Ref<PickablesScript> thing = other->Get<PickablesScript>();
    if (!thing || !thing->itemToPlace) return;
    // Only the first entry with this id is counted, so an id listed twice would leave its second
    // entry unfilled.
    auto entry = std::find_if(requiredItems.begin(), requiredItems.end(), [&](const GenericThrowableRequiredItem& required) {
        return required.requiredItem == thing->itemToPlace->ItemID();
    });
    if (entry == requiredItems.end()) {
        if (showPopupWhenItemNotRequired) PopupTextManager::Instance()->topPopup->AddNotify(popupNotRequiredItem);
        return;
    }
    ++entry->thrownAmount;
    // Listeners run while the thrown thing still exists and before the new count is saved.
    CheckRequiredItems(false);
    thing->SpawnDestroyParticle(false, true);
    thing->object()->Destroy();
    std::vector<int> thrown;
    for (const GenericThrowableRequiredItem& required : requiredItems) thrown.push_back(required.thrownAmount);
    OfflineDataManager::Instance()->SaveGenericThrowableSystem(throwableID, thrown);
    OfflineDataManager::Instance()->MarkSaveIsRequired();
}

void GenericThrowableSystem::CheckRequiredItems(bool isCallOnLoad) {
    // Each entry must reach its own amount: 3 of 3 and 1 of 2 is not complete. Surplus in one does
    // not help another.
    bool complete = std::all_of(requiredItems.begin(), requiredItems.end(),
                                [](const auto& required) { return required.thrownAmount >= required.requiredAmount; });
    if (complete) (isCallOnLoad ? OnLoadedThrownComplete : OnThrownComplete)();
}
