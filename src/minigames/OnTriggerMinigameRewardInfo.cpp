/*
 * Opens the reward display with the pictures the lister has at that moment, but not for an empty
 * list; closing makes no such test.
 */
#include "minigames/OnTriggerMinigameRewardInfo.h"

#include "minigames/MinigameRewardLister.h"
#include "ui/widgets/UIMinigameRewardCanvas.h"

DESCRIBE(OnTriggerMinigameRewardInfo) {
    FIELDS(minigameRewardLister, rewardDisplay);
    OPERATIONS(DisplayUI, HideUI);
}

void OnTriggerMinigameRewardInfo::DisplayUI() {
    if (!minigameRewardLister->isRewardNull()) rewardDisplay->AnimOpen(minigameRewardLister->GetMinigameRewardList(), false);
}

void OnTriggerMinigameRewardInfo::HideUI() {
    rewardDisplay->AnimClose();
}
