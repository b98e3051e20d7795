#pragma once

#include "engine/World.h"

class Walker;
using namespace engine;

/// Runs round after round, past the same points.
class WayPointRun : public Component {
    COMPONENT(WayPointRun, Component);

  public:
    std::vector<Ref<Object>> wayPoint;
    float near = 1.5f;  ///< metres from a point at which the next one counts

  protected:
    void OnEnabled() override;
    void OnUpdate() override;
    size_t _destinationNumber = 0;

  private:
    void Run();
};
