#include "interaction/generic/OnTriggerPayMoney.h"
#include "quests/executions/BaseQuestExecution.h"

/// Changes what somebody or something wants to be paid.
struct PayMoneyInteractionChangeExecution : BaseQuestExecution {
    RECORD(PayMoneyInteractionChangeExecution, BaseQuestExecution);
    Ref<OnTriggerPayMoney> payMoneyInteraction;
    bool isSetActiveStateInteractable = false, newActiveStateInteractableTo = false;
    bool changeMoneyValue = false;
    MoneyType type = MoneyType::Lp;
    float valueNeeded = 0;
    bool usePercentage = false;
    float valuePercentage = 0;  ///< a share of what the player has, on top: 0.1 is a tenth

    void Execute(const QuestExecutionContext&) const override {
        if (!payMoneyInteraction) return;
        if (isSetActiveStateInteractable) payMoneyInteraction->object()->SetActive(newActiveStateInteractableTo);
        if (!changeMoneyValue) return;
        payMoneyInteraction->type = type;
        payMoneyInteraction->payNeeded = valueNeeded;
        payMoneyInteraction->isPercentage = usePercentage;
        payMoneyInteraction->payPercentage = valuePercentage;
    }
};
DESCRIBE(PayMoneyInteractionChangeExecution) {
    FIELDS(payMoneyInteraction, isSetActiveStateInteractable, newActiveStateInteractableTo, changeMoneyValue, type,
           valueNeeded, usePercentage, valuePercentage);
}
KIND_OF(BaseQuestExecution, PayMoneyInteractionChangeExecution);
