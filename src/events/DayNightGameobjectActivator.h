#pragma once

#include "engine/World.h"

using namespace engine;

/// Shows some things by day and others at night: street lamps, stars, market stalls. Never list its own object.
class DayNightGameobjectActivator : public Component {
    COMPONENT(DayNightGameobjectActivator, Component);

  public:
    std::vector<Ref<Object>> activeOnDay, activeOnNight;

  protected:
    void OnStarted() override;

  private:
    void ActivateDeactivateObjects();
};
