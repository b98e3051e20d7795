#include "engine/animation/Animator.h"
#include "quests/executions/BaseQuestExecution.h"

/// Gives a character other clips for its states, or another set of states with clips of their own.
struct OverrideAnimatorControllerExecution : BaseQuestExecution {
    RECORD(OverrideAnimatorControllerExecution, BaseQuestExecution);
    Ref<Animator> animator;
    std::map<std::string, Asset<AnimationClip>> overrideController;  ///< clips by the names of those that they replace
    Asset<AnimatorController> animatorController;                    ///< used when there are none; the character's own one resets it

    void Execute(const QuestExecutionContext&) const override {
        auto replaced = animator->clips;
        for (const auto& [name, clip] : replaced) animator->ReplaceClip(name, {});
        for (const auto& [name, clip] : overrideController) animator->ReplaceClip(name, clip);
        if (overrideController.empty() && animatorController) animator->SetController(animatorController);
    }
};
DESCRIBE(OverrideAnimatorControllerExecution) { FIELDS(animator, overrideController, animatorController); }
KIND_OF(BaseQuestExecution, OverrideAnimatorControllerExecution);
