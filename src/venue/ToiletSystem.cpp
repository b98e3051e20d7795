/*
 * Picks a random stall among the active ones without a customer; GetEmptyStall reserves nothing,
 * so CustomerReserveStall must follow before the next pick, or two customers can get the same
 * stall, and CustomerLeaveStall frees it again.
 */
#include "venue/ToiletSystem.h"

#include "core/CoreExtension.h"
#include "venue/customers/CustomerScript.h"

DESCRIBE(ToiletStall) { FIELDS(custWalkTarget, custInStallPos); }
DESCRIBE(ToiletSystem) { FIELDS(stalls); }

Ref<ToiletStall> ToiletSystem::GetEmptyStall() const {
    std::vector<Ref<ToiletStall>> free;
    for (const Ref<ToiletStall>& stall : stalls) {
        if (stall && stall->object()->IsActive() && !stall->currCust) free.push_back(stall);
    }
    return free.empty() ? nullptr : CoreExtension::GetRandomItem(free);
}

void ToiletSystem::CustomerReserveStall(const Ref<ToiletStall>& stall, const Ref<CustomerScript>& cust) {
    if (stall) stall->currCust = cust;
}
void ToiletSystem::CustomerLeaveStall(const Ref<ToiletStall>& stall) {
    if (stall) stall->currCust = nullptr;
}
