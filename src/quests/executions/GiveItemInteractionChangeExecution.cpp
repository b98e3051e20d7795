/*
 * Finds the one interaction through which a character or thing takes items, then switches it on or
 * off and rewrites what it accepts. A character's own interaction comes before the directly named
 * one, and with neither the step does nothing. Flags guard the active state and the item list, but
 * the item states are written on each run that finds an interaction.
 */
#include "interaction/building/BuildItem.h"
#include "interaction/generic/OnTriggerGiveItem.h"
#include "quests/executions/BaseQuestExecution.h"
#include "quests/npc/NPCControllerScript.h"
#include "quests/npc/NPCQuestScript.h"
#include "quests/npc/NPCQuestUtility.h"

/// Changes what somebody or something takes from the player.
struct GiveItemInteractionChangeExecution : BaseQuestExecution {
    RECORD(GiveItemInteractionChangeExecution, BaseQuestExecution);
    Ref<NPCControllerScript> npcWithGiveItemInteraction;  ///< somebody who takes it, or:
    Ref<OnTriggerGiveItem> giveItemInteraction;
    bool isSetActiveStateInteractable = false, newActiveStateInteractableTo = false;
    bool changeRequiredItems = false;
    std::vector<Asset<BuildSystem::BuildItem>> requiredItems;
    bool changeRequiredItemProperties = false;
    std::vector<std::string> requiredItemProperties;  ///< without the change, any state will do

    void Execute(const QuestExecutionContext&) const override {
        Ref<NPCQuestUtility> parts = npcWithGiveItemInteraction ? npcWithGiveItemInteraction->object()->Get<NPCQuestUtility>() : nullptr;
        // Falls back to giveItemInteraction also when the character is set but has no
        // NPCQuestUtility, or none is set in it.
        Ref<OnTriggerGiveItem> interaction = parts && parts->giveItemInteraction ? parts->giveItemInteraction : giveItemInteraction;
        if (!interaction) return;
        if (isSetActiveStateInteractable) {
            // Somebody with quests knows from the quest whether they take anything now.
            Ref<NPCQuestScript> giver = npcWithGiveItemInteraction ? npcWithGiveItemInteraction->object()->Get<NPCQuestScript>() : nullptr;
            // So newActiveStateInteractableTo counts only where there is no NPCQuestScript.
            giver ? giver->RefreshCurrOngoingQuestGiveItem() : interaction->object()->SetActive(newActiveStateInteractableTo);
        }
        if (changeRequiredItems) interaction->requiredItems = requiredItems;
        // A step that only switches the interaction on therefore also clears the states that an
        // earlier step had set.
        interaction->requiredItemProperties =
            changeRequiredItemProperties ? requiredItemProperties : std::vector<std::string>();
    }
};
DESCRIBE(GiveItemInteractionChangeExecution) {
    FIELDS(npcWithGiveItemInteraction, giveItemInteraction, isSetActiveStateInteractable, newActiveStateInteractableTo, changeRequiredItems,
           requiredItems, changeRequiredItemProperties, requiredItemProperties);
}
KIND_OF(BaseQuestExecution, GiveItemInteractionChangeExecution);
