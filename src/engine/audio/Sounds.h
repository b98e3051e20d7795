// The sounds that the game knows by name: assets/audio/sounds.json.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/Asset.h"
#include "engine/audio/AudioClip.h"

namespace engine {

/// One named sound.
struct SoundData {
    RECORD(SoundData);
    std::string name;
    std::vector<Asset<AudioClip>> clips;  ///< one is drawn at each play
    Vec2 volume{1, 1};                    ///< drawn from this range
    Vec2 pitch{1, 1};
};

class SoundList : public DataAsset {
    DATA_ASSET(SoundList, DataAsset);

  public:
    std::vector<SoundData> effects;
    std::vector<SoundData> music;

    /// The game's list.
    static const SoundList& TheList();
    const SoundData* FindEffect(std::string_view name) const;
    const SoundData* FindMusic(std::string_view name) const;
};

/// A field that names an effect or a piece of music. A designers' file that names an unknown one is faulty.
struct SoundName : std::string {
    using std::string::string;
    SoundName() = default;
    SoundName(const std::string& name) : std::string(name) {}
    void Check(const Reader& in) const;
};

}  // namespace engine
