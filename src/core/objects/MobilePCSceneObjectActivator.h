#pragma once

#include "engine/World.h"

using namespace engine;

/// Shows one of two sets of objects. The phone's is the one in use.
class MobilePCSceneObjectActivator : public Component {
    COMPONENT(MobilePCSceneObjectActivator, Component);

  public:
    std::vector<Ref<Object>> activeOnMobile, activeOnPC;

    void SetState(bool isMobile);

  protected:
    void OnStarted() override { SetState(true); }
};
