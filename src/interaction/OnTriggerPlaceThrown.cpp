/*
 * Ends what enters the zone if it is a pickable marked for that and isn't in the hand.
 */
#include "interaction/OnTriggerPlaceThrown.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Layers.h"
#include "interaction/PickablesScript.h"

DESCRIBE(OnTriggerPlaceThrown) {}

void OnTriggerPlaceThrown::OnTriggerEnter(Ref<Collider> other) {
    Ref<PickablesScript> thing = other->Get<PickablesScript>();
    bool isCarried = other->object()->Layer() == layer::kHeld;
    if (!thing || !thing->destroyOnSpecificSpot || isCarried) return;
    // Set first, because Thrown reads it to plan the destruction.
    thing->destroyOnThrowDelay = 1;
    thing->Thrown();
}
