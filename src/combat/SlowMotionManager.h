#pragma once

#include "engine/World.h"

using namespace engine;

/// Slows the whole game down at once and lets it come back to normal speed.
class SlowMotionManager : public Component {
    COMPONENT(SlowMotionManager, Component);

  public:
    float slowdownFactor = 0.05f;       ///< of the normal speed
    float defaultSlowmotionLength = 1;  ///< real seconds until all is normal again

    void SlowDownTime(float length);    ///< 0: the default length

  protected:
    void OnUpdate() override;
    void OnDisabled() override;

  private:
    float _slowmotionLength = 0;
    bool _isSlowingDown = false;
};
