// The four kinds of slot buttons: which list each one shows.
#pragma once

#include "items/inventory/BaseItemSlotButtonScript.h"

class BagItemSlotButtonScript : public BaseItemSlotButtonScript {
    COMPONENT(BagItemSlotButtonScript, BaseItemSlotButtonScript);

  public:
    InventoryTypeEnum ItemSlotType() const override { return InventoryTypeEnum::GlobalBag; }
};

class QuestBagItemSlotButtonScript : public BaseItemSlotButtonScript {
    COMPONENT(QuestBagItemSlotButtonScript, BaseItemSlotButtonScript);

  public:
    InventoryTypeEnum ItemSlotType() const override { return InventoryTypeEnum::QuestBag; }
};

/// On the HUD, where nothing is moved, a tap takes the slot in the hand.
class HotbarButtonScript : public BaseItemSlotButtonScript {
    COMPONENT(HotbarButtonScript, BaseItemSlotButtonScript);

  public:
    Ref<Object> selectedImg;  ///< frame of the slot that is in the hand

    InventoryTypeEnum ItemSlotType() const override { return InventoryTypeEnum::Hand; }
    void SetSelected(bool isSelected);

  protected:
    void Choose() override;
};

/// Of the open chest.
class ChestItemSlotButtonScript : public BaseItemSlotButtonScript {
    COMPONENT(ChestItemSlotButtonScript, BaseItemSlotButtonScript);

  public:
    InventoryTypeEnum ItemSlotType() const override { return InventoryTypeEnum::GlobalBag; }
    ItemDataRuntime* RuntimeItemData() const override;
};
