#pragma once

#include "engine/audio/AudioClip.h"
#include "engine/Asset.h"

using namespace engine;

/// A sound with a volume, for whoever plays it on a source of its own. The source's volume is the one that is heard.
struct AudioClass {
    RECORD(AudioClass);
    float AudioVolume = 0.75f;
    Asset<engine::AudioClip> AudioClip;
};
