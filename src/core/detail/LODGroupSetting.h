#pragma once

#include "engine/World.h"

using namespace engine;

/// Gives the detail levels of its object the distances that the scene has for its kind.
class LODGroupSetting : public Component {
    COMPONENT(LODGroupSetting, Component);

  public:
    CLASS_ENUM(LODTypeEnum, General = 0, Pedestrian = 1, Enemy = 2);
    LODTypeEnum LODType = LODTypeEnum::Enemy;

  protected:
    void OnStarted() override;
};
