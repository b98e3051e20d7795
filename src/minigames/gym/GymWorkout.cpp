#include "minigames/gym/GymWorkout.h"

#include "core/LevelXPManager.h"
#include "minigames/MiniGameManager.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerScript.h"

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
    health->AddMaxHealt(amount);
    health->AddHealth(amount);
    LevelXPManager::Instance()->AddXP(LevelXPManager::XP_MINIGAME_GYM);
}
