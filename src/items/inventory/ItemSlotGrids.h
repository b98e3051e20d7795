// The grids of slot buttons beside the bag's: the quest bag, the hotbar and the open chest. They redraw what changes.
#pragma once

#include "core/UIBaseListItemSlots.h"
#include "items/inventory/ItemSlotButtons.h"

class Chest;

class UIQuestBagItemSlots : public UIBaseListItemSlots<UIQuestBagItemSlots, QuestBagItemSlotButtonScript> {
    COMPONENT(UIQuestBagItemSlots, UIBaseListItemSlots);

  public:
    Ref<Object> _itemsParent;  ///< shown while the quest tab is

    std::vector<ItemDataRuntime>& listItemRuntime() override;
    int SlotAmount() const { return int(listItemSlotTemplates.size()); }
    void SortItem(ItemSortTypeEnum sortType);

  protected:
    void SubOrUnsubEvent(bool sub) override;
};

class UIHandItemSlots : public UIBaseListItemSlots<UIHandItemSlots, HotbarButtonScript> {
    COMPONENT(UIHandItemSlots, UIBaseListItemSlots);

  public:
    std::vector<ItemDataRuntime>& listItemRuntime() override;

  protected:
    void SubOrUnsubEvent(bool sub) override;
};

/// Listens to the open chest while it is shown.
class UIChestItemSlots : public UIBaseListItemSlots<UIChestItemSlots, ChestItemSlotButtonScript> {
    COMPONENT(UIChestItemSlots, UIBaseListItemSlots);

  public:
    std::vector<ItemDataRuntime>& listItemRuntime() override;
    void OnChestUpdated(Ref<Chest> chest, int itemSlot, ItemSourceChangeEnum source);
    void UnsubChestEvent() { SubOrUnsubEvent(false); }

  protected:
    void OnStarted() override {}
    void OnEnabled() override { SubOrUnsubEvent(true); }
    void OnDisabled() override { SubOrUnsubEvent(false); }
    void SubOrUnsubEvent(bool sub) override;

  private:
    Ref<Chest> listenedTo;
};
