/*
 * Gives a held tool two actions, each with its own flag, that work on a target of the tool's kind.
 * The plain tool acts at the press. The animated one only sets a flag and fires a trigger, and
 * casts when the clip's closing event arrives, so the target is whatever is aimed at by then.
 */
#include "interaction/tools/MultiInteractablePickableWithRaycastBaseClass.h"

#include "engine/animation/Animator.h"
#include "interaction/tools/TargetInteractablePickableBaseClass.h"

DESCRIBE(MultiInteractablePickableWithRaycastBaseClass) {
    FIELDS(canOnlyStartInteractWhenLookingAtTarget, highlightTargetWhenLookedAt, typeEnum, overrideDefaultRaycastDist,
           customRaycastDist);
}

DESCRIBE(MultiInteractablePickableWithAnimRaycastBaseClass) {
    FIELDS(anim, destroyAfterInteract);
    OPERATIONS(AnimEventDoneInteract, AnimEventDoneSecondaryInteract);
}

void MultiInteractablePickableWithRaycastBaseClass::Interact() {
    if (MayStart()) CheckRaycastAndInteract();
}

void MultiInteractablePickableWithRaycastBaseClass::SecondaryInteract() {
    if (MayStart()) SecondaryCheckRaycastAndInteract();
}

// One running action doesn't block the other: only when both run is the answer no. The bat depends
// on this, as its parry starts while the guard is still up.
bool MultiInteractablePickableWithRaycastBaseClass::CanInteract() const {
    return !(isInteracting && _isSecondaryInteracting) &&
           (!canOnlyStartInteractWhenLookingAtTarget || IsLookingAtInteractTarget());
}

void MultiInteractablePickableWithRaycastBaseClass::CheckRaycastAndInteract() {
    if (auto target = TargetOf(Cast())) target->Interacted({});
}

void MultiInteractablePickableWithRaycastBaseClass::SecondaryCheckRaycastAndInteract() {
    if (auto target = TargetOf(Cast())) target->Interacted({});
}

void MultiInteractablePickableWithAnimRaycastBaseClass::Interact() {
    // For a tool that needs no target, MayStart is true even in mid-action, so a second press
    // fires the trigger again.
    if (!MayStart()) return;
    isInteracting = true;
    anim->Fire("interact");
}

void MultiInteractablePickableWithAnimRaycastBaseClass::SecondaryInteract() {
    if (!MayStart()) return;
    _isSecondaryInteracting = true;
    anim->Fire("secondInteract");
}

// The work comes first, while the tool still counts as busy, and destroying the item comes last.
void MultiInteractablePickableWithAnimRaycastBaseClass::AnimEventDoneInteract() {
    CheckRaycastAndInteract();
    isInteracting = false;
    if (destroyAfterInteract) DestroyHeldItem();
}

// The same order for the second action; destroyAfterInteract holds for both, so whichever ends
// first uses the item up.
void MultiInteractablePickableWithAnimRaycastBaseClass::AnimEventDoneSecondaryInteract() {
    SecondaryCheckRaycastAndInteract();
    _isSecondaryInteracting = false;
    if (destroyAfterInteract) DestroyHeldItem();
}
