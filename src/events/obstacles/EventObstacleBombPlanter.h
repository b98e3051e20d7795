// Somebody hides a time bomb in a computer of the venue and runs. Scissors cut its wires before it goes off; a blow in
// time keeps him from hiding it.
#pragma once

#include "events/obstacles/EventAfterCustomers.h"

class PCPartTowerScript;

class EventObstacleBombPlanter : public EventAfterCustomers {
    COMPONENT(EventObstacleBombPlanter, EventAfterCustomers);

  public:
    std::vector<Ref<Object>> spawnPos;  ///< he comes from one of these, and leaves there
    Ref<Object> destinationPos;         ///< how far in he looks when a quest awaits him and no computer suits him
    float bombDetonationTime = 60;      ///< seconds

    float ChanceReduction() const override;
    void InitializeEvent() override;
    void EventComplete() override;

    // --- from him
    void BombPlanted(const Ref<PCPartTowerScript>& tower);
    /// It outlives him, and the desk that it was hidden at.
    bool IsBombTicking() const { return bool(targetCPU); }

  private:
    void BombExplode();
    void BombDefuse();
    Ref<PCPartTowerScript> targetCPU;
};
