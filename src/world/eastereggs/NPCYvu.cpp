/*
 * Plays the first dialogue once and closing ones after that, and opens the room's door when told
 * to. The marker for the room doubles as the memory of the first talk across sessions.
 */
#include "world/eastereggs/NPCYvu.h"

#include "characters/TownsPerson.h"
#include "core/GameManager.h"
#include "quests/dialogue/QuestDialogScript.h"
#include "world/achievements/AchievementManager.h"
#include "world/eastereggs/EasterEggDeveloperRoom.h"
#include "world/eastereggs/EasterEggSave.h"

DESCRIBE(NPCYvu) {
    FIELDS(dialogueScript, fistTimeDialogueID);
    OPERATIONS(Talk, UnlockDeveloperRoom);
}

// Must equal the easterEggID of EasterEggDeveloperRoom, which looks for this marker to show the
// door.
static constexpr const char* kRoom = "easter-egg-developer-room";

void NPCYvu::OnStarted() {
    self_ = PersonHold(this, TownsPerson::Find(object()->name), PersonRank::Cutscene, {.isAway = true});
    GameManager::WaitUntilInitialize(this, [this] { alreadyTalk = EasterEggSave::IsComplete(kRoom); });
}

void NPCYvu::Talk() {
    // The exchange counts the talk as held when it starts. Only the marker outlives the session,
    // so leaving before the unlock brings the first dialogue again.
    if (std::exchange(alreadyTalk, true)) {
        dialogueScript->StartAnyEndingCutscene();
    } else {
        dialogueScript->StartStartingCutscene(fistTimeDialogueID);
    }
}

void NPCYvu::UnlockDeveloperRoom() {
    EasterEggSave::Complete(kRoom);
    AchievementManager::Instance()->AddAchievementProgress(AchievementGroup::EasterEggDeveloperRoom, 1);
    // The marker alone shows the door only at the next refresh, so it is opened here as well.
    EasterEggDeveloperRoom::Instance()->UnlockDoor();
}
