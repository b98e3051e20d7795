#include "world/eastereggs/NPCYvu.h"

#include "core/GameManager.h"
#include "quests/dialogue/QuestDialogScript.h"
#include "world/achievements/AchievementManager.h"
#include "world/eastereggs/EasterEggDeveloperRoom.h"
#include "world/eastereggs/EasterEggSave.h"

DESCRIBE(NPCYvu) {
    FIELDS(dialogueScript, fistTimeDialogueID);
    OPERATIONS(Talk, UnlockDeveloperRoom);
}

static constexpr const char* kRoom = "easter-egg-developer-room";

void NPCYvu::OnStarted() {
    GameManager::WaitUntilInitialize(this, [this] { alreadyTalk = EasterEggSave::IsComplete(kRoom); });
}

void NPCYvu::Talk() {
    if (std::exchange(alreadyTalk, true)) {
        dialogueScript->StartAnyEndingCutscene();
    } else {
        dialogueScript->StartStartingCutscene(fistTimeDialogueID);
    }
}

void NPCYvu::UnlockDeveloperRoom() {
    EasterEggSave::Complete(kRoom);
    AchievementManager::Instance()->AddAchievementProgress(AchievementGroup::EasterEggDeveloperRoom, 1);
    EasterEggDeveloperRoom::Instance()->UnlockDoor();
}
