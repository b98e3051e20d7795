/*
 * Makes the ground of its zone expensive for path finding once enabled, and frightens customers
 * who step into the trigger, except for dead ones.
 */
#include "events/obstacles/HauntedArea.h"

#include "engine/navigation/NavZone.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Collider.h"
#include "venue/customers/CustomerScript.h"

DESCRIBE(HauntedArea) {}

void HauntedArea::OnEnabled() {
    constexpr float kDetour = 20;  // metres that one goes to spare a metre in here
    Navigation::SetAreaCost(Get<NavZone>()->area, kDetour);
}

void HauntedArea::OnTriggerEnter(Ref<Collider> other) {
    Ref<CustomerScript> customer = other->Get<CustomerScript>();
    if (customer && customer->State() != CustomerState::Dead) customer->TakeFright();
}
