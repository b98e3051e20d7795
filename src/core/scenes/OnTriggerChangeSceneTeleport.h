#pragma once

#include "interaction/TriggerEventBaseClass.h"

/// A way to another scene.
class OnTriggerChangeSceneTeleport : public TriggerEventBaseClass {
    COMPONENT(OnTriggerChangeSceneTeleport, TriggerEventBaseClass);

  public:
    std::string _sceneName;              ///< where it leads
    Ref<Object> spawnAbisTeleportPos;    ///< where somebody stands who arrives through it
    bool forcedHereWhenReturn = false;   ///< whoever leaves here also comes back here
    Event<> OnChangeScene;

    /// Asks first when things lie on the ground that would be lost.
    void Execute() override;
    void Teleport();
};
