#pragma once

#include "core/BGMAreaEnum.h"
#include "engine/World.h"

using namespace engine;

/// Switches to the music of an area, and back; called by the events of a trigger.
class TriggerEnterExitBGMArea : public Component {
    COMPONENT(TriggerEnterExitBGMArea, Component);

  public:
    BGMAreaEnum areaEnum = BGMAreaEnum::Default;

    void EnterArea();
    void ExitArea();
};
