#pragma once

#include "events/obstacles/BaseObstacleNPC.h"

class EventObstacleBocilKematian;

/// The kid who pesters a customer. It is never knocked out: a blow makes it run.
class NPCBocilKematian : public BaseObstacleNPC {
    COMPONENT(NPCBocilKematian, BaseObstacleNPC);

  protected:
    void SpawnNPC() override;
    void OnPunch() override;
    void OnZeroHP() override;

  private:
    EventObstacleBocilKematian& Sender() const;
    void WalkToDestinationUpdate();
    void AnnoyCustomerEnter();
    void BackToSpawn(bool isRunning);
};
