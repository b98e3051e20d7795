/*
 * Chooses one of two lists by asking the QuestManager whether the context's quest has begun, and
 * runs it with the same context.
 */
#include "quests/QuestManager.h"
#include "quests/executions/BaseQuestExecution.h"

/// One list before the quest began, another since.
struct HaventStartedOrOnGoingExecution : BaseQuestExecution {
    RECORD(HaventStartedOrOnGoingExecution, BaseQuestExecution);
    QuestExecutionList haventStartedExecution, onGoingExecution;

    void Execute(const QuestExecutionContext& context) const override {
        // Asked anew at each run, so one entry in the data serves both before and after the start.
        bool isStarted = QuestManager::Instance()->IsQuestStarted(context.questID);
        Executes(isStarted ? onGoingExecution : haventStartedExecution, context);
    }
};
DESCRIBE(HaventStartedOrOnGoingExecution) { FIELDS(haventStartedExecution, onGoingExecution); }
KIND_OF(BaseQuestExecution, HaventStartedOrOnGoingExecution);
