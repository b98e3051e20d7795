#include "interaction/building/BuildItem.h"
#include "interaction/generic/OnTriggerGiveItem.h"
#include "quests/executions/BaseQuestExecution.h"

/// Changes what somebody or something takes from the player.
struct GiveItemInteractionChangeExecution : BaseQuestExecution {
    RECORD(GiveItemInteractionChangeExecution, BaseQuestExecution);
    Ref<OnTriggerGiveItem> giveItemInteraction;
    bool isSetActiveStateInteractable = false, newActiveStateInteractableTo = false;
    bool changeRequiredItems = false;
    std::vector<Asset<BuildSystem::BuildItem>> requiredItems;
    bool changeRequiredItemProperties = false;
    std::vector<std::string> requiredItemProperties;  ///< without the change, any state will do

    void Execute(const QuestExecutionContext&) const override {
        if (!giveItemInteraction) return;
        if (isSetActiveStateInteractable) giveItemInteraction->object()->SetActive(newActiveStateInteractableTo);
        if (changeRequiredItems) giveItemInteraction->requiredItems = requiredItems;
        giveItemInteraction->requiredItemProperties =
            changeRequiredItemProperties ? requiredItemProperties : std::vector<std::string>();
    }
};
DESCRIBE(GiveItemInteractionChangeExecution) {
    FIELDS(giveItemInteraction, isSetActiveStateInteractable, newActiveStateInteractableTo, changeRequiredItems,
           requiredItems, changeRequiredItemProperties, requiredItemProperties);
}
KIND_OF(BaseQuestExecution, GiveItemInteractionChangeExecution);
