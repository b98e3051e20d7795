/*
 * Turns meals into points and the points into a blend weight that swells the eater and his table
 * together. Points go to the save at each meal, while the completion marker waits until the
 * growing tween has ended and the fall begins. On a later start the saved points set his size
 * again, and if there are enough of them the fall is skipped and just the open hole remains.
 */
#include "world/eastereggs/EasterEggBruntel.h"

#include "core/GameManager.h"
#include "core/sound/AudioManager.h"
#include "engine/animation/Animator.h"
#include "engine/animation/MorphParts.h"
#include "world/achievements/AchievementManager.h"
#include "world/eastereggs/EasterEggSave.h"

DESCRIBE(EasterEggBruntel) {
    FIELDS(easterEggID, feedPoint, bruntel, tableAndChair, bruntelAnim, bruntelModel, tableAndChairModel, hole, fallPos, interaction);
    OPERATIONS(Feed);
}

void EasterEggBruntel::OnStarted() {
    GameManager::WaitUntilInitialize(this, [this] {
        _currentFeedPoint = EasterEggSave::Points(easterEggID);
        Grow(bruntel->Weight(0), _currentFeedPoint, {});
        if (_currentFeedPoint < EasterEggSave::kEnough) return;
        AchievementManager::Instance()->AddAchievementProgress(AchievementGroup::EasterEggBruntel, 1);  // who quit while he grew lacks it
        EasterEggSave::Complete(easterEggID);
        interaction->SetActive(false);
        hole->SetActive(true);
        ShowGone();
    });
}

void EasterEggBruntel::Feed() {
    float before = _currentFeedPoint;
    _currentFeedPoint += feedPoint;
    // The check hangs on the end of the tween: with 99 points and a meal of 1 he first swells to
    // 100, and then falls.
    Grow(before, _currentFeedPoint, [this] { CheckIfMaxValueReache(); });
    AudioManager::Instance()->PlaySFXAtPoint("Bruntel Eating", object()->Position());
    EasterEggSave::SavePoints(easterEggID, _currentFeedPoint);
}

void EasterEggBruntel::Grow(float from, float to, std::function<void()> onDone) {
    constexpr float kSeconds = 0.5f;
    Tween::Value(object(), from, to, kSeconds,
                 [this](float size) {
                     bruntel->SetWeight(0, size);
                     tableAndChair->SetWeight(0, size);
                 })
        .Ease(Easing::OutQuint)
        .Then(std::move(onDone));
}

void EasterEggBruntel::CheckIfMaxValueReache() {
    // Meals in quick succession can each end in this check. The interaction is switched off by the
    // first one that passes, so the fall and its achievement don't come twice.
    if (_currentFeedPoint < EasterEggSave::kEnough || !interaction->IsActiveSelf()) return;
    interaction->SetActive(false);
    hole->SetActive(true);
    MakeTableFall();
    bruntelAnim->Fire("isFalling");
    AudioManager::Instance()->PlaySFXAtPoint("Bruntel Jatoh", object()->Position());
    EasterEggSave::Complete(easterEggID);
    AchievementManager::Instance()->AddAchievementProgress(AchievementGroup::EasterEggBruntel, 1);
}

void EasterEggBruntel::MakeTableFall() {
    constexpr float kSeconds = 2;
    // Hiding both models waits for the end of the move, or the fall would not be seen.
    Tween::Move(tableAndChairModel, fallPos->Position(), kSeconds).Ease(Easing::OutCubic).Then([this] { ShowGone(); });
}

void EasterEggBruntel::ShowGone() {
    bruntelModel->SetActive(false);
    tableAndChairModel->SetActive(false);
}
