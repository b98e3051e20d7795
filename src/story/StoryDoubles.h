// Several stories may want the same person at a time, and some stand behind a counter in town besides. Nobody is seen twice
// in one picture: the actors of a cutscene are there, else who talks, else who has a quest to give: that which the player
// follows, then the main story's. The others wait for their turn, and whoever looks for them finds the one who is there.
#pragma once

#include "engine/World.h"

class NPCQuestScript;
using namespace engine;

class StoryDoubles {
  public:
    /// Before somebody comes, goes or moves: all are where their stories want them.
    void Return();
    void Settle();
    Ref<Object> cutscene;  ///< the one that plays; its actors have the names of those whom they play

  private:
    void Hide(const NPCQuestScript& npc, const NPCQuestScript& seen);

    struct Hidden {
        Ref<Object> who;
        Vec3 position;
        Quat rotation;
    };
    std::vector<Hidden> hidden_;
};
