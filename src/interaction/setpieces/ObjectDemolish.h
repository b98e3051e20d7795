#pragma once

#include "interaction/tools/TargetInteractablePickableBaseClass.h"

namespace engine {
class Collider;
}

/// Breaks in two stages under the bat, and stays broken.
class ObjectDemolish : public TargetInteractablePickableBaseClass {
    COMPONENT(ObjectDemolish, TargetInteractablePickableBaseClass);

  public:
    std::string ObjectID;            ///< in the save; empty: whole again at the next visit
    int requiredHit = 1;
    int damageThresholdToHit = 0;    ///< weaker hits do nothing
    Ref<Collider> hitCollider;
    Ref<Object> normalObjectState, halfDestructState, destroyedState;
    Event<> OnDestroyed;             ///< also when it was broken before the scene began

    int CurrentHit() const { return _currentHit; }
    void Interacted(std::optional<int> damage) override;

  protected:
    void OnCreated() override;
    void OnStarted() override;

  private:
    void UpdateModelState();
    int _currentHit = 0;
};
