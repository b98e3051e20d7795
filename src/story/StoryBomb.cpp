#include "story/StoryBomb.h"

#include "player/PlayerHealthSystem.h"
#include "player/PlayerScript.h"
#include "story/BaseStorySceneInstance.h"
#include "story/BomCh1.h"

DESCRIBE(StoryBomb) {
    FIELDS(bomb, quest);
    OPERATIONS(Arm);
}

static constexpr float kDeadly = 9999;

static Ref<PlayerHealthSystem> Health() { return PlayerScript::Instance()->playerHealth; }

void StoryBomb::OnCreated() {
    bomb->OnDefused.Add(this, &StoryBomb::Defused);
    bomb->OnMeledak.Add(this, &StoryBomb::Exploded);
}

void StoryBomb::Arm() {
    bomb->object()->SetActive(true);
    bomb->Init();
}

void StoryBomb::Defused() { Story()->StartAndAutoCompleteQuest(quest); }

void StoryBomb::Exploded() {
    Health()->onRespawn.RemoveAll(this);
    Health()->onRespawn.Add(this, &StoryBomb::PlayerIsBack);
    Health()->ReduceHealth(kDeadly, false);
}

void StoryBomb::PlayerIsBack() {
    Health()->onRespawn.RemoveAll(this);
    bomb->object()->SetActive(false);
    Story()->Retry(quest);
}
