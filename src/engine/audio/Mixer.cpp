/*
 * Keeps no state of its own: the levels lie in the current world's AudioSystem, where Level finds
 * them by name and Gain turns them into a factor.
 */
#include "engine/audio/Mixer.h"

#include <cmath>

#include "engine/Log.h"
#include "engine/audio/AudioSystem.h"

namespace engine {

namespace {
float* Level(std::string_view name) {
    float* decibels = World::Current().Get<AudioSystem>().decibels;
    if (name == "MasterVol") return decibels + int(MixerGroup::Master);
    if (name == "SFXVol") return decibels + int(MixerGroup::SFX);
    if (name == "BGMVol") return decibels + int(MixerGroup::BGM);
    log::Error("The mixer has no volume named \"{}\"", name);
    return nullptr;
}
}  // namespace

void Mixer::SetVolume(std::string_view name, float decibels) {
    if (float* level = Level(name)) *level = decibels;
}

float Mixer::Volume(std::string_view name) {
    float* level = Level(name);
    return level ? *level : 0;
}

float Mixer::Gain(MixerGroup group) {
    // This has to come first, since decibels has three entries and None is the fourth group.
    if (group == MixerGroup::None) return 1;
    const float* decibels = World::Current().Get<AudioSystem>().decibels;
    float sum = decibels[int(MixerGroup::Master)];
    if (group != MixerGroup::Master) sum += decibels[int(group)];
    // Decibels add up where factors multiply: Master at -6 and SFX at -14 make -20, a factor of
    // 0.1.
    return std::pow(10.f, sum / 20);
}

}  // namespace engine
