// The volumes of groups of sounds, in decibels: 0 is full volume, -60 is hardly heard.
#pragma once

#include <string_view>

#include "engine/Enum.h"

namespace engine {

/// What a sound belongs to. Master takes only the master volume; None takes no volume at all.
ENUM(MixerGroup, Master, SFX, BGM, None);

class Mixer {
  public:
    /// Named "MasterVol", "SFXVol" and "BGMVol"; other names complain and read as 0.
    static void SetVolume(std::string_view name, float decibels);
    static float Volume(std::string_view name);
    /// The factor that sounds of a group are multiplied by.
    static float Gain(MixerGroup group);
};

}  // namespace engine
