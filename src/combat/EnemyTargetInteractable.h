#pragma once

#include "interaction/tools/TargetInteractablePickableBaseClass.h"

/// Where the bat hits an enemy. It sits on the enemy's collider, and the enemy feels it.
class EnemyTargetInteractable : public TargetInteractablePickableBaseClass {
    COMPONENT(EnemyTargetInteractable, TargetInteractablePickableBaseClass);

  public:
    Event<int> OnInteract;  ///< with the damage; for more than that

    EnemyTargetInteractable() { typeEnum = InteractablePickableTypeEnum::BaseballBat; }
    void Interacted(std::optional<int> damage) override;
};
