// The electrician: while they are on duty the power doesn't fail.
#pragma once

#include "venue_services/staff/LanoraStaffBaseClass.h"

ENUM(StaffListrikStateEnum, Idle = 0, IdleInactive = 1);

class StaffListrik : public StaffWithStates<StaffListrikStateEnum> {
    COMPONENT(StaffListrik, LanoraStaffBaseClass);

  public:
    bool IsActive() const { return staffRemainingDur > 0; }

  protected:
    void InitFSM() override;
    void LookForWork() override;  ///< ends a power cut
};
