#include "interaction/tools/ToolsWheelUIGrid.h"

#include "player/PickupPlaceScript.h"
#include "player/PlayerScript.h"
#include "ui/GameUIScreensManager.h"

DESCRIBE(ToolsWheelUIGrid) {
    FIELDS(rectTransform, btn, toolIconImg, selectedIndicator);
}

void ToolsWheelUIGrid::RefreshUI(const Asset<Sprite>& toolIcon, int idx, ToolsManager::ToolTypeEnum toolType) {
    slot = idx;
    type = toolType;
    toolIconImg->SetSprite(toolIcon);
    btn->onClick.Remove(this, &ToolsWheelUIGrid::TakeInHand);
    btn->onClick.Add(this, &ToolsWheelUIGrid::TakeInHand);
}

void ToolsWheelUIGrid::SetSelectedIndicator(bool active) {
    if (selectedIndicator) selectedIndicator->SetActive(active);
}

void ToolsWheelUIGrid::TakeInHand() {
    PlayerScript::Instance()->pickupScript->TrySwitchItem(slot, true, false);
    GameUIScreensManager::Instance()->CloseCurrOpenedScreen();
}
