/*
 * Takes gifts until the points suffice, then swaps giving for talking. The talk calls back into
 * this class to bring the crew and the reward, and picking the reward up is what completes the
 * oddity. Until then a new start goes by the points alone and offers the talk again; after it, the
 * marker hides everybody.
 */
#include "world/eastereggs/EasterEggPengemis.h"

#include "core/GameManager.h"
#include "engine/animation/Animator.h"
#include "interaction/PickablesScript.h"
#include "persistence/OfflineDataManager.h"
#include "quests/dialogue/QuestDialogScript.h"
#include "ui/UIUtilityManager.h"
#include "ui/dialogue/PlayersName.h"
#include "world/achievements/AchievementManager.h"
#include "world/eastereggs/EasterEggSave.h"

DESCRIBE(EasterEggPengemis) {
    FIELDS(easterEggID, giftPoint, pengemisAnimator, blendShapeAnimator, pengemisVisual, pengemisInteract, dialogueInteract,
           cameramanCrew, dialogue, reward, rewardSpawnPos);
    OPERATIONS(Gift, StartDialogue, ActivateCameramanCrew, SpawnReward, DeactivatePengemis);
}

void EasterEggPengemis::OnStarted() {
    GameManager::WaitUntilInitialize(this, [this] {
        _currentGiftPoint = EasterEggSave::Points(easterEggID);
        // Without a single gift there is nothing to restore, and the check would make him smile at
        // nobody.
        if (_currentGiftPoint > 0) CheckIfMaxValueReach();
        if (EasterEggSave::IsComplete(easterEggID)) DeactivatePengemis();
    });
}

void EasterEggPengemis::Gift() {
    _currentGiftPoint += giftPoint;
    CheckIfMaxValueReach();
    EasterEggSave::SavePoints(easterEggID, _currentGiftPoint);
}

void EasterEggPengemis::CheckIfMaxValueReach() {
    // Reaching the limit exactly is enough: at 99 he smiles, at 100 he stands up instead.
    if (_currentGiftPoint < EasterEggSave::kEnough) return blendShapeAnimator->Fire("Smile");
    pengemisAnimator->TurnOn("isStanding");
    pengemisInteract->SetActive(false);
    dialogueInteract->SetActive(true);
}

void EasterEggPengemis::StartDialogue() {
    dialogue->StartStartingCutscene(
        "npc-pengemis-dialogue",
        {.onFinish = [] { AchievementManager::Instance()->AddAchievementProgress(AchievementGroup::EasterEggBeggar, 1); },
         .substitutions = {{"{player}", PlayersName()}}});
}

void EasterEggPengemis::ActivateCameramanCrew() { cameramanCrew->SetActive(true); }

/// Talked to twice, he still gives it once.
void EasterEggPengemis::SpawnReward() {
    // The reference covers the time while the reward lies there, the marker the time after it was
    // taken. If neither is set, as after a restart before the pickup, the talk gives it again.
    if (_spawnedReward || EasterEggSave::IsComplete(easterEggID)) return;
    Ref<Object> made = TheWorld().Copy(reward->Template(), rewardSpawnPos->Position(), Quat(1, 0, 0, 0));
    _spawnedReward = made->Get<PickablesScript>();
    _spawnedReward->onItemPickedUp.Add(this, &EasterEggPengemis::OnRewardPickUp);
}

/// The bag has it in a moment.
void EasterEggPengemis::OnRewardPickUp() {
    // Unsubscribing needs the reference, so it comes before the reference is cleared.
    _spawnedReward->onItemPickedUp.Remove(this, &EasterEggPengemis::OnRewardPickUp);
    _spawnedReward = nullptr;
    if (EasterEggSave::IsComplete(easterEggID)) return;
    // Marked before the fade starts, so whoever leaves during it still finds him gone at the next
    // start.
    OfflineDataManager::Instance()->AddMarker(easterEggID);
    OfflineDataManager::Instance()->MarkSaveIsRequired();
    FadeTransitionData fade;
    fade.fadeInDur = fade.fadeOutDur = 0.5f;
    // The fade may outlast this object, so the callback holds a reference that it can test instead
    // of a bare pointer.
    fade.onFadeInDone = [self = Ref<EasterEggPengemis>(this)] {
        if (self) self->DeactivatePengemis();
    };
    UIUtilityManager::Instance()->FadeTransition(fade);
}

/// The film is made: everybody goes.
void EasterEggPengemis::DeactivatePengemis() {
    pengemisVisual->SetActive(false);
    cameramanCrew->SetActive(false);
}
