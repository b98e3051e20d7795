#include "quests/executions/BaseQuestExecution.h"

DESCRIBE(BaseQuestExecution) {}
DESCRIBE(QuestExecutions) {
    FIELDS(questID, levelNotMetExecution, initializeQuest, startQuest, finishQuest, onDayStartExecution,
           onNightStartExecution, persistentAfterFinishExecution);
}

void Executes(const QuestExecutionList& list, const QuestExecutionContext& context) {
    for (const auto& execution : list) {
        if (execution->CanExecute(context)) execution->Execute(context);
    }
}
