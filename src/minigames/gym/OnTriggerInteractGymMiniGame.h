#pragma once

#include "engine/physics/Layers.h"
#include "minigames/OnTriggerInteractMiniGame.h"
#include "minigames/gym/GymWorkout.h"

/// A barbell of the player's own: works once a day, where the floor is one to sleep on.
class OnTriggerInteractGymMiniGame : public OnTriggerInteractMiniGame, public GymWorkout {
    COMPONENT(OnTriggerInteractGymMiniGame, OnTriggerInteractMiniGame);

  public:
    LayerMask raycastLayerMask = LayerMask::All();  ///< what counts as floor

    OnTriggerInteractGymMiniGame() { isUsingFade = false; }
    void Execute() override;

  private:
    bool CheckRaycastAreaTidur() const;
};
