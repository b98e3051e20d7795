// Sweeps the stains that customers leave, the nearest first.
#pragma once

#include "venue_services/staff/LanoraStaffBaseClass.h"

ENUM(StaffRobotPembersihStateEnum, Idle = 0, WalkToTarget = 1, Cleaning = 2, WalkToIdle = 3,
     IdleInactive = 4);

class StaffCleaner : public StaffWithStates<StaffRobotPembersihStateEnum> {
    COMPONENT(StaffCleaner, LanoraStaffBaseClass);

  public:
    float animDuration = 1;      ///< seconds for a stain
    float distToTarget = 0.75f;  ///< metres

  protected:
    void InitFSM() override;
    void LookForWork() override;

  private:
    bool IsTargetGone() const;
    void Sweep();
    void WalkHome();

    Ref<Object> currTarget;
};
