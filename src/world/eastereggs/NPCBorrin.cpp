#include "world/eastereggs/NPCBorrin.h"

#include "persistence/OfflineDataManager.h"
#include "quests/dialogue/QuestDialogScript.h"

DESCRIBE(NPCBorrin) {
    FIELDS(dialogueScript);
    OPERATIONS(Talk);
}

void NPCBorrin::Talk() {
    dialogueScript->StartAnyStartingCutscene({.substitutions = {{"{playerName}", OfflineDataManager::Instance()->playerName}}});
}
