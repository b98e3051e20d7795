// What is behind an AudioClip, and how its samples are unpacked.
#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/audio/AudioClip.h"

struct stb_vorbis;

namespace engine {

struct AudioClip::Data {
    int channels = 1;
    int rate = 44100;
    int64_t frames = 0;                 ///< samples of one channel
    std::vector<int16_t> samples;       ///< empty for a long clip, which is unpacked from
    std::vector<unsigned char> packed;  ///< the file itself
    unsigned buffer = 0;                ///< the audio library's copy, made when first heard
};

/// Unpacks a long clip piece by piece.
class ClipStream {
  public:
    ClipStream(std::shared_ptr<AudioClip> clip, double startSeconds, bool loop);
    ~ClipStream();
    /// The next samples of all channels; fewer than asked for at the end, none after it.
    std::vector<int16_t> Next(int frames);
    bool loop;

  private:
    std::shared_ptr<AudioClip> clip_;
    stb_vorbis* file_;
};

}  // namespace engine
