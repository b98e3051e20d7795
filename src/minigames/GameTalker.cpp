/*
 * Passes the ID on to the QuestDialogScript of the same object, which must have one.
 */
#include "minigames/GameTalker.h"

#include "quests/dialogue/QuestDialogScript.h"

DESCRIBE(GameTalker) {
    OPERATIONS(Say);
}

void GameTalker::Say(std::string cutsceneID) { Get<QuestDialogScript>()->StartStartingCutscene(cutsceneID); }
