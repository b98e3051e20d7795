#include "quests/executions/BaseQuestExecution.h"
#include "quests/npc/NPCControllerScript.h"

/// Sends somebody walking, and goes on when they are there.
struct NPCMoveExecution : BaseQuestExecution {
    RECORD(NPCMoveExecution, BaseQuestExecution);
    Ref<NPCControllerScript> npc;
    Ref<Object> moveToTrans;
    // What the player can do with them when they have arrived.
    bool reactivateInteractionTrigger = true, reactivateGiveItemInteraction = false, reactivatePayMoneyInteraction = false;
    bool reactivateLookAtPlayerDetector = false;  ///< true: they take no notice of the player
    Event<> onNPCArrived;
    QuestExecutionList onNPCArrivedExecution;

    void Execute(const QuestExecutionContext& context) const override {
        npc->object()->SetActive(true);
        NPCOffers onArrival{reactivateInteractionTrigger, reactivateGiveItemInteraction, reactivatePayMoneyInteraction,
                            reactivateLookAtPlayerDetector};
        npc->MoveToTarget(moveToTrans, onArrival, [context, event = onNPCArrived, list = onNPCArrivedExecution]() mutable {
            event();
            Executes(list, context);
        });
    }
};
DESCRIBE(NPCMoveExecution) {
    FIELDS(npc, moveToTrans, reactivateInteractionTrigger, reactivateGiveItemInteraction, reactivatePayMoneyInteraction,
           reactivateLookAtPlayerDetector, onNPCArrived, onNPCArrivedExecution);
}
KIND_OF(BaseQuestExecution, NPCMoveExecution);
