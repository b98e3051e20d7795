/*
 * Takes the world into a fight and back again. Begin and End switch music, trail and the listening
 * for a respawn in pairs. Both go through SetRunning, as does destruction, which keeps the shared
 * count of running fights in step.
 */
#include "combat/BossFight.h"

#include "combat/EnemyBossHealthDisplay.h"
#include "core/GameManager.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerScript.h"
#include "ui/GameUIScreensManager.h"
#include "world/map/MapMarkerPathAgentScript.h"
#include "world/map/MapStuffSceneInstance.h"

DESCRIBE(BossFight) { FIELDS(music); }

/// Stars that lead out of the arena would only confuse.
static void ShowTrail(bool on) {
    if (!MapStuffSceneInstance::HasInstance()) return;
    Ref<MapMarkerPathAgentScript> guide = MapStuffSceneInstance::Instance()->markerAgent;
    if (guide) guide->isHidden = !on;
}

void BossFight::SetRunning(bool on) {
    // Counts changes, not calls: off to on gives 1 - 0, on to off gives 0 - 1, and no change adds
    // 0. So destruction after End takes nothing off twice.
    running_ += int(on) - int(std::exchange(isRunning_, on));
    fighter_ = on ? PlayerHold(this, kDuty) : PlayerHold();
}

void BossFight::Begin() {
    // A second call would add PlayerIsBack to onRespawn twice.
    if (isRunning_) return;
    SetRunning(true);
    sound_ = MusicHold(this, MusicRank::Fight, music);
    ShowTrail(false);
    PlayerScript::Instance()->playerHealth->onRespawn.Add(this, &BossFight::PlayerIsBack);
}

void BossFight::End(bool musicStays) {
    SetRunning(false);
    ShowTrail(true);
    PlayerScript::Instance()->playerHealth->onRespawn.RemoveAll(this);
    if (GameUIScreensManager::HasInstance()) {
        if (auto bar = GameUIScreensManager::Instance()->bossHealthHUD) bar->HideHealth(true);
    }
    sound_.Release();
    musicStays ? GameManager::Instance()->PlayUntilSceneBGM(music) : GameManager::Instance()->PlaySceneBGM();
}

void BossFight::OnDestroyed() { SetRunning(false); }
