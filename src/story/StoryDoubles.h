// Several stories may want the same person at a time, and some stand behind a counter in town besides. Nobody is seen twice
// in one picture: who talks is there, else who has a quest to give, the main story's first. The others wait for their turn,
// and whoever looks for them finds the one who is there.
#pragma once

#include "engine/World.h"

class NPCQuestScript;
using namespace engine;

class StoryDoubles {
  public:
    /// Before somebody comes, goes or moves: all are where their stories want them.
    void Return();
    void Settle();

  private:
    void Hide(const NPCQuestScript& npc, const NPCQuestScript& seen);

    struct Hidden {
        Ref<Object> who;
        Vec3 position;
        Quat rotation;
    };
    std::vector<Hidden> hidden_;
};
