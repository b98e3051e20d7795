#pragma once

#include "engine/World.h"

using namespace engine;

/// The Text on its object shows how much Lp the player has.
class PlayerMoneyText : public Component {
    COMPONENT(PlayerMoneyText, Component);

  protected:
    void OnEnabled() override;
    void OnDisabled() override;

  private:
    void Show(float amount);
};
