#pragma once

#include "venue_services/staff/StaffSatpam.h"

/// The ghost chaser: does with ghosts what the guard does with thieves.
class StaffUsirHantu : public StaffSatpam {
    COMPONENT(StaffUsirHantu, StaffSatpam);

  protected:
    bool Hunts(const Ref<BaseObstacleNPC>& npc) const override;
};
