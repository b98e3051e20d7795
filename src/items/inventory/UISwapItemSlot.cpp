/*
 * Carries out moves between two slots, begun either by dragging or by clicking one slot and then
 * another. Both ways end in TryMove, which checks the kinds of slot and item and then swaps the
 * contents through InventoryManager, the selected chest, or both. A drag and a click each keep
 * their own source slot, and LetGo drops both. A drag runs from OnBeginDrag over OnDrop to
 * OnEndDrag, with wasMoved telling the last step whether the item has to reappear in its old slot.
 */
#include "items/inventory/UISwapItemSlot.h"

#include "core/language/UITextLanguage.h"
#include "interaction/building/BuildItem.h"
#include "items/chests/ChestSceneInstance.h"
#include "items/inventory/ItemSlotButtons.h"
#include "items/QuestItem.h"

DESCRIBE(UISwapItemSlot) {
    FIELDS(itemImgDragged, chosenName);
}

namespace {

using Slot = BaseItemSlotButtonScript;

template <class Kind>
bool Is(const Slot& slot) {
    return dynamic_cast<const Kind*>(&slot) != nullptr;
}

// An empty slot holds neither a quest item nor an ordinary one, so it passes both tests in
// TryMove.
bool HoldsQuestItem(const Slot& slot) {
    return !slot.IsRuntimeItemDataNull() && dynamic_cast<const QuestItem*>(slot.RuntimeItemData()->ItemData.Get());
}

bool HoldsOrdinaryItem(const Slot& slot) {
    return !slot.IsRuntimeItemDataNull() && !HoldsQuestItem(slot);
}

// Returns true so that TryMove can chain it behind its conditions.
bool Swap(Slot& from, Slot& to) {
    InventoryManager::Instance()->MoveItem(from.ItemSlotIndex(), from.ItemSlotType(), to.ItemSlotIndex(), to.ItemSlotType());
    return true;
}

void Overwrite(Slot& slot, const ItemDataRuntime& with, ItemSourceChangeEnum source) {
    if (Is<ChestItemSlotButtonScript>(slot)) {
        ChestSceneInstance::Instance()->CurrChessSelected()->AddItemToSlot(with.ItemData, slot.ItemSlotIndex(),
                                                                           with.ItemProperties, source);
    } else {
        InventoryManager::Instance()->AddItemToSlot(with.ItemData, slot.ItemSlotIndex(), with.ItemProperties,
                                                    slot.ItemSlotType(), source);
    }
}

bool MoveWithChest(Slot& from, Slot& to) {
    bool isFromChest = Is<ChestItemSlotButtonScript>(from);
    if (isFromChest && Is<ChestItemSlotButtonScript>(to)) {
        ChestSceneInstance::Instance()->CurrChessSelected()->MoveItem(from.ItemSlotIndex(), to.ItemSlotIndex());
        return true;
    }
    ItemSourceChangeEnum source = isFromChest ? ItemSourceChangeEnum::Chest : ItemSourceChangeEnum::Inventory;
    // A copy, because the next line overwrites the slot that the pointer leads to, and the second
    // write still needs the old contents.
    ItemDataRuntime moved = *from.RuntimeItemData();
    Overwrite(from, *to.RuntimeItemData(), source);
    Overwrite(to, moved, source);
    return true;
}

}  // namespace

bool UISwapItemSlot::TryMove(Slot& from, Slot& to) {
    // A null pointer means that the button stands for no slot at all; an empty slot still has data
    // and can take part.
    if (!from.RuntimeItemData() || !to.RuntimeItemData()) return false;
    auto either = [&](auto test) { return test(from) || test(to); };
    // Both sides are tested because a move is a swap: dragging a quest item from the quest bag
    // onto a hand slot with an ordinary item would put that item into the quest bag.
    if (either(Is<QuestBagItemSlotButtonScript>)) return !either(HoldsOrdinaryItem) && Swap(from, to);
    bool touchesChest = either(Is<ChestItemSlotButtonScript>);
    // The quest bag is dealt with above, so with chest and bag refused as well, a quest item can
    // here only change places within the hand.
    if (either(HoldsQuestItem)) return !touchesChest && !either(Is<BagItemSlotButtonScript>) && Swap(from, to);
    return touchesChest ? MoveWithChest(from, to) : Swap(from, to);
}

void UISwapItemSlot::LetGo() {
    ClearClickedMoveItemSlot();
    // The image is checked because this also runs when the component is disabled, and OnEndDrag
    // uses it.
    if (_dragItemSlotFrom && itemImgDragged) OnEndDrag();
}

// --- dragging

void UISwapItemSlot::OnBeginDrag(const Ref<Slot>& itemSlot) {
    LetGo();  // of what another finger drags, too
    _dragItemSlotFrom = itemSlot;
    wasMoved = false;
    // An empty slot is still remembered as the source, but no image appears and OnDrop ignores it.
    if (itemSlot->IsRuntimeItemDataNull()) return;
    itemSlot->SetActiveItem(false);
    itemImgDragged->SetSprite(itemSlot->_itemImage->sprite);
    itemImgDragged->blocksPointer = false;  // the slot below it gets the drop
    itemImgDragged->object()->SetActive(true);
}

void UISwapItemSlot::OnDrag(Vec2 pointer) {
    itemImgDragged->object()->SetPosition({pointer, 0});
}

void UISwapItemSlot::OnDrop(const Ref<Slot>& itemSlot) {
    if (!_dragItemSlotFrom || _dragItemSlotFrom == itemSlot || _dragItemSlotFrom->IsRuntimeItemDataNull()) return;
    // Has to happen before OnEndDrag, which reads the result and forgets the source.
    wasMoved = TryMove(*_dragItemSlotFrom, *itemSlot);
}

void UISwapItemSlot::OnEndDrag() {
    itemImgDragged->object()->SetActive(false);
    // After a refused or missed drop the item hidden by OnBeginDrag is shown again. After a move
    // the slot's contents have changed, so it is left to the redraw.
    if (_dragItemSlotFrom && !wasMoved) _dragItemSlotFrom->SetActiveItem(true);
    _dragItemSlotFrom = nullptr;
}

// --- two clicks

void UISwapItemSlot::OnClick(const Ref<Slot>& itemSlot) {
    if (!_clickMoveItemSlotFrom) {
        if (itemSlot->IsRuntimeItemDataNull()) return;
        _clickMoveItemSlotFrom = itemSlot;
        itemSlot->SetSelectedIndicator(true);
        if (chosenName) chosenName->SetStringID(itemSlot->RuntimeItemData()->ItemData->ItemNameID());
    } else if (_clickMoveItemSlotFrom == itemSlot || TryMove(*_clickMoveItemSlotFrom, *itemSlot)) {
        ClearClickedMoveItemSlot();
    }
}

void UISwapItemSlot::ClearClickedMoveItemSlot() {
    if (_clickMoveItemSlotFrom) _clickMoveItemSlotFrom->SetSelectedIndicator(false);
    _clickMoveItemSlotFrom = nullptr;
    if (chosenName) chosenName->SetText("");
}

void UISwapItemSlot::PageTurned() {
    // A drag counts before a click. Only a source in the bag goes out of sight with the page; one
    // in the hand or a chest stays valid.
    const Ref<Slot>& from = _dragItemSlotFrom ? _dragItemSlotFrom : _clickMoveItemSlotFrom;
    if (from && Is<BagItemSlotButtonScript>(*from)) LetGo();
}
