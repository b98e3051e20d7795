// The screen of what the player carries: the bag with its pages and the tools, or the bag beside an open chest.
#pragma once

#include "ui/OpenClosePopUp.h"

class ToolsWheelUIGrid;
class UIBagItemSlots;
class UIChestItemSlots;

class InventoryUIScript : public OpenClosePopUp {
    COMPONENT(InventoryUIScript, OpenClosePopUp);

  public:
    Ref<Object> _inventoryParent;        ///< the bag
    Ref<Object> _chestParent;
    Ref<UIBagItemSlots> _uiBagItem;
    Ref<UIChestItemSlots> _uiChestItem;
    Ref<Object> toolsParent;
    std::vector<Ref<ToolsWheelUIGrid>> toolGrids;

    /// Before it opens. 0: the bag, 1: beside the open chest.
    void SetUIDisplay(int index);
    int CurrWindow() const { return _currWindow; }
    Ref<UIBagItemSlots> UIBagItem() const { return _uiBagItem; }
    Ref<UIChestItemSlots> UIChestItem() const { return _uiChestItem; }

  private:
    void ShowTools();
    int _currWindow = 0;
};
