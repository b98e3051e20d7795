#include "events/DayNightManager.h"
#include "quests/executions/BaseQuestExecution.h"

/// By day one list, by night another; a third in place of an empty one.
struct DayNightExecution : BaseQuestExecution {
    RECORD(DayNightExecution, BaseQuestExecution);
    QuestExecutionList allOtherTimeExecution, dayExecution, nightExecution;

    void Execute(const QuestExecutionContext& context) const override {
        bool isDay = DayNightManager::Instance()->currTimeDay == TimeDay::Day;
        const QuestExecutionList& now = isDay ? dayExecution : nightExecution;
        Executes(now.empty() ? allOtherTimeExecution : now, context);
    }
};
DESCRIBE(DayNightExecution) { FIELDS(allOtherTimeExecution, dayExecution, nightExecution); }
KIND_OF(BaseQuestExecution, DayNightExecution);
