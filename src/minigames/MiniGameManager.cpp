/*
 * Passes each call on to the games in miniGameList whose type equals miniGameType. ForEach does
 * the choosing, so SetType has to come before Call, SetEvent and the other setters, and the choice
 * holds until the next SetType. SetGymEnvironment and CasinoMiniGames go through the whole list
 * instead and pick the games by their class.
 */
#include "minigames/MiniGameManager.h"

#include "minigames/casino/BaseCasinoMiniGame.h"
#include "minigames/gym/GymMiniGame.h"
#include "minigames/wrench/WrenchMiniGame.h"

DESCRIBE(MiniGameManager) {
    FIELDS(miniGameList);
}

void MiniGameManager::ForEach(const std::function<void(BaseMiniGame&)>& speak) const {
    for (const Ref<BaseMiniGame>& game : miniGameList) {
        // Empty entries are dropped here, so the callers can work with a plain reference.
        if (game && game->miniGameType == miniGameType) speak(*game);
    }
}

bool MiniGameManager::Call() {
    bool opened = false;
    // With |= each game of the type is called, even after one has opened; || would stop at the
    // first.
    ForEach([&opened](BaseMiniGame& game) { opened |= game.Call(); });
    return opened;
}

void MiniGameManager::SetEvent(std::function<void()> perfect, std::function<void()> success, std::function<void()> failed,
                               std::function<void()> cancelled) {
    ForEach([&](BaseMiniGame& game) { game.SetEvent(perfect, success, failed, cancelled); });
}

void MiniGameManager::SetMaxScore(int score) {
    ForEach([score](BaseMiniGame& game) { game.SetMaxScore(score); });
}

void MiniGameManager::SetValueScore(float score) {
    ForEach([score](BaseMiniGame& game) { game.SetValueScore(score); });
}

void MiniGameManager::SetSpeed(float speed) {
    ForEach([speed](BaseMiniGame& game) { game.SetSpeed(speed); });
}

void MiniGameManager::SetTimer(float seconds) {
    ForEach([seconds](BaseMiniGame& game) { game.InitTime(seconds); });
}

void MiniGameManager::SetWrenchEnvironment(const Ref<TargetInteractPickableMinigame>& target) {
    ForEach([&target](BaseMiniGame& game) {
        if (auto* repair = dynamic_cast<WrenchMiniGame*>(&game)) repair->SetWrench(target);
    });
}

void MiniGameManager::SetGymEnvironment(const GymEquipment& equipment) {
    for (const Ref<BaseMiniGame>& game : miniGameList) {
        // dynamic_cast gives null for an empty entry too, so this one test drops both empty
        // entries and other kinds of games.
        if (auto* gym = dynamic_cast<GymMiniGame*>(game.Get())) gym->SetGym(equipment);
    }
}

std::vector<Ref<BaseCasinoMiniGame>> MiniGameManager::CasinoMiniGames() const {
    std::vector<Ref<BaseCasinoMiniGame>> tables;
    for (const Ref<BaseMiniGame>& game : miniGameList) {
        if (auto* table = dynamic_cast<BaseCasinoMiniGame*>(game.Get())) tables.push_back(table);
    }
    return tables;
}
