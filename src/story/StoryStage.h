// Whom of the town a story borrows while one of its quests is the current one, where they stand, and what the player can
// do with them. The quest's record says it. Whoever is also wanted by others is where they matter most.
#pragma once

#include "characters/PersonHold.h"
#include "quests/executions/BaseQuestExecution.h"

class BaseStorySceneInstance;

class StoryStage {
  public:
    explicit StoryStage(BaseStorySceneInstance& story) : story_(story) {}

    /// Complains about whoever would be nowhere: without a place of their own they need one of the story.
    void Check(const QuestExecutions& quest) const;
    /// Nobody is needed.
    void Clear();
    /// atOnce: a whole picture is built anew, and nobody comes walking.
    void Set(const QuestExecutions& quest, bool atOnce);
    /// In a talk all are there, whoever else wants them.
    void SetTalks(bool on);
    void SetRanks();
    /// Where the player has to go for a quest: to the giver, or once it has begun to its target.
    Ref<Object> Goal(const QuestExecutions& quest) const;

  private:
    struct Part {
        Ref<TownsPerson> who;
        bool isGiver;
        PersonHold hold;
    };
    PersonRank Rank(bool isGiver) const;
    void Offer(const std::string& questID) const;

    BaseStorySceneInstance& story_;
    std::string quest_;
    std::vector<Part> cast_;
    bool talks_ = false;
};
