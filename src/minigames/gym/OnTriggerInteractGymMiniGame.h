#pragma once

#include "engine/physics/Layers.h"
#include "minigames/OnTriggerInteractMiniGame.h"
#include "minigames/gym/GymEquipment.h"

/// A barbell of the player's own: works once a day, where the floor is one to sleep on.
class OnTriggerInteractGymMiniGame : public OnTriggerInteractMiniGame {
    COMPONENT(OnTriggerInteractGymMiniGame, OnTriggerInteractMiniGame);

  public:
    LayerMask raycastLayerMask = LayerMask::All();  ///< what counts as floor
    float defaultScore = 5;          ///< for one lift
    std::string id;                  ///< among the things done today
    bool isUsingFade = false;
    bool overrideThisValue = true;   ///< sets the next two, else those of the game before stay
    int maxScore = 100;              ///< 0 or less: 100
    float timer = 30;                ///< seconds
    Ref<Object> gymCamera, gymObject;

    void Execute() override;
    /// For OnSuccess.
    void AddHP(int amount);
    GymEquipment Equipment() const { return {gymCamera, gymObject, isUsingFade}; }

  private:
    bool CheckRaycastAreaTidur() const;
};
