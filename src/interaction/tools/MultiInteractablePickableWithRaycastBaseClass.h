// Held tools with two actions that act on what they are aimed at.
#pragma once

#include "interaction/tools/InteractableHeldPickableBaseClass.h"
#include "interaction/tools/ToolAim.h"

namespace engine {
class Animator;
}

/// Acts at once.
class MultiInteractablePickableWithRaycastBaseClass : public MultiInteractHeldPickableBaseClass, public ToolAim {
    COMPONENT(MultiInteractablePickableWithRaycastBaseClass, MultiInteractHeldPickableBaseClass);

  public:
    void Interact() override;
    void SecondaryInteract() override;
    bool CanInteract() const override;
    virtual void CheckRaycastAndInteract();
    virtual void SecondaryCheckRaycastAndInteract();

  protected:
    void OnUpdate() override { TrackLook(currentlyHeld, Take::Thing); }
    bool MayStart() const { return !canOnlyStartInteractWhenLookingAtTarget || CanInteract(); }
};

/// Plays an animation for each, which hits at its end.
class MultiInteractablePickableWithAnimRaycastBaseClass : public MultiInteractablePickableWithRaycastBaseClass {
    COMPONENT(MultiInteractablePickableWithAnimRaycastBaseClass, MultiInteractablePickableWithRaycastBaseClass);

  public:
    Ref<Animator> anim;  ///< gets the triggers "interact" and "secondInteract"
    bool destroyAfterInteract = false;

    void Interact() override;
    void SecondaryInteract() override;
    virtual void AnimEventDoneInteract();
    virtual void AnimEventDoneSecondaryInteract();
};
