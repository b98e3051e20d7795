// One pick among cards that lie face down. Every one of them wins something.
#pragma once

#include "minigames/casino/BaseCasinoMiniGame.h"
#include "minigames/casino/casiyes/CasiyesSettings.h"

class CasiyesCardObject;
class CasiyesGridLayout;
class CasiyesMainMenu;
class CasiyesScore;

class CasiyesMiniGame : public BaseCasinoMiniGame {
    COMPONENT(CasiyesMiniGame, BaseCasinoMiniGame);

  public:
    Ref<CasiyesCardObject> objTemplate;
    Ref<CasiyesGridLayout> casiyesGridLayout;
    Asset<CasiyesSettings> collectionSO;
    Ref<Object> background, moneyPlayer, infoText;
    Ref<CasiyesScore> casiyesScore;
    Ref<CasiyesMainMenu> casiyesMainMenu;

    // --- the buttons
    void OnStartClick();
    void OnOKClick();
    void OnExitClick() { BackToGame(); }

    bool CanClick() const { return canClick; }
    bool TakeClick() { return std::exchange(canClick, false); }  ///< the one pick of a round

    void Init() override;
    bool Call() override;
    void CheckScore() override { miniGameResult = MiniGameResult::SUCCESS; }
    void StartState() override {}
    void StartGame() override;
    void EndGame() override;
    void ExitMiniGame() override;
    void BackToGame() override;

  protected:
    void Play() override;

  private:
    void ResetCasiyesMiniGame();
    void GenerateCards();
    void HideCards();
    void OnClickCard(Ref<CasiyesCardObject> card);

    std::vector<Ref<CasiyesCardObject>> objPoolList;  ///< in the order of the grid
    bool canClick = false;
    bool claimReward = false;  ///< this round has paid
};
