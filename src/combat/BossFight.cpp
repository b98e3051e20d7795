#include "combat/BossFight.h"

#include "combat/EnemyBossHealthDisplay.h"
#include "core/GameManager.h"
#include "core/sound/AudioManager.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerScript.h"
#include "ui/GameUIScreensManager.h"

DESCRIBE(BossFight) { FIELDS(music); }

void BossFight::Begin() {
    if (std::exchange(isRunning_, true)) return;
    GameManager::Instance()->overrideBGM = true;
    AudioManager::Instance()->PlayBGM(music, 1, false, 0);
    PlayerScript::Instance()->playerHealth->onRespawn.Add(this, &BossFight::PlayerIsBack);
}

void BossFight::End(bool musicStays) {
    isRunning_ = false;
    PlayerScript::Instance()->playerHealth->onRespawn.RemoveAll(this);
    if (GameUIScreensManager::HasInstance()) {
        if (auto bar = GameUIScreensManager::Instance()->bossHealthHUD) bar->HideHealth(true);
    }
    GameManager::Instance()->overrideBGM = false;
    if (musicStays) return;
    GameManager::Instance()->PlaySceneBGM();
}

/// The scene ended in the middle; the player lives on.
void BossFight::OnDestroyed() {
    if (isRunning_ && GameManager::HasInstance()) GameManager::Instance()->overrideBGM = false;
}
