#pragma once

#include "interaction/tools/InteractableHeldPickableBaseClass.h"

namespace engine {
class Animator;
}

/// A held thing whose use is an animation: its last event ends it.
class InteractablePickableWithAnimBaseClass : public InteractableHeldPickableBaseClass {
    COMPONENT(InteractablePickableWithAnimBaseClass, InteractableHeldPickableBaseClass);

  public:
    Ref<Animator> anim;               ///< gets the trigger "interact"
    bool destroyAfterInteract = false;

    void Interact() override;
    bool CanInteract() const override { return !isInteracting; }
    virtual void AnimEventDoneInteract();
};
