// A button that shows one slot of a list: its icon, and for jars the tier of what is inside. Drags and clicks go to
// UISwapItemSlot, which knows what may be moved where.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "items/InventoryManager.h"

class BaseItemSlotButtonScript : public engine::Button, public PointerDrag, public PointerDrop {
    COMPONENT(BaseItemSlotButtonScript, engine::Button);

  public:
    using InventoryTypeEnum = InventoryManager::InventoryTypeEnum;

    // --- settings
    Ref<Image> _itemImage;
    Ref<Text> _monsterTierText;
    bool isDraggable = true;
    bool isClickableToMove = true;           ///< by a click on it and another one on the destination
    Ref<Object> clickSelectedIndicator;      ///< shown between the two clicks

    int _itemSlotIndex = 0;                  ///< the slot it shows
    int ItemSlotIndex() const { return _itemSlotIndex; }
    void SetItemSlotIndex(int index) { _itemSlotIndex = index; }
    /// The list that it belongs to.
    virtual InventoryTypeEnum ItemSlotType() const = 0;
    /// Null when the list has no such slot.
    virtual ItemDataRuntime* RuntimeItemData() const;
    bool IsRuntimeItemDataNull() const;      ///< there is nothing in it

    virtual void SetData(const Asset<Sprite>& sprite);
    void SetData(const ItemDataRuntime* data);
    void SetActiveItem(bool active);         ///< hides what it shows while it is dragged
    void SetSelectedIndicator(bool active);

    void OnBeginDrag(const PointerEvent&) override;
    void OnDrag(const PointerEvent&) override;
    void OnEndDrag(const PointerEvent&) override;
    void OnDrop(const PointerEvent&) override;
    void OnPointerClick(const PointerEvent&) override { Choose(); }
    void OnSubmit() override { Choose(); }

  protected:
    BaseItemSlotButtonScript() = default;
    void OnDisabled() override;              ///< another finger turned the page: what is dragged goes back
    virtual void Choose();                   ///< a tap, or a key that stands for it

  private:
    void SetMonsterTierText(const ItemDataRuntime* data);
};
