// Sums against the clock. A streak brings more points and harder questions; the points become coins for the game's shop.
#pragma once

#include "minigames/pc/BaseMiniGamePC.h"
#include "minigames/pc/MathQuestion.h"
#include "minigames/pc/MathertainmentSetting.h"

namespace engine {
class Button;
class Image;
class Text;
}  // namespace engine
class MathertainmentMoneyDisplay;
class MathertainmentShop;
class OpenClosePopUp;

class MathertainmentMiniGame : public BaseMiniGamePC {
    COMPONENT(MathertainmentMiniGame, BaseMiniGamePC);

  public:
    Asset<MathertainmentSetting> settingSO;
    Ref<Object> startPanel, gamePanel, informationPanel, shopPanel;
    Ref<Button> shopButton, informationButton, goBackButton;
    Ref<Image> questionPanel;
    Ref<Text> questionText;
    std::vector<Ref<Button>> answerButtons;  ///< three, each with a text below it
    Paint normalQuestionColor, correctAnswerColor, wrongAnswerColor;
    Ref<MathertainmentMoneyDisplay> moneyDisplay;
    Ref<MathertainmentShop> shop;
    Ref<OpenClosePopUp> popupFinish;
    Ref<Text> popupScoreText;

    // --- the buttons
    void OnStartClick();
    void OnOKFinishPopupClick();
    void OnExitButtonClicked() { BackToGame(); }
    void SetStartPanel();
    void SetInformationPanel();
    void SetShopPanel();

    void Init() override;
    bool Call() override;
    void CheckScore() override;
    void StartState() override;
    void StartGame() override;
    void EndGame() override;
    void ExitMiniGame() override;
    void BackToGame() override;
    void MoneyUpdate() override;

    const MathQuestion& Question() const { return question; }
    int Streak() const { return counterStack; }

  protected:
    void Play() override;

  private:
    void ResetMathertainmentMiniGame();
    void DeactiveAllPanel();
    void SetGamePanel();
    void LetLeaveStart(bool on);  ///< to the shop and the explanation
    void UpdateQuestion();
    void CheckAnswer(int index);
    void ChangeColor(int index, Color color);
    void ChangeDefaultColor();

    MathQuestion question;
    float mathCoins = 0;    ///< as last read
    int counterStack = 0;   ///< right answers in a row, up to the most that count
    bool clicked = false;   ///< this question has its answer
};
