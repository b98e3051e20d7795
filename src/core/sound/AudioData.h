// A named sound of assets/audio/sounds.json, ready to be played. Whoever plays it on a source of its own
// applies the pitch too.
#pragma once

#include "engine/audio/Sounds.h"

struct AudioData : engine::SoundData {
    AudioData() = default;
    AudioData(const engine::SoundData& data) : SoundData(data) {}
    /// Empty without clips; of several, another one each time.
    engine::Asset<engine::AudioClip> GetSoundClip() const;
    float GetVolume() const;
    float GetPitch() const;
};
