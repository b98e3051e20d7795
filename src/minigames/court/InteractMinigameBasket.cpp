/*
 * Starts the basketball game when the trigger executes, after the base class's own step.
 */
#include "minigames/court/InteractMinigameBasket.h"

#include "minigames/court/MinigameBasketSystem.h"

DESCRIBE(InteractMinigameBasket) {
    FIELDS(basketSystem);
}

void InteractMinigameBasket::Execute() {
    TriggerEventBaseClass::Execute();
    basketSystem->StartGame();
}
