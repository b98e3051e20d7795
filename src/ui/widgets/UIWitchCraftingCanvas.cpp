/*
 * Fills and empties a set of ingredient slots, each of which is either free or holds one item.
 * Adding takes the first free slot and removing frees the first with that item; the others don't
 * move up, so the gap is open to a later ingredient.
 */
#include "ui/widgets/UIWitchCraftingCanvas.h"

#include "core/animation/AnimationOpenClose.h"

DESCRIBE(UIWitchCraftingSlot) { FIELDS(itemImage, _emptyColor, _usedColor); }
DESCRIBE(UIWitchCraftingCanvas) {
    FIELDS(ingredientSlot, anim);
    OPERATIONS(ResetCanvas, ShowCanvas, HideCanvas);
}

void UIWitchCraftingSlot::SetSprite(Asset<BuildSystem::BuildItem> item) {
    _item = std::move(item);
    _isUsed = true;
    // Read through _item, because the parameter has been moved from. The item must not be null.
    itemImage->SetSprite(_item->ItemSprite());
    itemImage->SetColor(_usedColor);
}

void UIWitchCraftingSlot::ResetSprite() {
    _item = {};
    _isUsed = false;
    itemImage->SetSprite({});
    itemImage->SetColor(_emptyColor);
}

void UIWitchCraftingCanvas::SetItemSlotContent(Asset<BuildSystem::BuildItem> item) {
    for (const Ref<UIWitchCraftingSlot>& slot : ingredientSlot) {
        if (!slot->isUsed()) return slot->SetSprite(item);
    }
}

void UIWitchCraftingCanvas::RemoveItemSlotContent(Asset<BuildSystem::BuildItem> item) {
    for (const Ref<UIWitchCraftingSlot>& slot : ingredientSlot) {
        // Ends at the first match: of two equal ingredients, one stays.
        if (slot->isUsed() && slot->Item() == item) return slot->ResetSprite();
    }
}

void UIWitchCraftingCanvas::ResetCanvas() {
    for (const Ref<UIWitchCraftingSlot>& slot : ingredientSlot) slot->ResetSprite();
}

void UIWitchCraftingCanvas::ShowCanvas() { anim->AnimationOpen(); }
void UIWitchCraftingCanvas::HideCanvas() { anim->AnimationClose(); }
