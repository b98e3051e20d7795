// Scissors, and what they cut.
#pragma once

#include "interaction/tools/InteractablePickableWithRaycastBaseClass.h"
#include "interaction/tools/TargetInteractablePickableBaseClass.h"
#include "interaction/tools/ToolsManager.h"

class Gunting : public InteractablePickableWithAnimRaycastBaseClass {
    COMPONENT(Gunting, InteractablePickableWithAnimRaycastBaseClass);

  public:
    int damage = 0;
    void CheckRaycastAndInteract() override;
};

/// Something to cut, perhaps only with a good enough tool.
class GuntingInteractable : public TargetInteractablePickableBaseClass {
    COMPONENT(GuntingInteractable, TargetInteractablePickableBaseClass);

  public:
    bool useMinLevel = false;
    ToolsManager::ToolTypeEnum minLevelToolType = ToolsManager::ToolTypeEnum::Scissor;
    int minToolLevelToInteract = 0;  ///< a tier: the first one is 0, and the player reads it as 1
    Event<int> OnInteract;           ///< with the damage

    void Interacted(std::optional<int> damage) override;
};
