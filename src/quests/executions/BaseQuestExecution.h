// What a story does to the world around its quests, written as lists in data. Each kind of step has its own file in
// this folder:
//
//     "startQuest": [
//         {"on": "Lamp", "do": "SetActive", "with": true},
//         {"AddRemoveItemExecution": {"itemsToAdd": [{"itemID": "key"}]}},
//         {"DayNightExecution": {"nightExecution": [...]}}
//     ]
//
// assets/quests/README.md tells how a whole chain is written.
#pragma once

#include "engine/AnyKind.h"
#include "engine/World.h"

namespace engine {
class AnimationClip;
}
using namespace engine;

/// For whom a list runs.
struct QuestExecutionContext {
    std::string storyID, questID;
};

struct BaseQuestExecution {
    RECORD(BaseQuestExecution);
    static constexpr std::pair<const char*, const char*> kPlainCall{"GenericEventExecution", "genericEvent"};
    virtual ~BaseQuestExecution() = default;
    virtual bool CanExecute(const QuestExecutionContext&) const { return true; }
    virtual void Execute(const QuestExecutionContext& context) const = 0;
};

using QuestExecutionList = std::vector<AnyKind<BaseQuestExecution>>;

/// One after the other; those that can't are passed over.
void Executes(const QuestExecutionList& list, const QuestExecutionContext& context);

/// What the player does between the first talk and the last.
ENUM(QuestTask,
     Report,  ///< something in the world, then back to the giver
     Talk,    ///< nothing: the first talk is all
     Give,    ///< brings the giver the quest's items (objIconBuildItems), one after another
     Pay,     ///< pays the giver `price`
     Elsewhere,  ///< something that other parts of the game count, then back to the giver
     Deed);   ///< something in the world, and that is all: the last talk follows at once

/// Somebody of the story and their place.
struct StandsAt {
    RECORD(StandsAt);
    Ref<Object> who;
    Ref<Object> at;  ///< where they are already, when not set
    Asset<AnimationClip> does;  ///< in place of merely standing there
};

/// What a quest does to its story's people and things.
struct QuestExecutions {
    RECORD(QuestExecutions);
    std::string questID;

    // --- who is there while it is the current one; nobody else of the story is
    Ref<Object> giver;             ///< offers it and is talked to in the end
    Ref<Object> at;                ///< the giver's place
    std::vector<StandsAt> people;  ///< others who are about. Who speaks in its first talk is so anyway
    Ref<Object> target;            ///< where the player's trail leads once it has begun, when not to the giver
    QuestTask task = QuestTask::Report;
    float price = 0;               ///< Lp, to Pay
    bool startsItself = false;     ///< begins as soon as it is the current one
    std::string backTo;            ///< quest at which the story begins again when this one was lost, or left by quitting

    // --- lists
    QuestExecutionList whileCurrent;  ///< whenever it becomes the current one: after the one before, and after loading
    QuestExecutionList whileStarted;  ///< whenever it has begun: after its first talk, and after loading
    QuestExecutionList levelNotMetExecution;          ///< it would begin, but for the player's level
    QuestExecutionList initializeQuest;               ///< it was the current one when the scene was loaded
    QuestExecutionList startQuest;                    ///< after its first talk; once, for what gives or plays
    QuestExecutionList finishQuest;                   ///< after its last talk; again for who quits before all of it was seen
    QuestExecutionList onDayStartExecution, onNightStartExecution;  ///< while it is the current one
    QuestExecutionList persistentAfterFinishExecution;  ///< after finishQuest, and again whenever the scene was loaded
};
