// Takes parts of the player for as long as something needs them: a screen, a talk, a ride, a mini-game.
//
//     hold = PlayerHold(this, kWalk | kLook | kHud | kPointer);   // a field: PlayerHold hold;
//     ...
//     hold.Release();
//
// A part is free when nobody holds it, so no two holders need to know of each other, and nobody gives back what was
// never theirs. A hold ends with itself, with Release() and with its owner, whichever comes first.
#pragma once

#include <memory>

#include "engine/Ref.h"

enum PlayerPart : unsigned {
    kWalk = 1,      ///< walking, jumping, crouching
    kLook = 2,      ///< turning the view
    kAct = 4,       ///< picking up, using, hitting, and what the player looks at
    kHands = 8,     ///< seeing their own hands and what these hold
    kHud = 16,      ///< everything that lies over the world while they walk
    kTime = 32,     ///< the game stands still
    kPointer = 64,  ///< the mouse points at things on the screen in place of turning the view
    kDuty = 128,   ///< minding the venue: no mishap begins or goes on there while something else needs them whole
    kEyes = 256,    ///< seeing with their own eyes: scene cameras (VirtualCamera) make the picture. ViewHold.h glides to one
    kPicture = 512, ///< the picture at all: a cutscene or a photo has a real camera of its own
};

class PlayerHold {
  public:
    PlayerHold() = default;  ///< holds nothing
    /// parts: those above, joined with |.
    PlayerHold(engine::Thing* owner, unsigned parts);
    PlayerHold(PlayerHold&&) noexcept = default;
    PlayerHold& operator=(PlayerHold&& other) noexcept;  ///< the new one begins before the old one ends
    ~PlayerHold() { Release(); }

    void Release();
    explicit operator bool() const;  ///< still holds something

    /// One of them is held, by anybody.
    static bool IsHeld(unsigned parts);

  private:
    friend class PlayerHolds;
    struct Entry {
        engine::Ref<engine::Thing> owner;
        unsigned parts;
        class PlayerHolds* table;  ///< null once the world has ended
    };
    std::shared_ptr<Entry> entry;
};
