/*
 * Lists the fields of the two dialogue records; no logic here.
 */
#include "ui/dialogue/DialogueData.h"

DESCRIBE(DialogueData) {
    FIELDS(dialogueStringID, NPCData, onDialogueStart, onDialogueEnd);
}
DESCRIBE(DialogueOption) {
    FIELDS(textStringID, nextDialogueID, OnOptionSelected);
}
