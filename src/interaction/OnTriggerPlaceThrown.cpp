#include "interaction/OnTriggerPlaceThrown.h"

#include "engine/physics/Collider.h"
#include "interaction/PickablesScript.h"

DESCRIBE(OnTriggerPlaceThrown) {}

void OnTriggerPlaceThrown::OnTriggerEnter(Ref<Collider> other) {
    Ref<PickablesScript> thing = other->Get<PickablesScript>();
    if (!thing || !thing->destroyOnSpecificSpot) return;
    thing->destroyOnThrowDelay = 1;
    thing->Thrown();
}
