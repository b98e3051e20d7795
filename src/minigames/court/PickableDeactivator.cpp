/*
 * Collects the pickables that enter its volume and hides them, until
 * ActivateAllObjectsAndResetList shows them again and empties the list.
 */
#include "minigames/court/PickableDeactivator.h"

#include "engine/physics/Collider.h"
#include "interaction/PickablesScript.h"

DESCRIBE(PickableDeactivator) {
    FIELDS(deactivateOnTriggerEnter);
}

void PickableDeactivator::OnTriggerEnter(Ref<Collider> other) {
    Ref<PickablesScript> thing = other->Get<PickablesScript>();
    if (!thing) return;
    objList.push_back(thing);
    if (deactivateOnTriggerEnter) thing->object()->SetActive(false);
}

void PickableDeactivator::ActivateAllObjectsAndResetList() {
    for (const Ref<PickablesScript>& thing : objList) {
        // A thing may have been destroyed while it was listed.
        if (thing) thing->object()->SetActive(true);
    }
    objList.clear();
}
