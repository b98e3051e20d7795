// Borrows somebody of the town for as long as something needs them: a story, a counter, the staff, a cutscene.
//
//     keeper = PersonHold(this, TownsPerson::Find("Emak"), PersonRank::Counter, {.at = place});  // a field: PersonHold keeper;
//     if (keeper.HasThem()) ...
//     keeper.Release();
//
// The highest rank has them, and of equals the one that came first. The others wait, and have them next. Nobody needs to know
// who else wants them, or to send them home. A hold ends with itself, with Release() and with its owner, whichever comes first.
#pragma once

#include <functional>
#include <memory>

#include "engine/Asset.h"
#include "engine/World.h"

namespace engine {
class AnimationClip;
}
using namespace engine;

class TownsPerson;

enum class PersonRank {
    Nobody,    ///< only who is simply about in town: in cutscenes they are in the way
    Counter,
    Bystander, ///< is about in a quest
    Staff,     ///< works in the venue
    Quest,     ///< has a quest to give
    MainQuest,
    Followed,  ///< has the quest that the player follows
    Talk,
    Cutscene,  ///< an actor plays them
};

/// What for.
struct PersonWish {
    Ref<Object> at;         ///< their place; where they are, when not set
    bool isAway = false;    ///< they are nowhere: somebody else plays them, or they are in the way
    Asset<AnimationClip> does;  ///< in that place, when not merely standing
    bool atOnce = false;    ///< they don't come walking: a whole picture is built anew
    std::function<void()> onThere;  ///< they stand in their place, and nobody else wants them more
};

class PersonHold {
  public:
    PersonHold() = default;  ///< holds nobody
    PersonHold(Thing* owner, const Ref<TownsPerson>& who, PersonRank rank, PersonWish wish);
    PersonHold(PersonHold&&) noexcept = default;
    PersonHold& operator=(PersonHold&& other) noexcept;
    ~PersonHold() { Release(); }

    void Release();
    void SetRank(PersonRank rank);
    /// There is such a person.
    explicit operator bool() const { return entry_ && entry_->Lives(); }
    /// Nobody wants them more.
    bool HasThem() const;

    struct Entry {
        Ref<Thing> owner;
        PersonRank rank;
        PersonWish wish;
        bool isOver = false;
        bool Lives() const { return !isOver && owner; }
    };

  private:
    Ref<TownsPerson> who_;
    std::shared_ptr<Entry> entry_;
};

/// They are nowhere, however much others want them: in a cutscene, or where something would be in their way.
std::vector<PersonHold> SendAway(Thing* owner, const std::vector<Ref<Object>>& people);
