#include "events/obstacles/HauntedArea.h"

#include "engine/physics/Collider.h"
#include "venue/customers/CustomerScript.h"

DESCRIBE(HauntedArea) {}

void HauntedArea::OnTriggerEnter(Ref<Collider> other) {
    constexpr int kScaredRun = 1;
    Ref<CustomerScript> customer = other->Get<CustomerScript>();
    if (!customer || customer->State() == CustomerState::Dead) return;
    customer->SetCustomerScared();
    customer->BikinExit(-1, true, false, kScaredRun);
}
