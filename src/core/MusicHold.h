// Plays music for as long as something needs it: a fight, a cutscene, a jukebox.
//
//     music = MusicHold(this, MusicRank::Fight, "Fight Theme");  // a field: MusicHold music;
//     music.Release();
//
// The highest rank is heard, and of equals the one that came last. When it ends, what is below it goes on; so nobody needs
// to know what was heard before. A hold ends with itself, with Release() and with its owner, whichever comes first.
#pragma once

#include <memory>
#include <string>

#include "engine/Ref.h"

enum class MusicRank {
    Area,      ///< the scene's own: town, home, the main menu
    Mood,      ///< what a story leaves behind for a while
    Jukebox,   ///< what the player chose
    Fight,     ///< also a race, and boxes that tick
    Cutscene,
    Moment,    ///< a sound or a video during which no music plays
};

class MusicHold {
  public:
    MusicHold() = default;  ///< holds nothing
    /// music: a name of assets/audio/sounds.json; an empty one is silence. fromBeginning: else it takes over where the
    /// one before was, as a share of its length.
    MusicHold(engine::Thing* owner, MusicRank rank, std::string music, bool fromBeginning = false);
    MusicHold(MusicHold&&) noexcept = default;
    MusicHold& operator=(MusicHold&& other) noexcept;
    ~MusicHold() { Release(); }

    void Release();
    explicit operator bool() const;

    /// The music that plays now; empty in silence.
    static std::string Heard();

  private:
    friend class MusicHolds;
    struct Entry {
        engine::Ref<engine::Thing> owner;
        MusicRank rank;
        std::string music;
        bool fromBeginning;
        bool isOver = false;
    };
    std::shared_ptr<Entry> entry;
};
