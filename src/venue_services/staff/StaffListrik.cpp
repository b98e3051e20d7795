/*
 * Works without walking: the paid time runs down in Idle, and a power cut is ended when the base
 * class starts or wakes a paid electrician.
 */
#include "venue_services/staff/StaffListrik.h"

#include "events/EventManager.h"
#include "events/obstacles/EventObstacleMatiListrik.h"

DESCRIBE(StaffListrik) {}

void StaffListrik::InitFSM() {
    _fsm.Initialize({{StaffListrikStateEnum::Idle, {nullptr, [this] { SpendIdleTime(); }}},
                     {StaffListrikStateEnum::IdleInactive, {}}});
}

void StaffListrik::LookForWork() {
    if (Ref<EventObstacleMatiListrik> powerCut = EventManager::Find<EventObstacleMatiListrik>())
        powerCut->BlackOutFixed();
}
