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
    games->SetGymEnvironment(*this);
    if (maxScore <= 0) maxScore = 100;
    if (!overrideThisValue) return;
    games->SetMaxScore(maxScore);
    games->SetValueScore(defaultScore);
    games->SetTimer(timer);
}

void GymWorkout::AddHealth(float amount) {
    Ref<PlayerHealthSystem> health = PlayerScript::Instance()->playerHealth;
    const float before = health->maxHealthPoint();
    health->AddMaxHealt(amount);
    health->AddHealth(amount);
    LevelXPManager::Instance()->AddXP(LevelXPManager::XP_MINIGAME_GYM);
    const float now = health->maxHealthPoint();
    constexpr float kDark = 2;  // seconds until the picture is back
    Tween::Later(kDark, [gain = now - before, now] {
        PopupTextManager::Instance()->topPopup->AddNotify("gym-stronger", "", true, {}, 4,
                                                          {{"{gain}", fmt::format("{:.0f}", gain)}, {"{health}", fmt::format("{:.0f}", now)}});
    });
}
