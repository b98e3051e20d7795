// What a story does to the world around its quests, written as lists in data. Each kind of step has its own file in
// this folder:
//
//     "startQuest": [
//         {"AddRemoveItemExecution": {"itemsToAdd": [{"itemID": "key"}]}},
//         {"DayNightExecution": {"nightExecution": [{"GenericEventExecution": {"genericEvent": [...]}}]}}
//     ]
#pragma once

#include "engine/AnyKind.h"
#include "engine/World.h"

using namespace engine;

/// For whom a list runs.
struct QuestExecutionContext {
    std::string storyID, questID;
};

struct BaseQuestExecution {
    RECORD(BaseQuestExecution);
    virtual ~BaseQuestExecution() = default;
    virtual bool CanExecute(const QuestExecutionContext&) const { return true; }
    virtual void Execute(const QuestExecutionContext& context) const = 0;
};

using QuestExecutionList = std::vector<AnyKind<BaseQuestExecution>>;

/// One after the other; those that can't are passed over.
void Executes(const QuestExecutionList& list, const QuestExecutionContext& context);

/// All lists of a quest.
struct QuestExecutions {
    RECORD(QuestExecutions);
    std::string questID;
    QuestExecutionList levelNotMetExecution;          ///< it would begin, but for the player's level
    QuestExecutionList initializeQuest;               ///< it is the story's current one, also after loading
    QuestExecutionList startQuest;
    QuestExecutionList finishQuest;
    QuestExecutionList onDayStartExecution, onNightStartExecution;  ///< while it is the current one
    QuestExecutionList persistentAfterFinishExecution;  ///< after finishQuest, and again whenever the scene was loaded
};
