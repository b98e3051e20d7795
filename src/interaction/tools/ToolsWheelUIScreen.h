#pragma once

#include "engine/ui/Rect.h"
#include "interaction/tools/ToolsWheelUIGrid.h"
#include "ui/OpenClosePopUp.h"

/// The player's tools in a circle: a tap takes one in the hand.
class ToolsWheelUIScreen : public OpenClosePopUp {
    COMPONENT(ToolsWheelUIScreen, OpenClosePopUp);

  public:
    std::vector<Ref<ToolsWheelUIGrid>> wheelGrids;  ///< one for each tool, in the manager's order
    Ref<Rect> wheelCenter;
    float gridDistanceFromCenter = 300;

    void OpenMenu() override;
    void RefreshWheel();
    /// The bare hand, and no tool on the HUD any more.
    void OnClickHand();
};
