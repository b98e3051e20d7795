// The way to every small game on the screen: choose a type, then speak to all games of that type.
//
//     games->SetType(MiniGameType::Gym);
//     games->SetMaxScore(100);
//     games->Call();
//     games->SetEvent({}, [this] { Praise(); }, {}, {});
//
// The games out in the world are in WorldMinigames.h.
#pragma once

#include "core/SceneInstance.h"
#include "minigames/BaseMiniGame.h"

class BaseCasinoMiniGame;
class TargetInteractPickableMinigame;
struct GymEquipment;

class MiniGameManager : public SceneInstance<MiniGameManager> {
    COMPONENT(MiniGameManager, SceneInstance);

  public:
    MiniGameType miniGameType = MiniGameType::Tap;  ///< chosen by whoever speaks next
    std::vector<Ref<BaseMiniGame>> miniGameList;

    void SetType(MiniGameType type) { miniGameType = type; }
    bool Call();  ///< false when none opened
    void SetEvent(std::function<void()> perfect, std::function<void()> success, std::function<void()> failed,
                  std::function<void()> cancelled);
    void SetMaxScore(int score);
    void SetValueScore(float score);
    void SetSpeed(float speed);
    void SetTimer(float seconds);
    /// What is being repaired.
    void SetWrenchEnvironment(const Ref<TargetInteractPickableMinigame>& target);
    void SetGymEnvironment(const GymEquipment& equipment);  ///< whatever type is chosen

    const std::vector<Ref<BaseMiniGame>>& MiniGames() const { return miniGameList; }
    std::vector<Ref<BaseCasinoMiniGame>> CasinoMiniGames() const;

  private:
    void ForEach(const std::function<void(BaseMiniGame&)>& speak) const;
};
