#pragma once

#include "venue_services/PlayerHandModels.h"

/// The rider's hands on the handlebar, as they were chosen for the player.
class MotorHandScript : public PlayerHandModels {
    COMPONENT(MotorHandScript, PlayerHandModels);

  public:
    void DestroySpawnedHandModel();

  protected:
    Ref<Object> CurrentHand() const override { return spawnedHand; }
    void UseHand(const Ref<Object>& hand) override;

  private:
    Ref<Object> spawnedHand;
};
