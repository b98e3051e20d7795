/*
 * Links a bomb to a quest and to the player's death. Arm listens for the respawn; defusing ends
 * that and completes the quest, while an explosion only kills the player. The respawn then puts
 * the bomb away and retries the quest.
 */
#include "story/StoryBomb.h"

#include "player/PlayerHealthSystem.h"
#include "player/PlayerScript.h"
#include "story/BaseStorySceneInstance.h"
#include "story/BomCh1.h"

DESCRIBE(StoryBomb) {
    FIELDS(bomb, quest);
    OPERATIONS(Arm);
}

static Ref<PlayerHealthSystem> Health() { return PlayerScript::Instance()->playerHealth; }

void StoryBomb::OnCreated() {
    bomb->OnDefused.Add(this, &StoryBomb::Defused);
    bomb->OnMeledak.Add(this, &StoryBomb::Exploded);
}

void StoryBomb::Arm() {
    bomb->object()->SetActive(true);
    bomb->Init();
    // Removed before it is added, so arming again doesn't leave two handlers.
    Health()->onRespawn.RemoveAll(this);
    Health()->onRespawn.Add(this, &StoryBomb::PlayerIsBack);
}

void StoryBomb::Defused() {
    Health()->onRespawn.RemoveAll(this);
    if (Story()->currQuestID == quest) Story()->StartAndAutoCompleteQuest(quest);
}

void StoryBomb::Exploded() { Health()->Kill(BomCh1::kAdvice); }

/// Whatever they died of: nobody leaves a clock running.
void StoryBomb::PlayerIsBack() {
    Health()->onRespawn.RemoveAll(this);
    bomb->Disarm();
    bomb->object()->SetActive(false);
    // The bomb is put away in any case, but only the current quest is retried.
    if (Story()->currQuestID != quest) return;
    Story()->Retry(quest);
}
