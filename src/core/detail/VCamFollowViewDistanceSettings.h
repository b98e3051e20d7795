#pragma once

#include "engine/World.h"

using namespace engine;

/// Lets a scene camera see as far as the player chose in the settings.
class VCamFollowViewDistanceSettings : public Component {
    COMPONENT(VCamFollowViewDistanceSettings, Component);

  public:
    void UpdateFarClipPlane();

  protected:
    void OnEnabled() override;
    void OnDisabled() override;
};
