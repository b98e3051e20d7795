/*
 * Counts the gifts to a chicken, saves the count and shows the chicken accordingly. A gift before
 * the last hides it until OnPlayerSleep calls UpdateChickenVisual; the last one makes it attack,
 * marks the egg complete and ends that subscription. When the save already says complete,
 * OnStarted puts the chicken away and doesn't subscribe.
 */
#include "world/eastereggs/EasterEggAyam.h"

#include "core/GameManager.h"
#include "core/sound/AudioManager.h"
#include "engine/render/ParticleEmitter.h"
#include "world/achievements/AchievementManager.h"
#include "world/eastereggs/EasterEggAyamAnimator.h"
#include "world/eastereggs/EasterEggSave.h"
#include "world/eastereggs/NPCAyamWFC.h"

DESCRIBE(EasterEggAyam) {
    FIELDS(easterEggID, maxGiftPoint, npc, npcDespawnParticle, interaction);
    OPERATIONS(Gift, DeactivateChicken);
}

void EasterEggAyam::OnStarted() {
    npc->InitializeEnemy(false);
    GameManager::WaitUntilInitialize(this, [this] {
        _currentGiftPoint = EasterEggSave::Points(easterEggID);
        if (EasterEggSave::IsComplete(easterEggID)) {
            AchievementManager::Instance()->AddAchievementProgress(AchievementGroup::EasterEggAyam, 1);
            return DeactivateChicken();
        }
        UpdateChickenVisual();
        GameManager::Instance()->OnPlayerSleep.Add(this, &EasterEggAyam::UpdateChickenVisual);
    });
}

void EasterEggAyam::UpdateChickenVisual() {
    npc->object()->SetActive(true);
    if (interaction) interaction->SetActive(true);
    // With maxGiftPoint 5, counts of 0 to 4 give the speeds 1, 2, 3, 4 and 4.
    npc->ayamAnimator->SetDancingSpeed(std::min(_currentGiftPoint + 1, maxGiftPoint - 1));
    CheckForChickenState();
}

void EasterEggAyam::CheckForChickenState() {
    // One gift before the end it no longer dances: with maxGiftPoint 5 that is from 4 gifts on.
    _currentGiftPoint >= maxGiftPoint - 1 ? npc->SetIdle() : npc->SetDancing();
}

void EasterEggAyam::Gift() {
    // The count is raised first, so the comparison below includes this gift: with maxGiftPoint 5,
    // gifts 1 to 4 hide the chicken and the fifth goes on to the attack.
    EasterEggSave::SavePoints(easterEggID, ++_currentGiftPoint);
    AudioManager::Instance()->PlaySFXAtPoint("Cluck", object()->Position());
    if (interaction) interaction->SetActive(false);
    if (_currentGiftPoint < maxGiftPoint) {
        npcDespawnParticle->Play();
        return npc->object()->SetActive(false);
    }
    npc->AttackTarget();
    AchievementManager::Instance()->AddAchievementProgress(AchievementGroup::EasterEggAyam, 1);
    EasterEggSave::Complete(easterEggID);
    // Otherwise the next sleep would bring back the interaction and set the chicken idle.
    GameManager::Instance()->OnPlayerSleep.Remove(this, &EasterEggAyam::UpdateChickenVisual);
}

void EasterEggAyam::DeactivateChicken() {
    npc->object()->SetActive(false);
    if (interaction) interaction->SetActive(false);
}
