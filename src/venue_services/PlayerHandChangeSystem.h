#pragma once

#include "venue_services/PlayerHandModels.h"

/// The player's hands in view, as they were chosen in the wardrobe.
class PlayerHandChangeSystem : public PlayerHandModels {
    COMPONENT(PlayerHandChangeSystem, PlayerHandModels);

  public:
    Ref<Object> handModelDisplay;  ///< a stand that the wardrobe shows

  protected:
    Ref<Object> CurrentHand() const override;
    void UseHand(const Ref<Object>& hand) override;
};
