/*
 * Leads a boss fight from the talk to the reward, and back to the talk after a defeat.
 * EnterDungeon starts the talk, InitializeBossFight places the boss and calls Begin, and both
 * outcomes call End and fire onFightEnds. Only a victory adds the marker under dungeonID, which
 * closes the entrance now and on later loads. ExitDungeon then takes the player out behind a fade.
 */
#include "interaction/setpieces/BossDungeon.h"

#include "combat/BossBaseClass.h"
#include "core/GameManager.h"
#include "persistence/OfflineDataManager.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerScript.h"
#include "quests/dialogue/QuestDialogScript.h"
#include "ui/GameUIScreensManager.h"
#include "ui/PopupTextManager.h"
#include "ui/UIUtilityManager.h"

DESCRIBE(BossDungeon) {
    FIELDS(dungeonID, npcBossObject, boss, npcDialog, startingDialogueID, enterDungeonInteract, exitDungeonInteract, exitDungeonPos,
           reward, _rewardScreenDelay, onFightBegins, onFightEnds);
    OPERATIONS(EnterDungeon, InitializeBossFight, OnBossDefeated, ExitDungeon);
}

void BossDungeon::OnStarted() {
    // Kept before he has moved, so that a rematch starts from the same spot and facing.
    bossPlace = npcBossObject->Position();
    bossLooks = npcBossObject->Rotation();
    GameManager::WaitUntilInitialize(this, [this] { LoadDungeonState(); });
}

void BossDungeon::LoadDungeonState() {
    _isDungeonComplete = OfflineDataManager::Instance()->HasMarker(dungeonID);
    if (!_isDungeonComplete) return TellOfRing();
    enterDungeonInteract->SetActive(false);
    npcDialog->object()->SetActive(false);
    npcBossObject->SetActive(false);
}

/// Once: it is far from town.
void BossDungeon::TellOfRing() {
    constexpr const char* kTold = "ring-of-tide-told";
    constexpr float kSeconds = 8;
    if (OfflineDataManager::Instance()->HasMarker(kTold)) return;
    OfflineDataManager::Instance()->AddMarker(kTold);
    PopupTextManager::Instance()->topPopup->AddNotify("tide-told", "", true, {}, kSeconds);
}

void BossDungeon::Leave() {
    npcBossObject->SetActive(false);
    exitDungeonInteract->SetActive(false);
}

void BossDungeon::EnterDungeon() {
    // They share a ring, and a way out would lead out of this fight.
    for (const Ref<BossDungeon>& other : TheWorld().FindAll<BossDungeon>()) {
        // Only beaten ones are cleared away; the others keep their state.
        if (other->_isDungeonComplete) other->Leave();
    }
    npcBossObject->SetActive(false);
    npcDialog->object()->SetActive(true);
    npcDialog->StartStartingCutscene(startingDialogueID);
}

void BossDungeon::InitializeBossFight() {
    npcDialog->object()->SetActive(false);
    npcBossObject->SetPose(bossPlace, bossLooks);
    npcBossObject->SetActive(true);
    // The first fight sees false and only initializes him. From the second on it sees true, passes
    // true and sends him to attack at once.
    if (std::exchange(_dungeonIsStarted, true)) {
        boss->InitializeEnemy(true);
        boss->AttackTarget();
    } else {
        boss->InitializeEnemy(false);
    }
    Begin();
    onFightBegins();
}

void BossDungeon::OnBossDefeated() {
    // Leaves his fall on view for the set delay; the fight counts as running until End is called
    // after it.
    Tween::Later(object(), _rewardScreenDelay, [this] { DungeonBossDefeated(); });
}

void BossDungeon::DungeonBossDefeated() {
    End();
    GetReward();
    _isDungeonComplete = true;
    exitDungeonInteract->SetActive(true);
    enterDungeonInteract->SetActive(false);
    OfflineDataManager::Instance()->AddMarker(dungeonID);
    // Marker and reward are both in place by now, so one write covers them and neither is saved
    // without the other.
    OfflineDataManager::Instance()->SaveAllData();  // with the reward
    onFightEnds();
}

void BossDungeon::GetReward() {
    GameUIScreensManager::Instance()->OpenRewardScreen(reward);
    // Given right away, without waiting for the reward screen to be closed.
    for (const RewardData& one : reward) one.ReceiveReward(false);
}

void BossDungeon::ExitDungeon() {
    FadeTransitionData fade;
    fade.fadeInDur = fade.fadeOutDur = 0.5f;
    fade.fadeOutStartDelay = 1;
    // Runs once the screen is covered, which hides both the vanishing boss and the jump. The fade
    // carries its own Ref to the dungeon instead of a bare this.
    fade.onFadeInDone = [self = Ref<BossDungeon>(this)] {
        self->Leave();
        PlayerScript::Instance()->TeleportPlayer(self->exitDungeonPos->Position(), Vec3(0), true, false);
    };
    UIUtilityManager::Instance()->FadeTransition(fade);
}

// The lost fight: no marker and no reward, and the entrance is left as it is. _dungeonIsStarted
// stays true, so the next try is a rematch.
void BossDungeon::PlayerIsBack() {
    End();
    boss->InitializeEnemy(true);
    npcBossObject->SetActive(false);
    npcDialog->object()->SetActive(true);
    onFightEnds();
}
