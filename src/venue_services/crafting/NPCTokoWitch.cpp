#include "venue_services/crafting/NPCTokoWitch.h"

#include "core/CoreExtension.h"
#include "quests/dialogue/QuestDialogScript.h"
#include "venue_services/crafting/ItemCraftingSystem.h"

DESCRIBE(NPCTokoWitch) {
    FIELDS(craftingSystem, dialogScript, readyDialogueID, busyDialogueID, hintDialogueIDs);
    OPERATIONS(Interact);
}

void NPCTokoWitch::Interact() {
    dialogScript->StartStartingCutscene(craftingSystem->IsCombinating()      ? busyDialogueID
                                        : craftingSystem->IsReadyToCombine() ? readyDialogueID
                                                                             : CoreExtension::GetRandomItem(hintDialogueIDs));
}
