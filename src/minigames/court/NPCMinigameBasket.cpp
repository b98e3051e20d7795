/*
 * Three operations: one opens the dialogue at a fixed cutscene, one passes the start on to
 * MinigameBasketSystem, and one switches the trigger and the controller's canvas back on, skipping
 * whichever of the two is absent.
 */
#include "minigames/court/NPCMinigameBasket.h"

#include "minigames/court/MinigameBasketSystem.h"
#include "quests/dialogue/QuestDialogScript.h"
#include "quests/npc/NPCControllerScript.h"

DESCRIBE(NPCMinigameBasket) {
    FIELDS(interactionTrigger, dialogScript, controller);
    OPERATIONS(InteractDialogue, StartGame, ReactivateInteractionAndCanvas);
}

void NPCMinigameBasket::InteractDialogue() {
    dialogScript->StartStartingCutscene("npc-basket-no-money");
}

void NPCMinigameBasket::StartGame() {
    MinigameBasketSystem::Instance()->StartGame();
}

void NPCMinigameBasket::ReactivateInteractionAndCanvas() {
    if (interactionTrigger) interactionTrigger->SetActive(true);
    if (controller) controller->SetInteractionTriggerAndCanvas(true);
}
