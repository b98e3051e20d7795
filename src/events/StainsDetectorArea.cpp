/*
 * Keeps a list of the objects tagged Customer inside a trigger, entered once each and taken out as
 * they leave, for others to ask with ContainCustomer.
 */
#include "events/StainsDetectorArea.h"

#include "engine/physics/Collider.h"

DESCRIBE(StainsDetectorArea) {}

void StainsDetectorArea::OnTriggerEnter(Ref<Collider> other) {
    Ref<Object> customer(other->object());
    if (customer->tag == "Customer" && !ContainCustomer(customer)) customerObjList.push_back(customer);
}

void StainsDetectorArea::OnTriggerExit(Ref<Collider> other) {
    // Empty references go out here too.
    std::erase_if(customerObjList, [&](const auto& one) { return !one || one == Ref<Object>(other->object()); });
}

bool StainsDetectorArea::ContainCustomer(const Ref<Object>& customer) const {
    return customer && std::ranges::find(customerObjList, customer) != customerObjList.end();
}
