/*
 * Holds the player's items in three lists, the hand, the bag and the quest bag, and tells
 * listeners when a slot changes. A call picks its list through Find or Made, leaves the work on
 * the slots to ItemSlots, and adds, removals and moves then pass through Notify, which marks the
 * save as required and fires the list's event. Loading and saving copy the lists from and to
 * OfflineDataManager; a list may be set to load just once until ForgetLoad.
 */
#include "items/InventoryManager.h"

#include <algorithm>

#include "core/GameManager.h"
#include "interaction/IItemProperties.h"
#include "interaction/building/BuildItem.h"
#include "items/DataManager.h"
#include "persistence/OfflineDataManager.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerScript.h"
#include "ui/PopupTextManager.h"

DESCRIBE(InventoryManager) {
    FIELDS(_maxHandItemAmount, _maxGlobalBagItemAmount, _maxQuestBagItemAmount);
    OPERATIONS(GiveItem);
}

// Empty when there is no instance or when it carries no IItemProperties.
static std::string PropertiesOf(const Ref<Object>& instance) {
    Ref<IItemProperties> properties = instance ? instance->Get<IItemProperties>() : nullptr;
    return properties ? properties->GetItemProperties() : "";
}

void InventoryManager::InitializeAwake() {
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    hub->onProgressReplaced.Add(this, &InventoryManager::ForgetLoad);
    // Made in the middle of a game, it missed the push; the next save would forget all that the player has.
    if (GameManager::HasInstance() && GameManager::Instance()->isFinishLoading) Load(*hub);
}

// --- the lists

const InventoryManager::List& InventoryManager::Find(InventoryTypeEnum type) const {
    // Any type other than the hand and the quest bag ends at the global bag.
    switch (type) {
        case InventoryTypeEnum::Hand: return hand;
        case InventoryTypeEnum::QuestBag: return questBag;
        default: return globalBag;
    }
}

// Lays out a list on first use, with as many slots as its maximum says. Const methods go through
// Find instead and may meet a list that still has no slots. The cast is sound because this method
// isn't const, so neither is the list.
InventoryManager::List& InventoryManager::Made(InventoryTypeEnum type) {
    List& list = const_cast<List&>(Find(type));
    if (list.slots.Count() == 0) list.slots.Reset(this->*list.maximum);
    return list;
}

// The live slots, not a copy: a change made through this reference fires no event and doesn't mark
// the save.
std::vector<ItemDataRuntime>& InventoryManager::GetListInventory(InventoryTypeEnum type) {
    return Made(type).slots.slots;
}

// Null for a slot that the list doesn't have. The pointer is good only until the slots are laid
// out anew or grow.
ItemDataRuntime* InventoryManager::GetItemRuntime(int itemSlot, InventoryTypeEnum type) {
    ItemSlots& list = Made(type).slots;
    return list.Has(itemSlot) ? &list.slots[size_t(itemSlot)] : nullptr;
}

// The hand may hold fewer items than it has slots, and the player's script knows how many; -1 is
// given for the bags, or when there is no player to ask.
int InventoryManager::UsableSlots(InventoryTypeEnum type) const {
    if (type != InventoryTypeEnum::Hand || !PlayerScript::HasInstance()) return -1;
    Ref<PickupPlaceScript> playersHand = PlayerScript::Instance()->pickupScript;
    return playersHand ? playersHand->maxHandItems : -1;
}

// --- questions

bool InventoryManager::CheckInventoryIsFull(InventoryTypeEnum type, int itemAmount) {
    // Counts free slots against items: with three free, an amount of 3 passes and 4 is too many.
    return Made(type).slots.FreeSlots() < itemAmount;
}

// The bag is tried before the hand, and one of them must take the whole amount; room split between
// the two doesn't count.
std::optional<InventoryManager::InventoryTypeEnum> InventoryManager::CheckAllInventoryAnyAvailable(int itemAmount) {
    for (InventoryTypeEnum type : {InventoryTypeEnum::GlobalBag, InventoryTypeEnum::Hand}) {
        if (!CheckInventoryIsFull(type, itemAmount)) return type;
    }
    return {};
}

std::optional<int> InventoryManager::CheckAnyInventorySlotEmpty(InventoryTypeEnum type, int startSlot) {
    int slot = Made(type).slots.FirstFree(startSlot, UsableSlots(type));
    return slot < 0 ? std::nullopt : std::optional(slot);
}

int InventoryManager::GetItemStock(const std::string& itemID, InventoryTypeEnum type) const {
    return Find(type).slots.Stock(itemID);
}

// --- changes

bool InventoryManager::AddItem(const Item& itemData, InventoryTypeEnum target, ItemSourceChangeEnum source, int amount,
                               const std::string& itemProperties, int* amountItemRejected) {
    // False means that something was rejected, not that nothing went in: HandOver relies on the
    // part that fitted staying where it is.
    int rejected = Made(target).slots.Add(itemData, itemProperties, amount, UsableSlots(target),
                                          [&](int slot) { NotifyAddItem(target, slot, source); });
    if (amountItemRejected) *amountItemRejected = rejected;
    return rejected == 0;
}

bool InventoryManager::AddItem(const Item& itemData, const Ref<Object>& itemInstantiated, InventoryTypeEnum target,
                               ItemSourceChangeEnum source) {
    // One item, because the properties are read from this single instance.
    return AddItem(itemData, target, source, 1, PropertiesOf(itemInstantiated));
}

// Fills the hand first and the bag with what is left, and returns what found no room. Of 5 items,
// if the hand takes 2 and the bag 1, forTheBag is 3 and lost is 2, so the player is told about the
// bag and 2 is returned.
int InventoryManager::HandOver(const Item& itemData, int amount, const std::string& itemProperties) {
    int forTheBag = 0, lost = 0;
    AddItem(itemData, InventoryTypeEnum::Hand, ItemSourceChangeEnum::System, amount, itemProperties, &forTheBag);
    if (forTheBag == 0) return 0;
    AddItem(itemData, InventoryTypeEnum::GlobalBag, ItemSourceChangeEnum::System, forTheBag, itemProperties, &lost);
    if (lost < forTheBag) PopupTextManager::Instance()->topPopup->AddNotify("bought-into-bag");
    return lost;
}

void InventoryManager::GiveItem(std::string itemID) {
    Item item = DataManager::Instance()->GetBuildItemData(itemID);
    if (!item) return log::Warning("There is no item \"{}\" to be given", itemID);
    if (!AddItem(item)) PopupTextManager::Instance()->Refuse("popup-inventory-full");
}

void InventoryManager::AddItemToSlot(const Item& itemData, int itemSlot, const std::string& itemProperties,
                                     InventoryTypeEnum type, ItemSourceChangeEnum source) {
    Made(type).slots.Put(itemSlot, itemData, itemProperties, [&](int slot) { NotifyAddItem(type, slot, source); });
}

void InventoryManager::AddItemToSlot(const Item& itemData, const Ref<Object>& itemInstantiated, int itemSlot,
                                     InventoryTypeEnum type, ItemSourceChangeEnum source) {
    AddItemToSlot(itemData, itemSlot, PropertiesOf(itemInstantiated), type, source);
}

bool InventoryManager::DestroyItem(int itemSlot, InventoryTypeEnum type, ItemSourceChangeEnum source) {
    return Made(type).slots.Destroy(itemSlot, [&](int slot) { NotifyDestroyItem(type, slot, source); });
}

bool InventoryManager::DestroyItem(const std::string& itemID, InventoryTypeEnum type, ItemSourceChangeEnum source,
                                   int amount) {
    return Made(type).slots.Destroy(itemID, amount, [&](int slot) { NotifyDestroyItem(type, slot, source); });
}

int InventoryManager::DestroyItemTypeAll(const std::string& itemID, InventoryTypeEnum type, ItemSourceChangeEnum source) {
    return Made(type).slots.DestroyAll(itemID, [&](int slot) { NotifyDestroyItem(type, slot, source); });
}

void InventoryManager::MoveItem(int itemSlotFrom, InventoryTypeEnum from, int itemSlotTo, InventoryTypeEnum to) {
    ItemDataRuntime* source = GetItemRuntime(itemSlotFrom, from);
    ItemDataRuntime* target = GetItemRuntime(itemSlotTo, to);
    // Both slots are checked before anything changes, so a bad number leaves both lists as they
    // were.
    if (!source || !target) return;
    // A swap also covers an empty target, and neither item is lost when both slots are filled.
    // Both lists then report, since each may have its own listeners.
    ItemSlots::Swap(*source, *target);
    NotifyMoveItem(from, itemSlotFrom, ItemSourceChangeEnum::Inventory);
    NotifyMoveItem(to, itemSlotTo, ItemSourceChangeEnum::Inventory);
    onRuntimeItemMoved(from, itemSlotFrom, to, itemSlotTo);
}

void InventoryManager::SortItem(InventoryTypeEnum type, ItemSortTypeEnum sortType, bool ascending, int slotFrom,
                                int slotTo) {
    Made(type).slots.Sort(sortType, ascending, slotFrom, slotTo);
}

void InventoryManager::AddSlotAmount(int addedAmount, InventoryTypeEnum type) {
    // Made must come before the maximum is raised. A list not laid out yet gets its old 12 slots,
    // say, and grows by 4 to 16; with the maximum raised first it would be laid out at 16 and grow
    // to 20.
    List& list = Made(type);
    list.slots.Grow(addedAmount);
    // The quest bag grows in place, but its maximum stays and no event is fired.
    if (type == InventoryTypeEnum::QuestBag) return;
    this->*list.maximum += addedAmount;
    (type == InventoryTypeEnum::Hand ? onListHandItemSlotAmountChanged : onListGlobalBagItemSlotAmountChanged)();
}

void InventoryManager::Notify(SlotEvent& event, int slot, ItemSourceChangeEnum source) {
    // Marked before the event, so listeners run with the save already requested.
    OfflineDataManager::Instance()->MarkSaveIsRequired();
    event(slot, source);
}

void InventoryManager::NotifyAddItem(InventoryTypeEnum type, int slot, ItemSourceChangeEnum source) {
    // The list stores a pointer to the manager's event member, and this->* turns it into the event
    // itself.
    Notify(this->*Find(type).added, slot, source);
}

void InventoryManager::NotifyDestroyItem(InventoryTypeEnum type, int slot, ItemSourceChangeEnum source) {
    Notify(this->*Find(type).destroyed, slot, source);
}

void InventoryManager::NotifyMoveItem(InventoryTypeEnum type, int slot, ItemSourceChangeEnum source) {
    Notify(this->*Find(type).moved, slot, source);
}

// --- the save

std::vector<ItemDataWithPropertiesSaveData> InventoryManager::SaveListItem(InventoryTypeEnum type) const {
    return Find(type).slots.Save();
}

int InventoryManager::SaveListItemSlotAmount(InventoryTypeEnum type) const {
    return Find(type).slots.Count();
}

void InventoryManager::LoadListItemSlotAmount(InventoryTypeEnum type, int slotAmount) {
    constexpr int kLeastHand = 8, kLeastBag = 12;
    // Sets the maximum and leaves the slots alone until LoadListItem lays them out. For the bag, a
    // saved 0 becomes 12 and a saved 20 stays 20.
    this->*Find(type).maximum = std::max(type == InventoryTypeEnum::Hand ? kLeastHand : kLeastBag, slotAmount);
}

void InventoryManager::Load(const OfflineDataManager& hub) {
    // Comes before the bag's items, which are loaded into a list laid out at this size.
    LoadListItemSlotAmount(InventoryTypeEnum::GlobalBag, hub.maxBagSlot);
    LoadListItem(InventoryTypeEnum::Hand, hub.handItemsList);
    LoadListItem(InventoryTypeEnum::GlobalBag, hub.globalBagItemsList);
    LoadListItem(InventoryTypeEnum::QuestBag, hub.questBagItemsList);
}

void InventoryManager::LoadListItem(InventoryTypeEnum type, const std::vector<ItemDataWithPropertiesSaveData>& saved) {
    List& list = Made(type);
    // A repeated load would replace what the player has picked up since. The flag is set only for
    // a list with loadsOnce; others load each time.
    if (list.loadsOnce && std::exchange(list.hasLoaded, true)) return;
    // Drops the old contents and takes up the current maximum, which may have changed since the
    // list was made.
    list.slots.Reset(this->*list.maximum);
    list.slots.Load(saved);
}

// Runs when the progress is replaced as a whole, so that the next load is let through; it leaves
// the items themselves untouched.
void InventoryManager::ForgetLoad() {
    hand.hasLoaded = globalBag.hasLoaded = false;
}

void InventoryManager::LoadFrom(OfflineDataManager& hub) { Load(hub); }

void InventoryManager::SaveTo(OfflineDataManager& hub) {
    hub.handItemsList = SaveListItem(InventoryTypeEnum::Hand);
    hub.globalBagItemsList = SaveListItem(InventoryTypeEnum::GlobalBag);
    hub.questBagItemsList = SaveListItem(InventoryTypeEnum::QuestBag);
    // The real number of slots, so a bag grown to 16 comes back with 16.
    hub.maxBagSlot = SaveListItemSlotAmount(InventoryTypeEnum::GlobalBag);
}
