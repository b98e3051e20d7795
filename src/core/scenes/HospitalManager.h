#pragma once

#include "core/SceneInstance.h"

/// Where the player wakes up after death.
class HospitalManager : public SceneInstance<HospitalManager> {
    COMPONENT(HospitalManager, SceneInstance);

  public:
    Ref<Object> spawnPosition;
    void SpawnPlayer();
};
