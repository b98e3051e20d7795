// Held tools that act on what they are aimed at.
#pragma once

#include "engine/audio/Sounds.h"
#include "interaction/tools/InteractableHeldPickableBaseClass.h"
#include "interaction/tools/ToolAim.h"

namespace engine {
class Animator;
}

/// Acts at once.
class InteractablePickableWithRaycastBaseClass : public InteractableHeldPickableBaseClass, public ToolAim {
    COMPONENT(InteractablePickableWithRaycastBaseClass, InteractableHeldPickableBaseClass);

  public:
    bool useCustomRaycastLayerMask = false;
    LayerMask customRaycastLayerMask;
    SoundName audioID;  ///< when it did something

    void Interact() override;
    bool CanInteract() const override;
    /// Works on the target that it is aimed at, if there is one.
    virtual void CheckRaycastAndInteract();

  protected:
    void OnUpdate() override { TrackLook(currentlyHeld, Take::Collider); }
    Ref<TargetInteractablePickableBaseClass> Target() const;  ///< what it is aimed at now
    bool MayStart() const { return !canOnlyStartInteractWhenLookingAtTarget || CanInteract(); }
};

/// Plays an animation, whose events say when it hits and when it is done.
class InteractablePickableWithAnimRaycastBaseClass : public InteractablePickableWithRaycastBaseClass {
    COMPONENT(InteractablePickableWithAnimRaycastBaseClass, InteractablePickableWithRaycastBaseClass);

  public:
    Ref<Animator> anim;           ///< gets the trigger "interact"
    float animSpeedModifier = 1;  ///< 0 or less: 1
    bool destroyAfterInteract = false;

    void Interact() override;
    void AnimEventCheckRaycastAndInteract() { CheckRaycastAndInteract(); }
    virtual void AnimEventDoneInteract();
};
