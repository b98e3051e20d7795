// Find all pairs before the time is up.
#pragma once

#include "engine/audio/Sounds.h"
#include "minigames/casino/BaseCasinoMiniGame.h"
#include "minigames/casino/matching/MatchCardSettingSO.h"

class MatchCardObject;
class MatchingCardGridLayout;
class MatchingCardMainMenu;
class OpenClosePopUp;

class MatchingCardMiniGame : public BaseCasinoMiniGame {
    COMPONENT(MatchingCardMiniGame, BaseCasinoMiniGame);

  public:
    SoundName SFX_MATCHED = "Win Small", SFX_FAILED_MATCHED = "Duck Fail";
    Ref<MatchCardObject> objTemplate;
    Ref<MatchingCardGridLayout> cardGridLayout;
    Asset<MatchCardCollectionSO> collectionSO;
    Asset<MatchCardSettingSO> easySetting;  ///< of every round
    Ref<MatchingCardMainMenu> menu;
    Ref<Object> startPanel;
    Ref<Object> displayText;                ///< the time
    Ref<Object> background;
    Ref<OpenClosePopUp> winPanel;
    Ref<Text> winTextMoney;
    float delayCanClick = 0.05f, delayToBackFlip = 0.25f;  ///< seconds
    float timerFallErrorTime = 3;           ///< seconds after which a turn counts as stuck

    // --- the buttons
    void OnStartClick();
    void OnExitClick();
    void OnOKClick();

    void Init() override;
    bool Call() override;
    void CheckScore() override;
    void StartGame() override;
    void EndGame() override;
    void ExitMiniGame() override;
    void BackToGame() override;

    // --- for its cards
    bool CanClick() const { return canClick; }
    void Watch();  ///< a turn begins
    void AssignHandleCardFallError(const Ref<MatchCardObject>& card);
    void UnAssignHandleCardFallError(const Ref<MatchCardObject>& card);
    const std::vector<Ref<MatchCardObject>>& Cards() const { return cardObjects; }

  protected:
    void Play() override;

  private:
    /// Says what its data lacks.
    bool IsSound() const;
    void MainMenu();
    void ResetMatchingMiniGame();
    void GenerateCards();
    void HideCards();
    void OnClickCard(Ref<MatchCardObject> card);
    void Compare();
    void LetClick();
    void CheckAllCard();
    void HandleFallError();
    void PlayAgain();

    std::vector<Ref<MatchCardObject>> cardObjects;  ///< in the order of the grid
    Ref<MatchCardObject> firstCard, secondCard;     ///< turned in this attempt
    Ref<MatchCardObject> handleFirstCard, handleSecondCard;  ///< those whose turn is being watched
    bool canClick = false;
    bool claimReward = false;      ///< this round has paid
    bool handleFallError = false;  ///< some turn is being watched
    float timerFallError = 0;      ///< seconds since it began
};
