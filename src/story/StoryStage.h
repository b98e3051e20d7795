// Who of a story's people is about while one of its quests is the current one, where they stand, and what the player
// can do with them. The quest's record says it; the rest of the people are away.
#pragma once

#include "engine/World.h"
#include "quests/executions/BaseQuestExecution.h"

class NPCQuestScript;

class StoryStage {
  public:
    explicit StoryStage(Object& story) : story_(story) {}

    /// Everybody goes, until a quest or a list brings them.
    void Clear();
    void Set(const QuestExecutions& quest, bool isStarted);
    /// Where the player has to go for a quest: to the giver, or once it has begun to its target.
    Ref<Object> Goal(const QuestExecutions& quest) const;

  private:
    std::vector<Ref<NPCQuestScript>> People() const;
    void Place(const StandsAt& person) const;
    void Offer(const QuestExecutions& quest, bool isStarted) const;
    Object& story_;
};
