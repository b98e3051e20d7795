/*
 * Keeps the state shared by held things: whether an action runs, and how an item is used up.
 */
#include "interaction/tools/InteractableHeldPickableBaseClass.h"

#include "player/PickupPlaceScript.h"
#include "player/PlayerScript.h"

DESCRIBE(InteractableHeldPickableBaseClass) {
    FIELDS(interactionBtnSprite, interactionPCHintStringID);
}

DESCRIBE(MultiInteractHeldPickableBaseClass) {
    FIELDS(secondaryInteractionBtnSprite, secondaryInteractPCHintStringID);
}

// Destroys whatever the hand holds at that moment, so call it only while this item is the held
// one. Without a player it does nothing.
void InteractableHeldPickableBaseClass::DestroyHeldItem() {
    if (PlayerScript::HasInstance()) PlayerScript::Instance()->pickupScript->DestroyCurrHeldItem();
}

void MultiInteractHeldPickableBaseClass::OnEnabled() {
    InteractableHeldPickableBaseClass::OnEnabled();
    _isSecondaryInteracting = false;
}
