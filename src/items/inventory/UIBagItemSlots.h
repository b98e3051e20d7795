// The bag on the screen, page by page. A row of tabs stands at the left of the bag's own screen, another one above it
// beside a chest.
#pragma once

#include "core/PooledComponent.h"
#include "core/UIBaseListItemSlots.h"
#include "items/inventory/InventoryTab.h"
#include "items/inventory/ItemSlotButtons.h"

class UIQuestBagItemSlots;

class UIBagItemSlots : public UIBaseListItemSlots<UIBagItemSlots, BagItemSlotButtonScript> {
    COMPONENT(UIBagItemSlots, UIBaseListItemSlots);

  public:
    // --- settings
    Ref<Object> _itemsParent;                 ///< the page
    Ref<UIQuestBagItemSlots> _uiQuestBagItem;
    Ref<Object> _leftTabGroup, _topTabGroup;
    Ref<InventoryTab> _leftTabTemplate, _topTabTemplate;
    Ref<Object> _leftTabParent, _topTabParent;
    Ref<InventoryTab> _questTab;              ///< in the left row, behind the pages
    Ref<Object> _sortingGroupGO;

    std::vector<ItemDataRuntime>& listItemRuntime() override;
    void Initialize() override;
    void RefreshItemSlotTemplate(int specificSlot) override;
    int SlotAmount() const { return int(listItemSlotTemplates.size()); }  ///< of one page
    int CurrTab() const { return _currTab; }
    void ChangeTab(int index);
    void ChangeToQuestTab();
    /// Sorts what is shown: one page, or the whole quest bag.
    void SortItem(ItemSortTypeEnum sortType);
    void SetUIDisplay(int index);             ///< 0: the bag's own screen, 1: beside a chest

  protected:
    void SubOrUnsubEvent(bool sub) override;

  private:
    void FillTabs(PooledComponent<InventoryTab>& tabs, const Ref<InventoryTab>& original, const Ref<Object>& parent);

    PooledComponent<InventoryTab> _pooledLeftTab, _pooledTopTab;
    int _currTab = 0;
};
