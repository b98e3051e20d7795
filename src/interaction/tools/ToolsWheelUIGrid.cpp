/*
 * One button for a tool: a tap takes the tool in the hand, closes the open screen and brings up
 * the HUD for that tool. RefreshUI has to run first, since it stores the slot and type that the
 * tap uses and connects the button. A tap may also end a tutorial restriction on the player's
 * input.
 */
#include "interaction/tools/ToolsWheelUIGrid.h"

#include "player/PickupPlaceScript.h"
#include "player/PlayerScript.h"
#include "player/controller/InputManager.h"
#include "quests/QuestManager.h"
#include "story/TutorialUIBlockerScript.h"
#include "ui/GameUIScreensManager.h"

DESCRIBE(ToolsWheelUIGrid) {
    FIELDS(rectTransform, btn, toolIconImg, selectedIndicator);
}

void ToolsWheelUIGrid::RefreshUI(const Asset<Sprite>& toolIcon, int idx, ToolsManager::ToolTypeEnum toolType) {
    slot = idx;
    type = toolType;
    toolIconImg->SetSprite(toolIcon);
    // Grids are refreshed again and again; removing the handler first keeps one tap from running
    // TakeInHand several times.
    btn->onClick.Remove(this, &ToolsWheelUIGrid::TakeInHand);
    btn->onClick.Add(this, &ToolsWheelUIGrid::TakeInHand);
}

void ToolsWheelUIGrid::SetSelectedIndicator(bool active) {
    if (selectedIndicator) selectedIndicator->SetActive(active);
}

void ToolsWheelUIGrid::TakeInHand() {
    PlayerScript::Instance()->pickupScript->TrySwitchItem(slot, true, false);
    Ref<GameUIScreensManager> screens = GameUIScreensManager::Instance();
    screens->CloseCurrOpenedScreen();
    screens->ActivateToolHUD(type);
    LeaveTutorialStep();
}

/// Two steps of the tutorial let the player open nothing but the wheel until a tool is taken.
void ToolsWheelUIGrid::LeaveTutorialStep() {
    if (!QuestManager::IsTutorialRunning()) return;
    Ref<QuestManager> quests = QuestManager::Instance();
    // True while the first quest is claimed and the second isn't: with Story0-2 claimed, it holds
    // until Story0-3 is claimed too.
    auto isBetween = [&](const char* claimed, const char* next) {
        return quests->IsCompletedQuestClaimed(claimed) && !quests->IsCompletedQuestClaimed(next);
    };
    if (!isBetween("Story0-2", "Story0-3") && !isBetween("Story0-4", "Story0-5")) return;
    Ref<Gaitwork::InputManager> keys = Gaitwork::InputManager::Instance();
    for (const Ref<InputAction>& action : {keys->toolWheelAction, keys->menuInputAction, keys->questJournalAction,
                                           keys->inventoryAction, keys->tabletAction}) {
        if (action) action->SetEnabled(true);
    }
    Ref<TutorialUIBlockerScript> blocker = GameUIScreensManager::Instance()->tutorialUIBlocker;
    if (blocker) blocker->DeactivateBlocker();
}
