// Draws rewards from a loot box and plays its reel. It neither charges nor gives: see LootboxController.
#pragma once

#include "items/lootbox/CaseConfig.h"

class CaseOpeningVisualController;

class CaseController : public Component {
    COMPONENT(CaseController, Component);

  public:
    bool showLogs = false;
    Asset<CaseConfig> caseConfig;
    Ref<CaseOpeningVisualController> caseOpeningVisualController;  ///< the one on its object when unset

    void SetUpCase();  ///< after the box was chosen
    void Populate();   ///< new cards on the reel
    /// The index of a drawn reward in the box's list; -1 when none can be drawn.
    virtual int PickItem();
    /// Draws one and lets the reel run to it, over new cards unless told otherwise.
    void OpenCase(bool skipRandomizing);
    int SelectedItemIndex() const { return _selectedItemIndex; }

  private:
    int _selectedItemIndex = -1;
};
