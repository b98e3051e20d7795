// Basketball: as many balls through the ring as the time allows. The score decides on which table the prize stands.
//
// StartingGame counts down with the player in place, InGame is played in the open world with the usual hands, GameOver
// shows the end. Loose things in the court are hidden meanwhile, and the balls are gone afterwards.
#pragma once

#include "core/SceneInstance.h"
#include "core/simpleFSM.h"
#include "interaction/building/BuildItem.h"
#include "items/RewardData.h"
#include "minigames/IMinigamePrizes.h"
#include "minigames/WorldMinigames.h"
#include "player/ScreenKeysHold.h"

namespace engine {
class CanvasGroup;
}
class PickableDeactivator;
class UITextLanguage;

struct MinigameBasketPrizes {
    RECORD(MinigameBasketPrizes);
    ItemDropChances prizes;
    float specialRewardChance = 0;  ///< nothing draws from the next one yet
    ItemDropChances specialReward;

    std::string GetRandomPrize() const;  ///< an item's id; empty for none
};

class MinigameBasketSystem : public SceneInstance<MinigameBasketSystem>, public IMinigamePrizes {
    COMPONENT(MinigameBasketSystem, SceneInstance);

  public:
    CLASS_ENUM(BasketBallState, Idle = 0, StartingGame = 1, InGame = 2, GameOver = 3);

    MinigameID minigameID = MinigameID::MinigameBasket;
    std::string bolaBasketItem;              ///< the ball's item id
    std::vector<Ref<Object>> basketBallPos;  ///< one ball at each
    Ref<Object> startPlayPos;

    // --- there only while somebody plays
    Ref<Object> triggerRingBasket, ringBarrier, basketBallDetector, uiCanvas;
    std::vector<Ref<Object>> playAreaBarrier;
    Ref<Object> destroyItemArea, destroyItemRing;  ///< from the countdown on
    // --- there only while nobody does
    Ref<Collider> basketRewardTrigger;
    Ref<Object> playPointer, interactPlay;

    Event<> OnScore;
    int Low = 5, Medium = 10, High = 11;     ///< the most baskets of the first two tiers, the least of the third
    std::vector<MinigameBasketPrizes> rewards;  ///< of the three tiers
    Ref<PickableDeactivator> pickableDeactivator;
    float mobilePlayDuration = 60;           ///< seconds

    Ref<CanvasGroup> infoTextCanvasGroup;
    Ref<UITextLanguage> infoText, timerCountdown, scoreCounter;

    void StartGame();
    void InteractPlay() { StartGame(); }
    void AbortGame();  ///< asks first
    void AddScore();
    bool IsPlaying() const { return fsm.currentstate == BasketBallState::StartingGame || fsm.currentstate == BasketBallState::InGame; }
    BasketBallState State() const { return fsm.currentstate; }
    int Score() const { return currentScore; }
    /// Distinct prizes of all tiers, the special ones too.
    std::vector<Asset<BuildSystem::BuildItem>> GetRewardList() const;
    std::vector<const ItemDropChances*> PrizeTables() const override;

  protected:
    void OnStarted() override;
    void OnUpdate() override;
    void OnDestroyed() override;

  private:
    void StartingGameEnter();
    void StartingGameUpdate();
    void StartingGameExit();
    void InGameUpdate();
    void GameOverEnter();
    void GameOverUpdate();
    void GameOverExit();

    bool HasRoom() const;
    void TakePlaces();           ///< player, balls and barriers, while nothing can be seen
    void SpawnBasketBall();
    void RemoveAllBasketball();
    void ConfirmAbortGame();
    void FinishGame();
    void ResetSystem();
    void GivePrize();
    int TierOf(int score) const;
    void ShowHud(bool shows);    ///< the parts of the screen that the game takes away
    void SetDestroyZones(bool active);
    void DisplayGameInfoUI(const std::string& stringID, float hold);
    void UpdateTimerCounter();
    void UpdateScoreCounter();

    simpleFSM<BasketBallState> fsm;
    std::vector<Ref<Object>> basketball;
    float countdowntimer = 0;    ///< seconds left to play
    float timer = 0;             ///< seconds of the phases around it
    int currentScore = 0;
    std::vector<RewardData> prize;  ///< given, and not yet shown
    bool isStarting = false;     ///< from the first fade on
    bool gameStart = false;
    bool popupOpened = false;
    bool isTimeUp = false;
    std::function<void()> onGameOverTransitionDone;
    PlayerHold hold_;
    std::optional<ScreenKeysHold> keys_;  ///< the one for the menu ends the game first
};
