#include "story/StoryCh3SceneInstance.h"

#include "core/GameManager.h"
#include "core/sound/AudioManager.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerScript.h"
#include "story/BomCh1.h"

DESCRIBE(StoryCh3SceneInstance) {
    FIELDS(bombQ21);
    OPERATIONS(InitBomQ21, BomMeledak, GuntingTaliProgressQ21);
}

static constexpr float kDeadly = 9999;

static Ref<PlayerHealthSystem> Health() { return PlayerScript::Instance()->playerHealth; }

void StoryCh3SceneInstance::InitBomQ21() {
    isArmed_ = true;
    for (const Ref<BomCh1>& bomb : bombQ21) bomb->Init();
    Health()->onRespawn.RemoveAll(this);
    Health()->onRespawn.Add(this, &StoryCh3SceneInstance::BomQ21MeledakPlayerDiesListener);
    GameManager::Instance()->overrideBGM = true;
    AudioManager::Instance()->PlayBGM("Fight Theme", 1, false, 0);
}

void StoryCh3SceneInstance::BomMeledak() { Health()->ReduceHealth(kDeadly, false); }

void StoryCh3SceneInstance::BomQ21MeledakPlayerDiesListener() {
    Disarm();
    GameManager::Instance()->overrideBGM = false;
    GameManager::Instance()->PlaySceneBGM();
    Retry("Story3-21");
}

void StoryCh3SceneInstance::GuntingTaliProgressQ21() { Disarm(); }

/// A clock that still runs would reach whoever has won, or is back in town.
void StoryCh3SceneInstance::Disarm() {
    isArmed_ = false;
    Health()->onRespawn.RemoveAll(this);
    for (const Ref<BomCh1>& bomb : bombQ21) bomb->Disarm();
}

/// The scene ended in the middle; the music's hub lives on.
void StoryCh3SceneInstance::OnDestroyed() {
    if (isArmed_ && GameManager::HasInstance()) GameManager::Instance()->overrideBGM = false;
    BaseStorySceneInstance::OnDestroyed();
}
