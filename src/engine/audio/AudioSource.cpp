/*
 * Lets an object play sounds through voices that the AudioSystem owns. A source remembers the
 * number of its one main voice and looks it up on each call, so a voice that has ended is simply
 * not found. One-shots run beside it without being remembered. Disabling the source stops both
 * kinds.
 */
#include "engine/audio/AudioSource.h"

#include <algorithm>

#include "engine/audio/AudioSystem.h"

namespace engine {

DESCRIBE(AudioSource) {
    FIELDS(clip, volume, pitch, loop, playOnStart, pausesWithGame, spatialBlend, minDistance, maxDistance, priority, group);
    OPERATIONS(Play, PlayClip, PlayOnce, Stop, Pause, Resume, SetVolume, SetPitch, SetLoop, SetPlaybackTime);
}
DESCRIBE(AudioListener) {}

namespace {
AudioSystem& Sound() { return World::Current().Get<AudioSystem>(); }
}  // namespace

void AudioSource::Play() {
    Sound().End(voice_);
    voice_ = 0;
    // The start time set beforehand serves one Play only and is used up even if nothing can play
    // now.
    double from = std::exchange(startAt_, 0.f);
    if (!IsRunning() || !clip) return;
    // Volume and pitch are not copied into the voice; it carries its source instead.
    Voice voice;
    voice.clip = clip.Shared();
    voice.source = this;
    voice.time = std::min(from, double(clip->Length()));
    voice_ = Sound().Start(std::move(voice));
}

void AudioSource::PlayClip(Asset<AudioClip> newClip) {
    clip = std::move(newClip);
    Play();
}

void AudioSource::PlayOneShot(const Asset<AudioClip>& oneShot, float volumeScale) {
    if (!IsRunning() || !oneShot) return;
    Voice voice;
    voice.clip = oneShot.Shared();
    voice.source = this;
    voice.oneShot = true;
    voice.scale = std::max(volumeScale, 0.f);
    // The number is not kept, so Pause, Resume and SetPlaybackTime don't reach a one-shot, and
    // Play doesn't cut it off. Stop does, by ending all voices of this source.
    Sound().Start(std::move(voice));
}

void AudioSource::Stop() {
    Sound().EndAllOf(this);
    voice_ = 0;
    startAt_ = 0;
}

void AudioSource::Pause() {
    if (Voice* voice = Sound().Find(voice_)) voice->paused = true;
}

void AudioSource::Resume() {
    if (Voice* voice = Sound().Find(voice_)) voice->paused = false;
}

bool AudioSource::IsPlaying() const {
    const Voice* voice = Sound().Find(voice_);
    return voice && !voice->paused;
}

bool AudioSource::IsPaused() const {
    const Voice* voice = Sound().Find(voice_);
    return voice && voice->paused;
}

float AudioSource::PlaybackTime() const {
    const Voice* voice = Sound().Find(voice_);
    // Without a voice this is where the next Play will begin.
    return voice ? float(voice->time) : startAt_;
}

// Moves the running or paused voice; without one the time is kept for the next Play, with negative
// values raised to 0.
void AudioSource::SetPlaybackTime(float seconds) {
    if (Voice* voice = Sound().Find(voice_)) {
        Sound().Seek(*voice, seconds);
    } else {
        startAt_ = std::max(seconds, 0.f);
    }
}

// Makes an object of its own for the sound, so it needs no source in the scene. The fields are set
// before Play because adding the component comes before it has a clip.
Ref<AudioSource> AudioSource::PlayAt(const Asset<AudioClip>& clip, Vec3 position, float volume, float minDistance, float maxDistance) {
    if (!clip) return nullptr;
    Ref<Object> object = World::Current().Create("Sound of " + clip->Name());
    object->SetPosition(position);
    Ref<AudioSource> source = object->Add<AudioSource>();
    source->clip = clip;
    source->volume = volume;
    source->spatialBlend = 1;
    source->minDistance = minDistance;
    source->maxDistance = maxDistance;
    source->Play();
    Sound().Find(source->voice_)->endsObject = true;
    return source;
}

void AudioSource::OnEnabled() {
    // Runs at every enabling, so a source switched off and on again starts from the beginning.
    if (playOnStart) Play();
}

void AudioSource::OnDisabled() { Stop(); }

void AudioListener::OnEnabled() { Sound().listeners.push_back(Ref<AudioListener>(this)); }
void AudioListener::OnDisabled() { std::erase(Sound().listeners, Ref<AudioListener>(this)); }

}  // namespace engine
