#include "story/StoryFight.h"

#include "combat/BossBaseClass.h"
#include "combat/EnemyBossHealthDisplay.h"
#include "core/GameManager.h"
#include "core/sound/AudioManager.h"
#include "engine/Tween.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerInteractScript.h"
#include "player/PlayerScript.h"
#include "story/BaseStorySceneInstance.h"
#include "ui/GameUIScreensManager.h"
#include "ui/UIUtilityManager.h"
#include "world/map/MapScreenScript.h"

DESCRIBE(FightingBoss) { FIELDS(boss, at); }
DESCRIBE(StoryFight) {
    FIELDS(bosses, playerPlace, arena, trashArea, objectsDuring, music, musicGoesOn, quest, onWon, onLost);
    OPERATIONS(Start, StartWithFade);
}

static constexpr float kClearing = 0.5f;  // seconds that the trash area is there

static void FadeAround(StoryFight* owner, std::function<void()> inTheDark) {
    UIUtilityManager::Instance()->FadeTransition({.onFadeInDone = [owner = Ref(owner), inTheDark = std::move(inTheDark)] { if (owner) inTheDark(); },
                                                  .fadeInDur = 0.5f,
                                                  .fadeOutStartDelay = 1,
                                                  .fadeOutDur = 1,
                                                  .fadeInType = Easing::InSine,
                                                  .fadeOutType = Easing::InCubic});
}

void StoryFight::OnCreated() {
    for (const FightingBoss& each : bosses) each.boss->onDead.Add(this, &StoryFight::BossDied);
}

void StoryFight::StartWithFade() { FadeAround(this, [this] { Start(); }); }

void StoryFight::Start() {
    if (std::exchange(isRunning_, true)) return;
    MapScreenScript::Instance()->ClearMapMarker();
    GameManager::Instance()->overrideBGM = true;
    AudioManager::Instance()->PlayBGM(music, 1, false, 0);
    objectsDuring.ActivateDeactivateObjects(true);
    Ref<PlayerScript> player = PlayerScript::Instance();
    player->playerInteractScript->ClearAllTriggerEvents();
    player->TeleportPlayer(playerPlace->Position(), playerPlace->EulerAngles(), true, true);
    player->playerHealth->onRespawn.Add(this, &StoryFight::PlayerIsBack);
    defeated_ = 0;
    if (arena) arena->SetActive(true);
    for (const FightingBoss& each : bosses) {
        each.boss->object()->SetPose(each.at->Position(), each.at->Rotation());
        each.boss->object()->SetActive(true);
        if (!each.boss->InitializeOnEnable) each.boss->InitializeEnemy(false);
    }
    if (!trashArea) return;
    trashArea->SetActive(true);
    Tween::Later(trashArea, kClearing, [area = trashArea] { area->SetActive(false); });
}

void StoryFight::BossDied() {
    if (isRunning_ && ++defeated_ == bosses.size()) FadeAround(this, [this] { Won(); });
}

void StoryFight::End(bool musicStays) {
    isRunning_ = false;
    PlayerScript::Instance()->playerHealth->onRespawn.RemoveAll(this);
    if (arena) arena->SetActive(false);
    objectsDuring.ActivateDeactivateObjects(false);
    if (GameUIScreensManager::HasInstance()) {
        if (auto bar = GameUIScreensManager::Instance()->bossHealthHUD) bar->HideHealth(true);
    }
    if (musicStays) return;
    GameManager::Instance()->overrideBGM = false;
    GameManager::Instance()->PlaySceneBGM();
}

/// The player may have fallen with the last boss: then it is lost.
void StoryFight::Won() {
    if (!isRunning_ || PlayerScript::Instance()->playerHealth->isDead()) return;
    End(musicGoesOn);
    for (const FightingBoss& each : bosses) each.boss->object()->SetActive(false);
    if (!quest.empty()) object()->GetInParents<BaseStorySceneInstance>()->StartAndAutoCompleteQuest(quest);
    onWon();
}

void StoryFight::PlayerIsBack() {
    End(false);
    for (const FightingBoss& each : bosses) {
        each.boss->InitializeEnemy(true);
        each.boss->object()->SetPose(each.at->Position(), each.at->Rotation());
        each.boss->object()->SetActive(false);
    }
    if (!quest.empty()) object()->GetInParents<BaseStorySceneInstance>()->Retry(quest);
    onLost();
}

/// The scene ended in the middle; the player lives on.
void StoryFight::OnDestroyed() {
    if (isRunning_ && GameManager::HasInstance()) GameManager::Instance()->overrideBGM = false;
}
