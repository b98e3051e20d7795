/*
 * Ages the ordered items and hands them out. Updates add the frame's time to the entries still
 * under way; one whose timer reaches its duration is marked ready and waits for ClaimItem. The
 * ready count is changed through SetItemReadyToPickup, which keeps the arrival notice in step with
 * it. Loading replaces the whole list and counts the ready entries anew.
 */
#include "venue_services/OnlineDeliveryManager.h"

#include <algorithm>

#include "core/GameManager.h"
#include "interaction/building/BuildItem.h"
#include "items/DataManager.h"
#include "items/InventoryManager.h"
#include "persistence/OfflineDataManager.h"
#include "ui/PopupTextManager.h"
#include "ui/notices/ObtainLeftNotifierScript.h"

DESCRIBE(OnlineDeliveryManager) {
    FIELDS(onItemTaken);
}

void OnlineDeliveryManager::InitializeAwake() {
    // The notices are those of a scene.
    GameManager::InEveryGame(this, [this] { SetItemReadyToPickup(itemReadyToPickup); });
    // Made in the middle of a game, it missed the push; the next save would forget what is on its way.
    if (GameManager::HasInstance() && GameManager::Instance()->isFinishLoading) {
        LoadItemOnDelivery(OfflineDataManager::Instance()->itemOnDeliveryList);
    }
}

void OnlineDeliveryManager::AddItemOnDelivery(const Asset<BuildSystem::BuildItem>& item, float duration) {
    if (!item) return;
    // Ids start at 1 and are counted up for loaded entries too, so this manager never gives the
    // same one twice.
    deliveryList.push_back({++lastId, item, duration});
    OfflineDataManager::Instance()->MarkSaveIsRequired();
}

void OnlineDeliveryManager::OnUpdate() {
    ReduceAllDuration(Time::Delta());
}

void OnlineDeliveryManager::ReduceAllDuration(float reduceBy) {
    if (reduceBy <= 0) return;
    for (ItemOnDeliveryContainer& entry : deliveryList) {
        if (entry.isReady) continue;
        // Both the frame time and larger jumps come through here. With a duration of 600 and a
        // timer of 400, a jump of 300 gives 700, and the entry is ready; the surplus stays in the
        // timer.
        entry.timer += reduceBy;
        if (entry.timer < entry.deliveryDuration) continue;
        entry.isReady = true;
        SetItemReadyToPickup(itemReadyToPickup + 1);
    }
}

bool OnlineDeliveryManager::ClaimItem(int64_t id) {
    auto entry = std::find_if(deliveryList.begin(), deliveryList.end(), [&](const auto& one) { return one.id == id; });
    if (entry == deliveryList.end() || !entry->isReady) return false;
    // A result above 0 means that something did not fit, so the entry stays ready for another try.
    if (InventoryManager::Instance()->HandOver(entry->item) > 0) {
        PopupTextManager::Instance()->topPopup->AddNotify("popup-inventory-full");
        return false;
    }
    // Looked up by id once more, so the removal does not depend on the iterator found before
    // HandOver.
    std::erase_if(deliveryList, [&](const auto& one) { return one.id == id; });
    SetItemReadyToPickup(itemReadyToPickup - 1);
    onItemTaken();
    return true;
}

void OnlineDeliveryManager::SetItemReadyToPickup(int count) {
    itemReadyToPickup = count;
    Ref<ObtainLeftNotifierScript> notices = PopupTextManager::Instance()->leftPopup;
    if (!notices) return;
    if (count > 0) {
        notices->AddNotify(PermanentNotifyID::NotifyItemArrived);
    } else {
        notices->RemoveNotify(PermanentNotifyID::NotifyItemArrived);
    }
}

std::vector<ItemOnDeliverySaveData> OnlineDeliveryManager::SaveItemOnDelivery() const {
    std::vector<ItemOnDeliverySaveData> saved;
    // Neither id nor readiness is saved, as loading makes both anew. The item can be read without
    // a test because empty ones are refused on entry.
    for (const auto& entry : deliveryList) saved.push_back({entry.item->ItemID(), entry.deliveryDuration, entry.timer});
    return saved;
}

void OnlineDeliveryManager::LoadItemOnDelivery(const std::vector<ItemOnDeliverySaveData>& saved) {
    deliveryList.clear();
    int ready = 0;
    for (const ItemOnDeliverySaveData& record : saved) {
        Asset<BuildSystem::BuildItem> item = DataManager::Instance()->GetBuildItemData(record.itemID);
        // A record whose item is no longer in the data is dropped and does not count as ready.
        if (!item) continue;
        bool isReady = record.deliveryDur <= record.timer;
        deliveryList.push_back({++lastId, item, record.deliveryDur, record.timer, isReady});
        ready += isReady;
    }
    SetItemReadyToPickup(ready);
}

void OnlineDeliveryManager::LoadFrom(OfflineDataManager& hub) { LoadItemOnDelivery(hub.itemOnDeliveryList); }

void OnlineDeliveryManager::SaveTo(OfflineDataManager& hub) { hub.itemOnDeliveryList = SaveItemOnDelivery(); }
