#pragma once

#include "events/obstacles/EventObstacleGhost.h"

/// The share that is stolen from who holds more than the least and less than the most.
struct StealMoneyPercentage {
    RECORD(StealMoneyPercentage);
    float minimumMoneyAmount = 0, maximumMoneyAmount = 0;  ///< Lp
    float stealPercentage = 0;
};

/// A child ghost steals a share of the player's money and runs. Only the staff get the money back from it.
class EventObstacleTuyul : public EventObstacleGhost {
    COMPONENT(EventObstacleTuyul, EventObstacleGhost);

  public:
    std::vector<StealMoneyPercentage> stealPercentages;  ///< the last that fits counts

    void InitializeEvent() override;
    void EventComplete() override;
    void DespawnNPC(const Ref<Object>& npc) override;
    void ActionDone(NPCGhost& ghost) override;
    void CaughtByStaff() override;

  private:
    float stealAmount = 0;  ///< Lp, as it decided when it set out
    float stolen = 0;       ///< Lp that it carries
};
