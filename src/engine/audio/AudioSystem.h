// All that sounds: one voice for each playing clip. Voices run on their own clock; the ones most worth
// hearing are given to the audio library.
#pragma once

#include <memory>
#include <vector>

#include "engine/World.h"
#include "engine/audio/AudioSource.h"

namespace engine {

class ClipStream;

struct Voice {
    int id = 0;
    std::shared_ptr<AudioClip> clip;
    Ref<AudioSource> source;
    bool oneShot = false;
    float scale = 1;     ///< volume of a one-shot
    double time = 0;     ///< seconds into the clip
    bool isNew = true;   ///< begun since the last frame
    bool paused = false;
    bool endsObject = false;  ///< the object was made for this clip alone

    // Worked out each frame.
    bool runs = false;  ///< neither paused itself nor with the game
    float gain = 0;
    Vec3 direction{0};  ///< where it is heard from; zero for everywhere

    unsigned output = 0;  ///< the audio library's source while it is audible
    std::unique_ptr<ClipStream> stream;
    Voice();
    Voice(Voice&&) noexcept;
    Voice& operator=(Voice&&) noexcept;
    ~Voice();
};

class AudioSystem : public System {
  public:
    ~AudioSystem() override;
    void EndFrame() override;

    int Start(Voice voice);
    Voice* Find(int id);
    void End(int id);
    void EndAllOf(const AudioSource* source);
    void Seek(Voice& voice, double seconds);

    std::vector<Ref<AudioListener>> listeners;
    float decibels[3] = {0, 0, 0};  ///< by MixerGroup

  private:
    void Advance();
    void Place(Voice& voice, const AudioListener* listener) const;
    void Output();
    void Connect(Voice& voice);
    void Disconnect(Voice& voice);
    void Feed(Voice& voice, bool mayStart);
    unsigned FreeOutput();
    void Silence(unsigned output);

    std::vector<Voice> voices_;
    std::vector<unsigned> outputs_;   ///< all made so far
    std::vector<unsigned> free_;
    /// Their voice has ended, their last samples have not.
    std::vector<std::pair<unsigned, std::shared_ptr<AudioClip>>> fading_;
    int lastId_ = 0;
};

}  // namespace engine
