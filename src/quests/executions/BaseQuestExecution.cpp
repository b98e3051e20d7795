/*
 * Registers the fields that quest data may fill, and runs a list of steps in its written order.
 */
#include "quests/executions/BaseQuestExecution.h"

#include "engine/animation/AnimationClip.h"

DESCRIBE(BaseQuestExecution) {}
DESCRIBE(StandsAt) { FIELDS(who, at, does); }
DESCRIBE(QuestExecutions) {
    FIELDS(questID, giver, at, people, target, task, price, startsItself, backTo, whileCurrent, whileStarted);
    FIELDS(levelNotMetExecution, initializeQuest, startQuest, finishQuest, onDayStartExecution,
           onNightStartExecution, persistentAfterFinishExecution);
}

void Executes(const QuestExecutionList& list, const QuestExecutionContext& context) {
    for (const auto& execution : list) {
        // Asked just before the step's own turn, so it sees what earlier steps in the list have
        // changed.
        if (execution->CanExecute(context)) execution->Execute(context);
    }
}
