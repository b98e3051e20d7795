#include "core/MusicHold.h"

#include <algorithm>
#include <vector>

#include "core/sound/AudioManager.h"
#include "engine/World.h"

/// All holds of the world. The music changes once a frame, so that who hands it on in a moment isn't heard in between.
class MusicHolds : public System {
  public:
    void Add(std::shared_ptr<MusicHold::Entry> entry) { entries.push_back(std::move(entry)); }
    void EndFrame() override;
    std::string Heard() const { return isSilent ? "" : playing; }

  private:
    void Hear(MusicHold::Entry& next);
    std::vector<std::shared_ptr<MusicHold::Entry>> entries;  // the last one came last
    std::shared_ptr<MusicHold::Entry> heard;
    std::string playing;    // the music that is heard, or waits in silence
    bool isSilent = false;
};
REGISTER_SYSTEM(MusicHolds, 0);

void MusicHolds::EndFrame() {
    std::erase_if(entries, [](const auto& entry) { return entry->isOver || !entry->owner; });
    std::shared_ptr<MusicHold::Entry> best;
    for (const auto& entry : entries) {
        if (!best || entry->rank >= best->rank) best = entry;
    }
    if (best == heard) return;
    heard = best;
    if (best) return Hear(*best);
    // Between two scenes the last music goes on.
    if (std::exchange(isSilent, false)) AudioManager::Instance()->ResumeBGM();
}

void MusicHolds::Hear(MusicHold::Entry& next) {
    Ref<AudioManager> audio = AudioManager::Instance();
    const bool wasSilent = std::exchange(isSilent, next.music.empty());
    if (isSilent) return audio->PauseBGM();
    if (wasSilent && next.music == playing) return audio->ResumeBGM();
    playing = next.music;
    audio->PlayBGM(playing, AudioManager::BGM_TRANSITION_DUR, std::exchange(next.fromBeginning, false));
}

MusicHold::MusicHold(Thing* owner, MusicRank rank, std::string music, bool fromBeginning)
    : entry(std::make_shared<Entry>(Entry{Ref<Thing>(owner), rank, std::move(music), fromBeginning})) {
    TheWorld().Get<MusicHolds>().Add(entry);
}

MusicHold& MusicHold::operator=(MusicHold&& other) noexcept {
    std::shared_ptr<Entry> next = std::move(other.entry);
    Release();
    entry = std::move(next);
    return *this;
}

void MusicHold::Release() {
    if (entry) entry->isOver = true;
    entry = nullptr;
}

std::string MusicHold::Heard() { return TheWorld().Get<MusicHolds>().Heard(); }

MusicHold::operator bool() const { return entry && entry->owner; }
