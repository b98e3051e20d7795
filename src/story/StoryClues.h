// What a story gives the player to keep at hand: clues, and things that they carry to somebody. Each lies in the quest bag
// from one quest to another, whichever way led there, and is used up as that one is done.
//
//     "StoryClues": {"clues": [{"item": "Build Items/clues/ranas-scarf", "from": "Story2-23", "until": "Story2-25"}]}
#pragma once

#include "engine/World.h"

namespace BuildSystem {
class BuildItem;
}
using namespace engine;

struct StoryClue {
    RECORD(StoryClue);
    Asset<BuildSystem::BuildItem> item;
    std::string from;       ///< the quest that gives it, by its end
    bool atItsStart = false;  ///< by its first talk instead
    std::string until;      ///< the quest for which it is needed last
    int amount = 1;
};

class StoryClues : public Component {
    COMPONENT(StoryClues, Component);

  public:
    std::vector<StoryClue> clues;

  protected:
    void OnStarted() override;

  private:
    void Refresh(bool tells);
};
