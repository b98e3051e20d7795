// Sweeps the stains that customers leave, the nearest first.
#pragma once

#include "core/simpleFSM.h"
#include "venue_services/staff/LanoraStaffBaseClass.h"

class EventChanceSpawnStains;

ENUM(StaffRobotPembersihStateEnum, Idle = 0, WalkToTarget = 1, Cleaning = 2, WalkToIdle = 3,
     IdleInactive = 4);

class StaffCleaner : public LanoraStaffBaseClass {
    COMPONENT(StaffCleaner, LanoraStaffBaseClass);

  public:
    float animDuration = 1;      ///< seconds for a stain
    float distToTarget = 0.75f;  ///< metres

    StaffRobotPembersihStateEnum State() const { return _fsm.currentstate; }

  protected:
    void OnStarted() override;
    void OnUpdate() override;
    void InitFSM() override;
    void BecomeIdle() override { _fsm.ChangeState(StaffRobotPembersihStateEnum::Idle); }
    void BecomeInactive() override { _fsm.ChangeState(StaffRobotPembersihStateEnum::IdleInactive); }
    bool IsInactive() const override { return State() == StaffRobotPembersihStateEnum::IdleInactive; }
    void LookForWork() override;

  private:
    static Ref<EventChanceSpawnStains> Stains();
    bool IsTargetGone() const;
    void Sweep();
    void WalkHome();

    simpleFSM<StaffRobotPembersihStateEnum> _fsm;
    Ref<Object> currTarget;
};
