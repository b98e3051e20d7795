#pragma once

#include "core/objects/ObjectsToActivateDeactivate.h"

using namespace engine;

/// Shows what belongs to a male or to a female player.
class PlayerGenderSceneObjectActivator : public Component {
    COMPONENT(PlayerGenderSceneObjectActivator, Component);

  public:
    ObjectsToActivateDeactivate objectsActiveIfMale;

  protected:
    void OnStarted() override;
};
