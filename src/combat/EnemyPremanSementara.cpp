/*
 * Swaps a talking figure for a fighting one. One operation starts the talk, the other hides the
 * talker, then wakes, initialises and sets off the thug.
 */
#include "combat/EnemyPremanSementara.h"

#include "combat/EnemyPreman.h"
#include "quests/dialogue/QuestDialogScript.h"

DESCRIBE(EnemyPremanSementara) {
    FIELDS(dialouge, dialoguePreman, enemyPreman);
    OPERATIONS(StartDialouge, InitEnemyPreman);
}

void EnemyPremanSementara::StartDialouge() { dialouge->StartStartingCutscene("test-dialouge-npc"); }

void EnemyPremanSementara::InitEnemyPreman() {
    dialoguePreman->SetActive(false);
    enemyPreman->object()->SetActive(true);
    enemyPreman->InitializeEnemy(false);
    enemyPreman->AttackTarget();
}
