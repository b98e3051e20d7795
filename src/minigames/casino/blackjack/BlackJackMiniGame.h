// Blackjack: nearer to 21 than the banker, and not beyond. A watched video is the stake.
#pragma once

#include <memory>

#include "engine/audio/Sounds.h"
#include "minigames/casino/BaseCasinoMiniGame.h"
#include "minigames/casino/blackjack/BlackJackSetting.h"

class BlackJackCardObject;
class BlackJackCardSlot;
class BlackJackDeal;
class BlackJackDealer;
class BlackJackScore;
class BlackJackUIManager;

class BlackJackMiniGame : public BaseCasinoMiniGame {
    COMPONENT(BlackJackMiniGame, BaseCasinoMiniGame);

  public:
    CLASS_ENUM(Result, NONE = 0, PLAYER_WIN = 1, BANKER_WIN = 2);  ///< none: a tie

    SoundName SFX_WIN = "Cheering 2", SFX_FAIL = "Duck Fail";
    Ref<Object> container;           ///< where cards wait
    Ref<BlackJackCardObject> objTemplate;
    Asset<BlackJackSetting> settingSO;
    Ref<Object> background, gameView, moneyPlayer;
    Ref<Object> buttonPanel;         ///< shown while the player may act
    Ref<BlackJackDeal> blackJackDeal;
    Ref<BlackJackScore> blackJackScore;
    Ref<BlackJackUIManager> blackJackUIManager;
    Ref<BlackJackCardSlot> bankerSlot, playerSlot;

    BlackJackMiniGame();
    ~BlackJackMiniGame() override;

    // --- the buttons
    void OnStartClick();
    void OnExitClick() { BackToGame(); }
    void OnOKClick();
    void Hit();
    void Stand();

    void Init() override;
    bool Call() override;
    void CheckScore() override { miniGameResult = MiniGameResult::SUCCESS; }
    void StartState() override {}
    void EndGame() override;
    void ExitMiniGame() override;
    void BackToGame() override;

    Ref<BlackJackCardObject> AddCard();        ///< for the player
    Ref<BlackJackCardObject> AddBankerCard();  ///< one that leaves the banker below 20, or beyond 21

  protected:
    void Play() override;

  private:
    void ResetRound();
    void RecycleCard(const Ref<BlackJackCardObject>& card);
    bool FirstCheckResult();
    bool CheckResult(bool final);
    void ResultProcess(Result result);
    void PayOut(Result result);
    void ShowPlayerScore();
    Routine InitialAddCard();
    Routine HitProcess();
    Routine StandProcess();
    Routine BankerProcess();

    std::unique_ptr<BlackJackDealer> blackJackDealer;
    std::vector<Ref<BlackJackCardObject>> objPoolList;
    bool onProcessClick = false;  ///< an action of the player's is under way
    bool claimReward = false;     ///< this round has paid
};
