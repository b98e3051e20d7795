/*
 * Shows the global bag one page at a time and builds a numbered tab for each page, in a left and a
 * top row. Initialize makes the tabs and opens the first page; ChangeTab sets _currTab, from which
 * RefreshItemSlotTemplate works out which slots of the bag the fixed set of buttons stands for.
 * The quest bag takes the page's place on the screen without changing _currTab, so the page can be
 * found again.
 */
#include "items/inventory/UIBagItemSlots.h"

#include "items/inventory/ItemSlotGrids.h"
#include "items/inventory/UISwapItemSlot.h"

using Type = InventoryManager::InventoryTypeEnum;

DESCRIBE(UIBagItemSlots) {
    FIELDS(_itemsParent, _uiQuestBagItem, _leftTabGroup, _topTabGroup, _leftTabTemplate, _topTabTemplate, _leftTabParent,
           _topTabParent, _questTab, _sortingGroupGO);
    OPERATIONS(ChangeTab, ChangeToQuestTab, SortItem);
}

std::vector<ItemDataRuntime>& UIBagItemSlots::listItemRuntime() {
    return InventoryManager::Instance()->GetListInventory(Type::GlobalBag);
}

void UIBagItemSlots::SubOrUnsubEvent(bool sub) {
    if (!InventoryManager::HasInstance()) return;
    InventoryManager& bags = *InventoryManager::Instance();
    for (auto* event : {&bags.onListGlobalBagItemAdded, &bags.onListGlobalBagItemDestroyed, &bags.onListGlobalBagItemMoved}) {
        event->Remove(this, &UIBagItemSlots::OnListItemRuntimeUpdated);
        if (sub) event->Add(this, &UIBagItemSlots::OnListItemRuntimeUpdated);
    }
    // A bag of another size may need another number of tabs, so this rebuilds them and goes back
    // to the first page.
    bags.onListGlobalBagItemSlotAmountChanged.Remove(this, &UIBagItemSlots::Initialize);
    if (sub) bags.onListGlobalBagItemSlotAmountChanged.Add(this, &UIBagItemSlots::Initialize);
}

void UIBagItemSlots::Initialize() {
    // Without buttons there is no page size, and FillTabs would divide by zero.
    if (SlotAmount() == 0) return;
    FillTabs(_pooledLeftTab, _leftTabTemplate, _leftTabParent);
    FillTabs(_pooledTopTab, _topTabTemplate, _topTabParent);
    // Tabs that were just made may stand behind the quest tab, so it is moved to the end again.
    if (_questTab) _questTab->object()->SetAsLastSibling();
    UIBaseListItemSlots::Initialize();
    ChangeTab(0);
}

void UIBagItemSlots::FillTabs(PooledComponent<InventoryTab>& tabs, const Ref<InventoryTab>& original,
                              const Ref<Object>& parent) {
    if (!original) return;
    int slots = int(listItemRuntime().size());
    // Rounds up, so a last page that is only partly filled gets a tab too: 25 slots at 12 a page
    // give (25 + 11) / 12 = 3.
    int pages = (slots + SlotAmount() - 1) / SlotAmount();
    tabs.InitializePooledComponent(
        pages, original, parent,
        [&](int i, Ref<InventoryTab> tab) {
            tab->object()->SetActive(true);
            tab->_textTMP->SetText(std::to_string(i + 1));
            // Tabs from the pool can come here again with a handler from the last filling, which
            // would turn the page twice.
            tab->_button->onClick.RemoveAll(this);
            tab->_button->onClick.Add(this, [this, i] { ChangeTab(i); });
            tab->SetInteract(i != _currTab);
        });
}

void UIBagItemSlots::ChangeTab(int index) {
    // Must run before the buttons stand for other slots, as a move in progress remembers its
    // button. Choosing the same page again leaves the move alone.
    if (index != _currTab && UISwapItemSlot::HasInstance()) UISwapItemSlot::Instance()->PageTurned();
    for (PooledComponent<InventoryTab>* tabs : {&_pooledLeftTab, &_pooledTopTab}) {
        for (int i = 0; i < tabs->Count(); ++i) (*tabs)[i]->SetInteract(i != index);
    }
    if (_questTab) _questTab->SetInteract(true);
    _itemsParent->SetActive(true);
    if (_uiQuestBagItem) _uiQuestBagItem->_itemsParent->SetActive(false);
    _currTab = index;
    RefreshItemSlotTemplate(-1);
}

void UIBagItemSlots::ChangeToQuestTab() {
    // _currTab stays as it is, but its tab becomes clickable, since it is now the way back from
    // the quest bag.
    if (Ref<InventoryTab> page = _pooledLeftTab[_currTab]) page->SetInteract(true);
    if (_questTab) _questTab->SetInteract(false);
    _itemsParent->SetActive(false);
    _uiQuestBagItem->_itemsParent->SetActive(true);
    _uiQuestBagItem->RefreshItemSlotTemplate(-1);
}

void UIBagItemSlots::RefreshItemSlotTemplate(int specificSlot) {
    std::vector<ItemDataRuntime>& items = listItemRuntime();
    // Slots are numbered through the whole bag: with 12 buttons, page index 2 starts at slot 24
    // and its button 3 shows slot 27.
    int first = _currTab * SlotAmount();
    for (int button = 0; button < SlotAmount(); ++button) {
        int slot = first + button;
        // A change on another page matches no button here and draws nothing.
        if (specificSlot >= 0 && slot != specificSlot) continue;
        bool exists = slot < int(items.size());
        Ref<BagItemSlotButtonScript> shown = listItemSlotTemplates[size_t(button)];
        // On the last page, buttons past the end of the bag are hidden; they also get null data
        // below, which TryMove refuses.
        if (specificSlot < 0) shown->object()->SetActive(exists);
        shown->SetItemSlotIndex(slot);
        shown->SetData(exists ? &items[size_t(slot)] : nullptr);
    }
}

void UIBagItemSlots::SortItem(ItemSortTypeEnum sortType) {
    // Sorting puts other things into the slots, so a slot chosen or dragged before would no longer
    // hold what was picked.
    if (UISwapItemSlot::HasInstance()) UISwapItemSlot::Instance()->LetGo();
    InventoryManager& bags = *InventoryManager::Instance();
    if (_uiQuestBagItem && _uiQuestBagItem->_itemsParent->IsActive()) {
        bags.SortItem(Type::QuestBag, sortType);
        _uiQuestBagItem->RefreshItemSlotTemplate(-1);
    } else {
        // Passes the page's bounds: with 12 buttons, page index 1 gives 12 and 24.
        bags.SortItem(Type::GlobalBag, sortType, true, _currTab * SlotAmount(), SlotAmount() * (_currTab + 1));
        RefreshItemSlotTemplate(-1);
    }
}

void UIBagItemSlots::SetUIDisplay(int index) {
    _leftTabGroup->SetActive(index == 0);
    _sortingGroupGO->SetActive(index == 0);
    _topTabGroup->SetActive(index == 1);
    if (index != 1) return;
    if (!_isInitialized) Initialize();
    // Also brings the bag's page back if the quest bag was still shown.
    ChangeTab(_currTab);
}
