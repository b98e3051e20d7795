/*
 * Keeps playing clips as voices with clocks of their own and lends OpenAL sources, here called
 * outputs, to those most worth hearing. Each frame Advance moves the clocks and drops what has
 * ended; then, with a device open, Output works out gains, ranks the voices and connects, feeds or
 * disconnects them. A voice without an output keeps its time, so it can come back at the right
 * place. An output belongs to a voice, waits in fading_ for its last samples, or lies in free_ to
 * be used again.
 */
#include "engine/audio/AudioSystem.h"

#include <AL/al.h>

#include <algorithm>
#include <cmath>

#include "engine/Time.h"
#include "engine/audio/AudioDevice.h"
#include "engine/audio/ClipData.h"

namespace engine {

REGISTER_SYSTEM(AudioSystem, 900);

namespace {
constexpr int kAudibleAtOnce = 32;
constexpr float kInaudible = 0.0005f;
// A long clip is unpacked this far ahead, so that a slow frame leaves no gap.
constexpr int kPiecesAhead = 6;
constexpr double kPieceSeconds = 0.4;

ALenum Format(const AudioClip& clip) { return clip.Channels() == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16; }
}  // namespace

Voice::Voice() = default;
Voice::Voice(Voice&&) noexcept = default;
Voice& Voice::operator=(Voice&&) noexcept = default;
Voice::~Voice() = default;

AudioSystem::~AudioSystem() {
    if (!AudioDevice::IsOpen()) return;
    for (unsigned output : outputs_) Silence(output);
    if (!outputs_.empty()) alDeleteSources(int(outputs_.size()), outputs_.data());
}

// Ids count up from 1, which leaves 0 free to mean no voice. Adding to voices_ may move them all,
// so a pointer from Find doesn't outlive a Start or End, while the id stays good.
int AudioSystem::Start(Voice voice) {
    voice.id = ++lastId_;
    voices_.push_back(std::move(voice));
    return lastId_;
}

Voice* AudioSystem::Find(int id) {
    for (Voice& voice : voices_) {
        if (voice.id == id) return &voice;
    }
    return nullptr;
}

void AudioSystem::End(int id) {
    Voice* voice = Find(id);
    if (!voice) return;
    // Dropping a Voice doesn't give its output back, so this has to come before the erase.
    Disconnect(*voice);
    voices_.erase(voices_.begin() + (voice - voices_.data()));
}

void AudioSystem::EndAllOf(const AudioSource* source) {
    // Runs backwards because End erases: removing index 2 shifts only what was already looked at.
    for (size_t i = voices_.size(); i-- > 0;) {
        if (voices_[i].source.GetUnchecked() == source) End(voices_[i].id);
    }
}

// Giving up the output makes the next Output connect afresh at the new time. After a seek to the
// very end, the next Advance in which the voice runs ends it, or wraps it to the start if it
// loops.
void AudioSystem::Seek(Voice& voice, double seconds) {
    voice.time = std::clamp(seconds, 0., double(voice.clip->Length()));
    Disconnect(voice);
}

void AudioSystem::EndFrame() {
    Advance();
    if (AudioDevice::IsOpen()) Output();
}

/// Moves all voices on by the frame's time and ends those that are over.
void AudioSystem::Advance() {
    std::vector<Ref<Object>> done;
    for (Voice& voice : voices_) {
        if (!voice.source) continue;
        voice.runs = !voice.paused && !(voice.source->pausesWithGame && Time::IsPaused());
        if (!voice.runs) continue;
        // What began this frame is heard from now on, however short it is.
        if (!std::exchange(voice.isNew, false)) voice.time += double(Time::RealDelta()) * std::max(voice.source->pitch, 0.f);
        double length = voice.clip->Length();
        if (voice.time < length) continue;
        if (voice.source->loop && !voice.oneShot) {
            voice.time = std::fmod(voice.time, length);
            continue;
        }
        if (voice.endsObject) done.push_back(Ref<Object>(voice.source->object()));
        // Its samples are on their way through the device still.
        if (voice.output) fading_.emplace_back(std::exchange(voice.output, 0), voice.clip);
        voice.source = nullptr;
    }
    std::erase_if(voices_, [&](Voice& voice) {
        if (voice.source) return false;
        Disconnect(voice);
        return true;
    });
    // Destroying waits until both passes over voices_ are through, so nothing it sets off can
    // change the vector under them.
    for (const Ref<Object>& object : done) {
        if (object) object->Destroy();
    }
}

void AudioSystem::Place(Voice& voice, const AudioListener* listener) const {
    const AudioSource& source = *voice.source;
    voice.gain = std::clamp(source.volume, 0.f, 1.f) * voice.scale * Mixer::Gain(source.group);
    voice.direction = Vec3(0);
    float blend = std::clamp(source.spatialBlend, 0.f, 1.f);
    if (blend == 0) return;
    float nearness = 0;
    if (listener) {
        Vec3 way = listener->object()->DirectionToLocal(source.object()->Position() - listener->object()->Position());
        float distance = glm::length(way);
        float least = std::max(source.minDistance, 0.01f);
        // Halves with each doubling of the distance, and reaches silence at the end of its range.
        float range = std::clamp((distance - least) / std::max(source.maxDistance - least, 0.01f), 0.f, 1.f);
        nearness = least / std::max(distance, least) * (1 - range * range);
        // Inside the least distance the direction shrinks towards zero, so a sound passing through
        // the listener doesn't jump from one side to the other.
        voice.direction = way / std::max(distance, least) * blend;
    }
    // Mixes the unplaced and the placed sound: blend 0.5 with nearness 0.2 gives 0.5 + 0.1 = 0.6.
    // Without a listener nearness is 0 and only the unplaced share remains.
    voice.gain *= 1 - blend + blend * nearness;
}

// --- the audio library -----------------------------------------------------------------------------

void AudioSystem::Output() {
    std::erase_if(fading_, [&](const auto& fading) {
        unsigned output = fading.first;
        ALint state = AL_STOPPED;
        alGetSourcei(output, AL_SOURCE_STATE, &state);
        if (state == AL_PLAYING) return false;
        Silence(output);
        free_.push_back(output);
        return true;
    });

    std::erase_if(listeners, [](const Ref<AudioListener>& one) { return !one; });
    const AudioListener* listener = listeners.empty() ? nullptr : listeners.back().Get();
    std::vector<Voice*> wanted;
    for (Voice& voice : voices_) {
        Place(voice, listener);
        wanted.push_back(&voice);
    }
    // Silent ones are given up last only if nothing else wants their place: music faded to 0 comes back.
    std::sort(wanted.begin(), wanted.end(), [](const Voice* a, const Voice* b) {
        bool heardA = a->runs && a->gain > kInaudible, heardB = b->runs && b->gain > kInaudible;
        if (heardA != heardB) return heardA;
        if (a->source->priority != b->source->priority) return a->source->priority < b->source->priority;
        return a->gain != b->gain ? a->gain > b->gain : a->id < b->id;
    });
    // Outputs are given back before any are taken, so a voice that newly made the cut can reuse
    // one instead of having another made.
    for (size_t i = 0; i < wanted.size(); ++i) {
        bool heard = i < size_t(kAudibleAtOnce) && wanted[i]->runs && wanted[i]->gain > kInaudible;
        if (!heard) Disconnect(*wanted[i]);
    }
    for (size_t i = 0; i < wanted.size() && i < size_t(kAudibleAtOnce); ++i) {
        Voice& voice = *wanted[i];
        // The sort put the heard ones first, so nothing after this one is heard either.
        if (!voice.runs || voice.gain <= kInaudible) break;
        bool fresh = !voice.output;
        if (fresh) Connect(voice);
        if (!voice.output) continue;
        alSourcef(voice.output, AL_GAIN, voice.gain);
        alSourcef(voice.output, AL_PITCH, std::clamp(voice.source->pitch, 0.05f, 8.f));
        // OpenAL's listener looks along -z by default, hence the turned sign.
        alSource3f(voice.output, AL_POSITION, voice.direction.x, voice.direction.y, -voice.direction.z);
        if (voice.stream) {
            Feed(voice, true);
        } else {
            alSourcei(voice.output, AL_LOOPING, voice.source->loop && !voice.oneShot);
            if (fresh) alSourcePlay(voice.output);
        }
    }
}

unsigned AudioSystem::FreeOutput() {
    if (free_.empty()) {
        // Clears an older error, so that the check below speaks of alGenSources alone.
        alGetError();
        unsigned made = 0;
        alGenSources(1, &made);
        if (alGetError() != AL_NO_ERROR) return 0;
        // Distance is worked out here; the library only turns the direction into left and right.
        alSourcei(made, AL_SOURCE_RELATIVE, AL_TRUE);
        alSourcef(made, AL_ROLLOFF_FACTOR, 0);
        outputs_.push_back(made);
        free_.push_back(made);
    }
    unsigned output = free_.back();
    free_.pop_back();
    return output;
}

void AudioSystem::Connect(Voice& voice) {
    voice.output = FreeOutput();
    if (!voice.output) return;
    AudioClip::Data& data = voice.clip->GetData();
    // No unpacked samples means a long clip: its decoder starts at the voice's time, and Feed
    // queues the pieces.
    if (data.samples.empty()) {
        voice.stream = std::make_unique<ClipStream>(voice.clip, voice.time, voice.source->loop && !voice.oneShot);
        return;
    }
    if (!data.buffer) {
        alGenBuffers(1, &data.buffer);
        alBufferData(data.buffer, Format(*voice.clip), data.samples.data(), int(data.samples.size() * 2), data.rate);
    }
    alSourcei(voice.output, AL_BUFFER, int(data.buffer));
    alSourcef(voice.output, AL_SEC_OFFSET, float(voice.time));
}

/// Hands over the next pieces of a long clip in place of those that were heard.
void AudioSystem::Feed(Voice& voice, bool mayStart) {
    voice.stream->loop = voice.source->loop && !voice.oneShot;
    ALint heard = 0, waiting = 0;
    alGetSourcei(voice.output, AL_BUFFERS_PROCESSED, &heard);
    for (; heard > 0; --heard) {
        unsigned buffer = 0;
        alSourceUnqueueBuffers(voice.output, 1, &buffer);
        alDeleteBuffers(1, &buffer);
    }
    // Counted after the heard ones are gone, since AL_BUFFERS_QUEUED includes them.
    alGetSourcei(voice.output, AL_BUFFERS_QUEUED, &waiting);
    // One piece a frame, but two at once when there is nothing yet: unpacking takes time.
    for (int pieces = waiting == 0 ? 2 : 1; pieces > 0 && waiting < kPiecesAhead; --pieces, ++waiting) {
        std::vector<int16_t> samples = voice.stream->Next(int(voice.clip->Rate() * kPieceSeconds));
        if (samples.empty()) break;
        unsigned buffer = 0;
        alGenBuffers(1, &buffer);
        alBufferData(buffer, Format(*voice.clip), samples.data(), int(samples.size() * 2), voice.clip->Rate());
        alSourceQueueBuffers(voice.output, 1, &buffer);
    }
    ALint state = AL_STOPPED;
    alGetSourcei(voice.output, AL_SOURCE_STATE, &state);
    // This also restarts an output that ran dry and stopped during a slow frame.
    if (mayStart && state != AL_PLAYING && waiting > 0) alSourcePlay(voice.output);
}

void AudioSystem::Disconnect(Voice& voice) {
    voice.stream.reset();
    if (!voice.output) return;
    Silence(voice.output);
    free_.push_back(std::exchange(voice.output, 0));
}

/// Stops an output and takes its samples away; those of a long clip were its own.
void AudioSystem::Silence(unsigned output) {
    // Stopping marks all queued buffers as heard, and only such buffers can be unqueued.
    alSourceStop(output);
    ALint type = AL_STATIC, queued = 0;
    alGetSourcei(output, AL_SOURCE_TYPE, &type);
    if (type == AL_STREAMING) alGetSourcei(output, AL_BUFFERS_QUEUED, &queued);
    for (; queued > 0; --queued) {
        unsigned buffer = 0;
        alSourceUnqueueBuffers(output, 1, &buffer);
        alDeleteBuffers(1, &buffer);
    }
    // Without a buffer the output has no fixed type any more, so it can serve a short or a long
    // clip next. The buffer of a short clip stays with the clip.
    alSourcei(output, AL_BUFFER, 0);
    // Feed doesn't touch this flag, so left on by a short clip it would make the next long one
    // repeat its pieces.
    alSourcei(output, AL_LOOPING, AL_FALSE);
}

}  // namespace engine
