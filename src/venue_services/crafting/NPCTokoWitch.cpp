/*
 * Picks the dialogue by the state of the pot: busy while it brews, ready when it is full,
 * otherwise a random hint. Interact only talks and doesn't call CombineIngredient itself.
 */
#include "venue_services/crafting/NPCTokoWitch.h"

#include "core/CoreExtension.h"
#include "items/keepers/Counter.h"
#include "venue_services/crafting/ItemCraftingSystem.h"

DESCRIBE(NPCTokoWitch) {
    FIELDS(craftingSystem, dialogScript, readyDialogueID, busyDialogueID, hintDialogueIDs);
    OPERATIONS(Interact);
}

void NPCTokoWitch::Interact() {
    Counter::Talk(dialogScript, craftingSystem->IsCombinating()      ? busyDialogueID
                                        : craftingSystem->IsReadyToCombine() ? readyDialogueID
                                                                             : CoreExtension::GetRandomItem(hintDialogueIDs));
}
