/*
 * Hands a workout's settings to the mini game manager and pays out the reward for a won one.
 */
#include "minigames/gym/GymWorkout.h"

#include <fmt/core.h>

#include "core/LevelXPManager.h"
#include "engine/Tween.h"
#include "minigames/MiniGameManager.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerScript.h"
#include "ui/PopupTextManager.h"

void GymWorkout::SetUp(MiniGameType type) {
    Ref<MiniGameManager> games = MiniGameManager::Instance();
    games->SetType(type);
    // onWon and lying must be filled in by now, since GymMiniGame::SetGym works on a copy of the
    // equipment.
    games->SetGymEnvironment(*this);
    if (maxScore <= 0) maxScore = 100;
    if (!overrideThisValue) return;
    games->SetMaxScore(maxScore);
    games->SetValueScore(defaultScore);
    games->SetTimer(timer);
}

void GymWorkout::AddHealth() const {
    Ref<PlayerHealthSystem> health = PlayerScript::Instance()->playerHealth;
    const float before = health->maxHealthPoint();
    health->AddMaxHealt(float(healthIncrease));
    health->AddHealth(float(healthIncrease));
    LevelXPManager::Instance()->AddXP(LevelXPManager::XP_MINIGAME_GYM);
    const float now = health->maxHealthPoint();
    // The gain is measured, not taken from healthIncrease, so a maximum that didn't rise brings no
    // message; the experience is given all the same.
    if (now <= before) return;
    constexpr float kUntilBack = 5;  // seconds
    // Copies of the numbers, so the message doesn't depend on this workout still existing.
    Tween::Later(kUntilBack, [gain = now - before, now] {
        PopupTextManager::Instance()->topPopup->AddNotify("gym-stronger", "", true, {}, 4,
                                                          {{"{gain}", fmt::format("{:.0f}", gain)}, {"{health}", fmt::format("{:.0f}", now)}});
    });
}
