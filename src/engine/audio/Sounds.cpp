/*
 * Loads the game's list of sounds on first use, finds effects and music in it by name, and lets a
 * strict reader complain of names that are in neither.
 */
#include "engine/audio/Sounds.h"

#include "engine/Log.h"
#include "engine/World.h"

namespace engine {

DESCRIBE(SoundData) { FIELDS(name, clips, volume, pitch); }
DESCRIBE(SoundList) { FIELDS(effects, music); }

namespace {
const SoundData* FindIn(const std::vector<SoundData>& sounds, std::string_view name) {
    for (const SoundData& sound : sounds) {
        if (sound.name == name) return &sound;
    }
    return nullptr;
}
}  // namespace

const SoundList& SoundList::TheList() {
    static PerWorld<std::shared_ptr<SoundList>> list;
    if (!*list) {
        list = Assets::Load<SoundList>("audio/sounds");
        // An empty list stands in after a failed load, so callers still get a list and the load
        // isn't tried again.
        if (!*list) list = std::make_shared<SoundList>();
    }
    return **list;
}

const SoundData* SoundList::FindEffect(std::string_view name) const { return FindIn(effects, name); }
const SoundData* SoundList::FindMusic(std::string_view name) const { return FindIn(music, name); }

void SoundName::Check(const Reader& in) const {
    // An empty name passes, and the list is fetched only for a strict reader.
    if (empty() || !in.Scope().IsStrict()) return;
    const SoundList& list = SoundList::TheList();
    if (!list.FindEffect(*this) && !list.FindMusic(*this)) in.Complain("no sound is named \"" + *this + "\"");
}

}  // namespace engine
