/*
 * Lays out the tools that the player owns in a circle and marks the one in hand. Opening the
 * screen rebuilds the wheel from ToolsManager, where a locked tool yields no item and so no grid.
 */
#include "interaction/tools/ToolsWheelUIScreen.h"

#include "interaction/building/BuildItem.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerScript.h"
#include "ui/GameUIScreensManager.h"

DESCRIBE(ToolsWheelUIScreen) {
    FIELDS(wheelGrids, wheelCenter, gridDistanceFromCenter);
    OPERATIONS(OnClickHand);
}

void ToolsWheelUIScreen::OpenMenu() {
    OpenClosePopUp::OpenMenu();
    RefreshWheel();
}

void ToolsWheelUIScreen::RefreshWheel() {
    if (!ToolsManager::HasInstance()) return;
    const auto& tools = ToolsManager::Instance()->toolsList;
    // Without a player -1 stands for no selection.
    int selected = PlayerScript::HasInstance() ? PlayerScript::Instance()->pickupScript->CurrSelectedItemIdx() : -1;
    std::vector<Ref<ToolsWheelUIGrid>> activeGrids;
    for (size_t i = 0; i < wheelGrids.size(); ++i) {
        // Grid i belongs to tool i; a grid beyond the end of the list gets an empty item and is
        // hidden.
        Asset<BuildSystem::BuildItem> item = i < tools.size() ? tools[i].GetCurrTool() : Asset<BuildSystem::BuildItem>();
        wheelGrids[i]->object()->SetActive(bool(item));
        if (!item) continue;
        wheelGrids[i]->RefreshUI(item->ItemSprite(), tools[i].slotIdx, tools[i].typeEnum);
        wheelGrids[i]->SetSelectedIndicator(tools[i].slotIdx == selected);
        activeGrids.push_back(wheelGrids[i]);
    }
    // A second pass, because the spacing depends on how many grids are active. With four at
    // distance 300, the first has angle 0 and offset (0, 300), the second a quarter turn and (300,
    // 0).
    for (size_t k = 0; k < activeGrids.size(); ++k) {
        float angle = 2 * kPi * float(k) / float(activeGrids.size());
        activeGrids[k]->rectTransform->SetAnchoredPosition(
            wheelCenter->GetAnchoredPosition() + gridDistanceFromCenter * Vec2(std::sin(angle), std::cos(angle)));
    }
}

void ToolsWheelUIScreen::OnClickHand() {
    Ref<GameUIScreensManager> screens = GameUIScreensManager::Instance();
    PlayerScript::Instance()->pickupScript->TrySwitchItem(0, true, true);
    screens->SetHotbar(true);
    screens->DeactivateAllToolHUDs();
}
