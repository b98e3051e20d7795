/*
 * Lays out the inventory screen for one of its windows and fills the tool row. SetUIDisplay places
 * the bag, switches the chest and tool parts, and calls ShowTools only where the tools are
 * visible.
 */
#include "items/inventory/InventoryUIScript.h"

#include "engine/ui/Rect.h"
#include "interaction/building/BuildItem.h"
#include "interaction/tools/ToolsWheelUIGrid.h"
#include "items/inventory/ItemSlotGrids.h"
#include "items/inventory/UIBagItemSlots.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerScript.h"

DESCRIBE(InventoryUIScript) {
    FIELDS(_inventoryParent, _chestParent, _uiBagItem, _uiChestItem, toolsParent, toolGrids);
}

void InventoryUIScript::SetUIDisplay(int index) {
    constexpr float kBesideChest = -230;
    // Alone the bag sits at 0, and beside a chest it moves to -230 to make room. Any other index
    // leaves it where it was.
    if (index == 0 || index == 1) Rect::Of(*_inventoryParent).SetAnchoredPosition({index == 1 ? kBesideChest : 0, 0});
    _currWindow = index;
    _chestParent->SetActive(index == 1);
    _uiBagItem->SetUIDisplay(index);
    toolsParent->SetActive(index == 0);
    if (index == 0) ShowTools();
}

void InventoryUIScript::ShowTools() {
    const auto& tools = ToolsManager::Instance()->toolsList;
    Ref<PickupPlaceScript> hand = PlayerScript::HasInstance() ? PlayerScript::Instance()->pickupScript : nullptr;
    for (size_t i = 0; i < toolGrids.size(); ++i) {
        // Grids and tools are paired by index. A grid with no tool, or with a locked one, is
        // hidden and skipped, so the list is never read past its end.
        bool isOwned = i < tools.size() && !tools[i].IsLocked();
        toolGrids[i]->object()->SetActive(isOwned);
        if (!isOwned) continue;
        Asset<BuildSystem::BuildItem> tool = tools[i].GetCurrTool();
        toolGrids[i]->RefreshUI(tool ? tool->ItemSprite() : Asset<Sprite>(), tools[i].slotIdx, tools[i].typeEnum);
        // The hand's selection is compared by slotIdx, not by i. Without a player no tool is
        // marked.
        toolGrids[i]->SetSelectedIndicator(hand && hand->CurrSelectedItemIdx() == tools[i].slotIdx);
    }
}
