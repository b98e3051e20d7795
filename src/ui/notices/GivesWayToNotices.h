// Keeps something at the top of the screen below the banner for as long as that is there.
#pragma once

#include "engine/World.h"

using namespace engine;

class GivesWayToNotices : public Component {
    COMPONENT(GivesWayToNotices, Component);

  protected:
    void OnUpdate() override;

  private:
    std::optional<Vec2> place;  ///< without a banner
};
