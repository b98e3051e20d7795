/*
 * A quest step that fires an event, whichever quest it runs for.
 */
#include "quests/executions/BaseQuestExecution.h"

/// Whatever data can call.
struct GenericEventExecution : BaseQuestExecution {
    RECORD(GenericEventExecution, BaseQuestExecution);
    // Mutable so that the const Execute can call it.
    mutable Event<> genericEvent;

    void Execute(const QuestExecutionContext&) const override { genericEvent(); }
};
DESCRIBE(GenericEventExecution) { FIELDS(genericEvent); }
KIND_OF(BaseQuestExecution, GenericEventExecution);
