#pragma once

#include "core/language/TextKey.h"
#include "engine/audio/Sounds.h"
#include "engine/World.h"

using namespace engine;

/// Notices and sounds that events of a scene ask for.
class UtilityFunctions : public Component {
    COMPONENT(UtilityFunctions, Component);

  public:
    void ShowLeftPopUp(TextKey stringID);
    void ShowTopPopUp(TextKey stringID);
    void PlaySFX(SoundName audioID);
};
