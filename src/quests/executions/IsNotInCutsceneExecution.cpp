/*
 * Wraps a list of steps that is passed over as a whole while the running dialogue belongs to the
 * context's story. The test sits in CanExecute, which Executes asks before it calls Execute.
 */
#include "quests/executions/BaseQuestExecution.h"
#include "ui/dialogue/DialogueRunner.h"
#include "ui/dialogue/DialogueSceneInstance.h"

/// Left out while a cutscene of the same story plays.
struct IsNotInCutsceneExecution : BaseQuestExecution {
    RECORD(IsNotInCutsceneExecution, BaseQuestExecution);
    QuestExecutionList executions;

    bool CanExecute(const QuestExecutionContext& context) const override {
        if (!DialogueSceneInstance::HasInstance()) return true;
        const Ref<DialogueRunner>& running = DialogueSceneInstance::Instance()->currDialogueRunning;
        // A dialogue that names no story holds nothing back, even when the context has no story
        // either.
        return !running || running->StoryID().empty() || running->StoryID() != context.storyID;
    }
    void Execute(const QuestExecutionContext& context) const override { Executes(executions, context); }
};
DESCRIBE(IsNotInCutsceneExecution) { FIELDS(executions); }
KIND_OF(BaseQuestExecution, IsNotInCutsceneExecution);
