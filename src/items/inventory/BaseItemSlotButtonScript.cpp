/*
 * Shows the item of one slot and passes pointer input on to UISwapItemSlot. The subclass names the
 * list and the index names the slot, and RuntimeItemData looks the item up anew at each call. A
 * drag starts at its source button, while a drop arrives at the destination. SetData fills in the
 * icon and the tier, and SetActiveItem hides or shows them without changing their content.
 */
#include "items/inventory/BaseItemSlotButtonScript.h"

#include <charconv>

#include "interaction/building/BuildItem.h"
#include "items/DataManager.h"
#include "items/inventory/UISwapItemSlot.h"

DESCRIBE(BaseItemSlotButtonScript) {
    FIELDS(_itemImage, _monsterTierText, isDraggable, isClickableToMove, clickSelectedIndicator);
}

ItemDataRuntime* BaseItemSlotButtonScript::RuntimeItemData() const {
    return InventoryManager::Instance()->GetItemRuntime(_itemSlotIndex, ItemSlotType());
}

bool BaseItemSlotButtonScript::IsRuntimeItemDataNull() const {
    ItemDataRuntime* data = RuntimeItemData();
    return !data || data->IsEmpty();
}

void BaseItemSlotButtonScript::SetData(const Asset<Sprite>& sprite) {
    _itemImage->SetSprite(sprite);
    // Without a sprite the whole image object is switched off, so an empty slot shows no blank
    // picture.
    _itemImage->object()->SetActive(bool(sprite));
}

void BaseItemSlotButtonScript::SetData(const ItemDataRuntime* data) {
    SetData(data && data->ItemData ? data->ItemData->ItemSprite() : Asset<Sprite>());
    SetMonsterTierText(data);
}

void BaseItemSlotButtonScript::SetMonsterTierText(const ItemDataRuntime* data) {
    if (!_monsterTierText) return;
    // A jar keeps the kind of its monster, then the tier.
    std::string tierText = data ? data->Property(1) : "";
    int tier = 0;
    // The tier is shown only if the second property starts with a number: "3" is parsed as 3,
    // while an empty text makes from_chars fail and the label is hidden.
    bool isFullJar = data && data->ItemData && data->ItemData->ItemBagType() == ItemBagTypeEnum::Jar &&
                     std::from_chars(tierText.data(), tierText.data() + tierText.size(), tier).ec == std::errc();
    _monsterTierText->SetText(isFullJar ? DataManager::MonsterTierRomanNumerals(tier) : "");
    _monsterTierText->object()->SetActive(isFullJar);
}

void BaseItemSlotButtonScript::SetActiveItem(bool active) {
    // Hiding works for any slot, but showing is skipped for an empty one, whose icon must stay
    // off.
    if (active && IsRuntimeItemDataNull()) return;
    _itemImage->object()->SetActive(active);
    // An item without a tier has an empty text here, so its label stays hidden when the icon comes
    // back.
    if (_monsterTierText) _monsterTierText->object()->SetActive(active && !_monsterTierText->text.empty());
}

void BaseItemSlotButtonScript::SetSelectedIndicator(bool active) {
    if (clickSelectedIndicator) clickSelectedIndicator->SetActive(active);
}

void BaseItemSlotButtonScript::OnBeginDrag(const PointerEvent& event) {
    if (!isDraggable) return;
    UISwapItemSlot::Instance()->OnBeginDrag(this);
    // The position is passed on at once, without waiting for the first movement.
    UISwapItemSlot::Instance()->OnDrag(event.position);
}

void BaseItemSlotButtonScript::OnDrag(const PointerEvent& event) {
    // With several pointers at work, only the one whose dragged object UISwapItemSlot holds may
    // move it. The end of a drag and the drop check the same.
    if (isDraggable && UISwapItemSlot::Instance()->IsDragged(event.dragged)) UISwapItemSlot::Instance()->OnDrag(event.position);
}

void BaseItemSlotButtonScript::OnEndDrag(const PointerEvent& event) {
    if (isDraggable && UISwapItemSlot::Instance()->IsDragged(event.dragged)) UISwapItemSlot::Instance()->OnEndDrag();
}

void BaseItemSlotButtonScript::OnDrop(const PointerEvent& event) {
    if (isDraggable && UISwapItemSlot::Instance()->IsDragged(event.dragged)) UISwapItemSlot::Instance()->OnDrop(this);
}

void BaseItemSlotButtonScript::OnDisabled() {
    Button::OnDisabled();
    // HasInstance comes first because a button can be disabled when there is no UISwapItemSlot, as
    // on a screen that has none.
    if (UISwapItemSlot::HasInstance() && UISwapItemSlot::Instance()->IsDragged(object())) UISwapItemSlot::Instance()->LetGo();
}

void BaseItemSlotButtonScript::Choose() {
    if (isClickableToMove) UISwapItemSlot::Instance()->OnClick(this);
}
