/*
 * Finds the interaction through which a character or thing takes money, then switches it on or off
 * and sets a new price, each only when its flag is on. A character's own interaction comes before
 * the directly named one, and with neither the step does nothing.
 */
#include "interaction/generic/OnTriggerPayMoney.h"
#include "quests/executions/BaseQuestExecution.h"
#include "quests/npc/NPCControllerScript.h"
#include "quests/npc/NPCQuestScript.h"
#include "quests/npc/NPCQuestUtility.h"

/// Changes what somebody or something wants to be paid.
struct PayMoneyInteractionChangeExecution : BaseQuestExecution {
    RECORD(PayMoneyInteractionChangeExecution, BaseQuestExecution);
    Ref<NPCControllerScript> npcWithPayMoneyInteraction;  ///< somebody who takes it, or:
    Ref<OnTriggerPayMoney> payMoneyInteraction;
    bool isSetActiveStateInteractable = false, newActiveStateInteractableTo = false;
    bool changeMoneyValue = false;
    MoneyType type = MoneyType::Lp;
    float valueNeeded = 0;
    bool usePercentage = false;
    float valuePercentage = 0;  ///< a share of what the player has, on top: 0.1 is a tenth

    void Execute(const QuestExecutionContext&) const override {
        Ref<NPCQuestUtility> parts = npcWithPayMoneyInteraction ? npcWithPayMoneyInteraction->object()->Get<NPCQuestUtility>() : nullptr;
        // Falls back to payMoneyInteraction also when the character is set but has no
        // NPCQuestUtility, or none is set in it.
        Ref<OnTriggerPayMoney> interaction = parts && parts->payMoneyInteraction ? parts->payMoneyInteraction : payMoneyInteraction;
        if (!interaction) return;
        if (isSetActiveStateInteractable) {
            // Somebody with quests knows from the quest whether they take anything now.
            Ref<NPCQuestScript> giver = npcWithPayMoneyInteraction ? npcWithPayMoneyInteraction->object()->Get<NPCQuestScript>() : nullptr;
            // So newActiveStateInteractableTo counts only where there is no NPCQuestScript.
            giver ? giver->RefreshCurrOngoingQuestPayMoney() : interaction->object()->SetActive(newActiveStateInteractableTo);
        }
        // The price changes as a whole: a step that sets only valueNeeded also writes its own type
        // and percentage fields, so an earlier share is switched off by the defaults.
        if (!changeMoneyValue) return;
        interaction->type = type;
        interaction->payNeeded = valueNeeded;
        interaction->isPercentage = usePercentage;
        interaction->payPercentage = valuePercentage;
    }
};
DESCRIBE(PayMoneyInteractionChangeExecution) {
    FIELDS(npcWithPayMoneyInteraction, payMoneyInteraction, isSetActiveStateInteractable, newActiveStateInteractableTo, changeMoneyValue, type,
           valueNeeded, usePercentage, valuePercentage);
}
KIND_OF(BaseQuestExecution, PayMoneyInteractionChangeExecution);
