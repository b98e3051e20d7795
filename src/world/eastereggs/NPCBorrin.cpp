/*
 * Starts any one of his opening dialogues at each talk, with the player's name put in for
 * {playerName}.
 */
#include "world/eastereggs/NPCBorrin.h"

#include "quests/dialogue/QuestDialogScript.h"
#include "ui/dialogue/PlayersName.h"

DESCRIBE(NPCBorrin) {
    FIELDS(dialogueScript);
    OPERATIONS(Talk);
}

void NPCBorrin::Talk() {
    dialogueScript->StartAnyStartingCutscene({.substitutions = {{"{playerName}", PlayersName()}}});
}
