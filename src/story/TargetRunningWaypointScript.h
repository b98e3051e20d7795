// A runner who has what the player wants, and gives it up when he was hit often enough. What hits him is up to data:
//
//     "TargetRunningWaypointScript": {"wayPoint": ["Corner 1", "Corner 2"], "healthBar": "Health Bar", "OnDead": [{"do": "QuestSpot.Use"}]},
//     "GenericPunchableScript": {"OnPunched": [{"do": "TargetRunningWaypointScript.OnHitThief", "with": 1}]}
#pragma once

#include "story/WayPointRun.h"

class EnemyHealthDisplay;

class TargetRunningWaypointScript : public WayPointRun {
    COMPONENT(TargetRunningWaypointScript, WayPointRun);

  public:
    int defaultHp = 4;  ///< each time he begins to run
    Ref<EnemyHealthDisplay> healthBar;
    Event<> OnDead;     ///< with each hit that leaves him no points

    void OnHitThief(int damage);

  protected:
    void OnEnabled() override;

  private:
    int hp = 0;
};
