/*
 * Picks a clip, a volume and a pitch for a sound, drawn anew on every call, so two calls may give
 * different values.
 */
#include "core/sound/AudioData.h"

#include "core/CoreExtension.h"

// Equal ends are a fixed value and draw no random number.
static float Draw(engine::Vec2 range) {
    return range.x == range.y ? range.x : engine::Random::Range(range.x, range.y);
}

engine::Asset<engine::AudioClip> AudioData::GetSoundClip() const {
    if (clips.empty()) return {};
    return clips.size() == 1 ? clips[0] : CoreExtension::GetRandomItem(clips);
}

float AudioData::GetVolume() const {
    return Draw(volume);
}

float AudioData::GetPitch() const {
    return Draw(pitch);
}
