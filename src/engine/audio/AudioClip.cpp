/*
 * Loads sounds from Ogg Vorbis or WAV files, or makes them from samples, and unpacks long ones
 * piece by piece. A loaded clip holds either ready 16-bit samples or, for long Vorbis files, the
 * packed bytes. ClipStream opens its own decoder on those bytes, so several streams can play one
 * clip at different places. Lengths are counted in frames, one sample for each channel.
 */
#include "engine/audio/AudioClip.h"

#include <AL/al.h>

#include <algorithm>
#include <cmath>
#include <cstring>

#include "engine/Asset.h"
#include "engine/Log.h"
#include "engine/audio/AudioDevice.h"
#include "engine/audio/ClipData.h"

#define STB_VORBIS_HEADER_ONLY
#include <stb/stb_vorbis.h>

namespace engine {

namespace {

/// Longer clips are unpacked while they play.
constexpr double kKeptReadySeconds = 12;

bool OpenVorbis(const std::string& file, AudioClip::Data& data) {
    // The decoder reads from this memory without copying it, so the bytes must be in place before
    // it opens.
    data.packed.assign(file.begin(), file.end());
    stb_vorbis* in = stb_vorbis_open_memory(data.packed.data(), int(data.packed.size()), nullptr, nullptr);
    if (!in) return false;
    stb_vorbis_info info = stb_vorbis_get_info(in);
    data.channels = std::min(info.channels, 2);
    data.rate = int(info.sample_rate);
    data.frames = stb_vorbis_stream_length_in_samples(in);
    // At 44100 frames a second the limit is 529200 frames; a clip of just that length is still
    // streamed.
    if (double(data.frames) < kKeptReadySeconds * data.rate) {
        data.samples.resize(size_t(data.frames * data.channels));
        int got = stb_vorbis_get_samples_short_interleaved(in, data.channels, data.samples.data(), int(data.samples.size()));
        // What was really decoded counts, not the length the file claims. The decoder takes its
        // room in single samples but answers in frames.
        data.frames = got;
        data.samples.resize(size_t(got * data.channels));
        data.packed = {};
    }
    stb_vorbis_close(in);
    return data.frames > 0;
}

/// Uncompressed samples of 16 bits, the only kind that is in use.
bool OpenWav(const std::string& file, AudioClip::Data& data) {
    // Lowest byte first, as WAV stores its numbers: 0x44 0xAC gives 0xAC44, which is 44100. The
    // cast stops bytes above 127 from turning negative.
    auto number = [&](size_t at, int bytes) {
        uint32_t value = 0;
        for (int i = 0; i < bytes; ++i) value |= uint32_t(static_cast<unsigned char>(file[at + size_t(i)])) << (8 * i);
        return value;
    };
    if (file.size() < 12 || file.compare(0, 4, "RIFF") != 0 || file.compare(8, 4, "WAVE") != 0) return false;
    bool known = false;
    for (size_t at = 12; at + 8 <= file.size();) {
        // A size that runs past the end of the file is cut to what is there, which keeps the copy
        // below within the file.
        size_t size = std::min<size_t>(number(at + 4, 4), file.size() - at - 8);
        if (file.compare(at, 4, "fmt ") == 0 && size >= 16) {
            data.channels = int(number(at + 10, 2));
            data.rate = int(number(at + 12, 4));
            // Format 1 is plain PCM. Until such a format has been seen, data chunks are passed
            // over, since their layout is unknown.
            known = number(at + 8, 2) == 1 && number(at + 22, 2) == 16 && data.rate > 0 && (data.channels == 1 || data.channels == 2);
        } else if (known && file.compare(at, 4, "data") == 0) {
            // Rounds down to whole frames: 10 bytes of stereo make 2 frames, and the last 2 bytes
            // are dropped.
            data.frames = int64_t(size / 2 / size_t(data.channels));
            data.samples.resize(size_t(data.frames * data.channels));
            std::memcpy(data.samples.data(), file.data() + at + 8, data.samples.size() * 2);
            return data.frames > 0;
        }
        // Chunks are padded to an even size, so one of 5 bytes takes 8 + 5 + 1 = 14.
        at += 8 + size + size % 2;
    }
    return false;
}

}  // namespace

AudioClip::AudioClip() : data_(std::make_unique<Data>()) {}

AudioClip::~AudioClip() {
    // OpenAL can only delete a buffer while it has a context; a clip that outlives the device
    // leaves it alone.
    if (data_->buffer && AudioDevice::IsOpen()) alDeleteBuffers(1, &data_->buffer);
}

bool AudioClip::AssetExists(const std::string& path) {
    return Assets::FileExists(path + ".ogg") || Assets::FileExists(path + ".wav");
}

std::shared_ptr<AudioClip> AudioClip::LoadAsset(const std::string& path) {
    std::shared_ptr<AudioClip> clip(new AudioClip());
    clip->path = path;
    // Where both files exist the .ogg is taken.
    bool packed = Assets::FileExists(path + ".ogg");
    std::string file = Assets::ReadFile(path + (packed ? ".ogg" : ".wav"));
    if (packed ? OpenVorbis(file, *clip->data_) : OpenWav(file, *clip->data_)) return clip;
    log::Error("{}: {}", path, file.empty() ? "there is no such sound" : "the sound can't be read");
    return nullptr;
}

std::shared_ptr<AudioClip> AudioClip::Make(const std::string& name, const std::vector<float>& samples, int rate, int channels) {
    std::shared_ptr<AudioClip> clip(new AudioClip());
    clip->path = name;
    clip->data_->rate = rate;
    clip->data_->channels = channels;
    clip->data_->frames = int64_t(samples.size()) / channels;
    // Clamped first, because louder values would not fit 16 bits: 1.5 becomes 32767, and 0.5
    // becomes 16384.
    for (float sample : samples) clip->data_->samples.push_back(int16_t(std::lround(std::clamp(sample, -1.f, 1.f) * 32767)));
    return clip;
}

// Without a slash rfind gives npos, and adding 1 wraps to 0, so the whole path is the name.
std::string AudioClip::Name() const { return path.substr(path.rfind('/') + 1); }
float AudioClip::Length() const { return float(double(data_->frames) / data_->rate); }
int AudioClip::Channels() const { return data_->channels; }
int AudioClip::Rate() const { return data_->rate; }

// The stream shares ownership of the clip because its decoder reads the clip's packed bytes until
// it is closed.
ClipStream::ClipStream(std::shared_ptr<AudioClip> clip, double startSeconds, bool loops) : loop(loops), clip_(std::move(clip)) {
    const AudioClip::Data& data = clip_->GetData();
    file_ = stb_vorbis_open_memory(data.packed.data(), int(data.packed.size()), nullptr, nullptr);
    // Held to the last frame, so a start beyond the end still lands inside the sound.
    if (file_ && startSeconds > 0) stb_vorbis_seek(file_, unsigned(std::min(startSeconds * data.rate, double(data.frames - 1))));
}

ClipStream::~ClipStream() {
    if (file_) stb_vorbis_close(file_);
}

// Returns fewer frames than asked, down to none, once a sound that doesn't loop has ended. A
// looping one is rewound and fills the rest from its start.
std::vector<int16_t> ClipStream::Next(int frames) {
    int channels = clip_->Channels();
    std::vector<int16_t> samples(size_t(frames * channels));
    int got = 0;
    bool rewound = false;
    while (file_ && got < frames) {
        int more = stb_vorbis_get_samples_short_interleaved(file_, channels, samples.data() + got * channels, (frames - got) * channels);
        got += more;
        if (more > 0) {
            rewound = false;
        } else {
            // A rewind that brings no samples ends the loop, which would otherwise never stop on a
            // sound that yields nothing.
            if (!loop || rewound) break;
            stb_vorbis_seek_start(file_);
            rewound = true;
        }
    }
    samples.resize(size_t(got * channels));
    return samples;
}

}  // namespace engine
