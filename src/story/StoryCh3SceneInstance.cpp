/*
 * Runs the bomb scene from arming to either end. InitBomQ21 starts the boxes, the music and a
 * listener for the player's respawn; then either the rope is cut, or the player dies and the
 * respawn leads to Retry. Both ends go through Disarm.
 */
#include "story/StoryCh3SceneInstance.h"

#include "core/GameManager.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerScript.h"
#include "story/BomCh1.h"

DESCRIBE(StoryCh3SceneInstance) {
    FIELDS(bombQ21);
    OPERATIONS(InitBomQ21, BomMeledak, GuntingTaliProgressQ21);
}

static constexpr const char* kMusic = "Fight Theme";

static Ref<PlayerHealthSystem> Health() { return PlayerScript::Instance()->playerHealth; }

void StoryCh3SceneInstance::InitBomQ21() {
    for (const Ref<BomCh1>& bomb : bombQ21) bomb->Init();
    // Arming may come again after a retry; without this, one respawn would call the listener
    // twice.
    Health()->onRespawn.RemoveAll(this);
    Health()->onRespawn.Add(this, &StoryCh3SceneInstance::BomQ21MeledakPlayerDiesListener);
    music_ = MusicHold(this, MusicRank::Fight, kMusic);
}

void StoryCh3SceneInstance::BomMeledak() { Health()->Kill(BomCh1::kAdvice); }

void StoryCh3SceneInstance::BomQ21MeledakPlayerDiesListener() {
    Disarm();
    Retry("Story3-21");
}

void StoryCh3SceneInstance::GuntingTaliProgressQ21() {
    Disarm();
    // Disarm has just let go of the music, so the same track is requested again, this time without
    // a hold.
    GameManager::Instance()->PlayUntilSceneBGM(kMusic);
}

/// A clock that still runs would reach whoever has won, or is back in town.
void StoryCh3SceneInstance::Disarm() {
    music_.Release();
    Health()->onRespawn.RemoveAll(this);
    for (const Ref<BomCh1>& bomb : bombQ21) bomb->Disarm();
}
