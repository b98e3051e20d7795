// The electrician: while they are on duty the power doesn't fail.
#pragma once

#include "core/simpleFSM.h"
#include "venue_services/staff/LanoraStaffBaseClass.h"

ENUM(StaffListrikStateEnum, Idle = 0, IdleInactive = 1);

class StaffListrik : public LanoraStaffBaseClass {
    COMPONENT(StaffListrik, LanoraStaffBaseClass);

  public:
    bool IsActive() const { return staffRemainingDur > 0; }

  protected:
    void OnUpdate() override;
    void InitFSM() override;
    void BecomeIdle() override { _fsm.ChangeState(StaffListrikStateEnum::Idle); }
    void BecomeInactive() override { _fsm.ChangeState(StaffListrikStateEnum::IdleInactive); }
    bool IsInactive() const override { return _fsm.currentstate == StaffListrikStateEnum::IdleInactive; }
    void LookForWork() override;  ///< ends a power cut

  private:
    simpleFSM<StaffListrikStateEnum> _fsm;
};
