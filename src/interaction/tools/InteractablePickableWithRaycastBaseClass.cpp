/*
 * Turns a button press into work on the aimed target, at once or by way of an animation. The
 * animated tool casts twice: at the press, to tell a target that the tool is coming, and again at
 * the clip's hit event, to do the work. What is hit can therefore differ from what was announced.
 */
#include "interaction/tools/InteractablePickableWithRaycastBaseClass.h"

#include "core/sound/AudioManager.h"
#include "engine/animation/Animator.h"
#include "interaction/tools/TargetInteractablePickableBaseClass.h"

DESCRIBE(InteractablePickableWithRaycastBaseClass) {
    FIELDS(canOnlyStartInteractWhenLookingAtTarget, highlightTargetWhenLookedAt, typeEnum, overrideDefaultRaycastDist,
           customRaycastDist, useCustomRaycastLayerMask, customRaycastLayerMask, audioID);
    OPERATIONS(CheckRaycastAndInteract);
}

DESCRIBE(InteractablePickableWithAnimRaycastBaseClass) {
    FIELDS(anim, animSpeedModifier, destroyAfterInteract);
    OPERATIONS(AnimEventCheckRaycastAndInteract, AnimEventDoneInteract);
}

void InteractablePickableWithRaycastBaseClass::Interact() {
    if (MayStart()) CheckRaycastAndInteract();
}

// Uses what TrackLook found in its last update, while Target() casts anew.
bool InteractablePickableWithRaycastBaseClass::CanInteract() const {
    return !isInteracting && (!canOnlyStartInteractWhenLookingAtTarget || IsLookingAtInteractTarget());
}

Ref<TargetInteractablePickableBaseClass> InteractablePickableWithRaycastBaseClass::Target() const {
    return TargetOf(useCustomRaycastLayerMask ? Cast(customRaycastLayerMask) : Cast());
}

// Passes no damage; a tool that does some overrides this. Without a target there is no sound
// either.
void InteractablePickableWithRaycastBaseClass::CheckRaycastAndInteract() {
    Ref<TargetInteractablePickableBaseClass> target = Target();
    if (!target) return;
    target->Interacted({});
    if (!audioID.empty()) AudioManager::Instance()->PlaySFX(audioID);
}

void InteractablePickableWithAnimRaycastBaseClass::Interact() {
    if (!MayStart()) return;
    isInteracting = true;
    anim->Fire("interact");
    // The speed belongs to the whole animator, so AnimEventDoneInteract has to set it back to 1,
    // or whatever plays next would keep the tool's pace.
    anim->speed = animSpeedModifier > 0 ? animSpeedModifier : 1;
    if (Ref<TargetInteractablePickableBaseClass> target = Target()) target->Begun();
}

void InteractablePickableWithAnimRaycastBaseClass::AnimEventDoneInteract() {
    isInteracting = false;
    anim->speed = 1;
    if (destroyAfterInteract) DestroyHeldItem();
}
