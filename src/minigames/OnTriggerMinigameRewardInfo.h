#pragma once

#include "player/GenericHoverableScript.h"

class MinigameRewardLister;
class UIMinigameRewardCanvas;

/// Shows what can be had at a spot while the player looks at it.
class OnTriggerMinigameRewardInfo : public GenericHoverableScript {
    COMPONENT(OnTriggerMinigameRewardInfo, GenericHoverableScript);

  public:
    Ref<MinigameRewardLister> minigameRewardLister;
    Ref<UIMinigameRewardCanvas> rewardDisplay;

    // For its OnHovered and OnUnhovered.
    void DisplayUI();
    void HideUI();
};
