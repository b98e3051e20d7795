#pragma once

#include "engine/World.h"

using namespace engine;

/// Objects that hide with the HUD when the player presses F1.
class ToggleF1SceneObjectActivator : public Component {
    COMPONENT(ToggleF1SceneObjectActivator, Component);

  public:
    std::vector<Ref<Object>> sceneObjects;

  protected:
    void OnEnabled() override;
    void OnStarted() override { OnEnabled(); }
    void OnDisabled() override;

  private:
    void F1Toggled(bool hudShows);
};
