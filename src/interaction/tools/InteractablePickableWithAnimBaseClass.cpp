/*
 * Starts the animation and stays busy until the clip calls AnimEventDoneInteract; without that
 * event CanInteract would stay false until the item is enabled again.
 */
#include "interaction/tools/InteractablePickableWithAnimBaseClass.h"

#include "engine/animation/Animator.h"

DESCRIBE(InteractablePickableWithAnimBaseClass) {
    FIELDS(anim, destroyAfterInteract);
    OPERATIONS(AnimEventDoneInteract);
}

void InteractablePickableWithAnimBaseClass::Interact() {
    isInteracting = true;
    anim->Fire("interact");
}

void InteractablePickableWithAnimBaseClass::AnimEventDoneInteract() {
    isInteracting = false;
    if (destroyAfterInteract) DestroyHeldItem();
}
