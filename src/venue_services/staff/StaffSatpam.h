// The guard: runs to thieves who enter the watched area, knocks them out, and goes back to the post.
#pragma once

#include "venue_services/staff/LanoraStaffBaseClass.h"

namespace engine {
class Collider;
}
class BaseObstacleNPC;

ENUM(StaffSatpamStateEnum, Idle = 0, WalkToTarget = 1, PunchingTarget = 2, WalkToIdle = 3, IdleInactive = 4);

class StaffSatpam : public StaffWithStates<StaffSatpamStateEnum> {
    COMPONENT(StaffSatpam, LanoraStaffBaseClass);

  public:
    Ref<Collider> watchedArea;  ///< a volume that notices who is inside

    // --- events of the punch
    void AnimEventPunchTarget();
    void AnimEventPunchDone();

  protected:
    void InitFSM() override;
    void LookForWork() override;
    virtual bool Hunts(const Ref<BaseObstacleNPC>& npc) const;

  private:
    std::vector<Ref<BaseObstacleNPC>> Targets() const;  ///< in the area, in the order of their coming
    bool IsTargetGone() const;

    Ref<BaseObstacleNPC> currTarget;
};
