/*
 * Runs rounds of arithmetic on a computer screen and pays the score out as coins. Call shows the
 * start panel, the start click begins a round, and each right answer brings the next question and
 * a fresh clock. A wrong answer goes to EndGame, which pays and opens the popup. Its OK sets END,
 * on which Play calls ExitMiniGame, and that calls Call again for the next round; BackToGame
 * closes the screen instead. miniGameState, miniGameResult and clicked decide together whether an
 * answer is taken.
 */
#include "minigames/pc/MathertainmentMiniGame.h"

#include <fmt/core.h>

#include "core/sound/AudioManager.h"
#include "engine/Log.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "minigames/ScoreCounterMiniGame.h"
#include "minigames/pc/MathertainmentMoneyDisplay.h"
#include "minigames/pc/MathertainmentShop.h"
#include "persistence/OfflineDataManager.h"
#include "ui/OpenClosePopUp.h"

DESCRIBE(MathertainmentSetting) {
    FIELDS(scoreStepMultiplier, maxStack, timer);
}
DESCRIBE(MathertainmentMiniGame) {
    FIELDS(settingSO, startPanel, gamePanel, informationPanel, shopPanel, shopButton, informationButton, goBackButton,
           questionPanel, questionText, answerButtons, normalQuestionColor, correctAnswerColor, wrongAnswerColor, moneyDisplay,
           shop, popupFinish, popupScoreText);
    OPERATIONS(OnStartClick, OnOKFinishPopupClick, OnExitButtonClicked, SetStartPanel, SetInformationPanel, SetShopPanel);
}

// --- in and out

void MathertainmentMiniGame::Init() {
    BaseMiniGame::Init();
    DeactiveAllPanel();
    shop->Set(*shopSO);
    // Clears the list first, so that another Init doesn't leave the shop with two listeners.
    shop->OnMoneyChanged.RemoveListeners();
    shop->OnMoneyChanged.Add(this, &MathertainmentMiniGame::MoneyUpdate);
    for (size_t i = 0; i < answerButtons.size(); ++i) {
        answerButtons[i]->onClick.Add(this, [this, i] { CheckAnswer(int(i)); });
    }
}

bool MathertainmentMiniGame::Call() {
    if (answerButtons.size() != question.answers.size()) {
        log::Error("{}: three answers need three buttons", object()->PathName());
        return false;
    }
    // Read before the state is reset: END means that ExitMiniGame calls for another round, and the
    // menu, still open, isn't opened again.
    const bool isNextRound = miniGameState == MiniGameState::END;
    if (!BaseMiniGame::Call()) return false;
    miniGameState = MiniGameState::NONE;
    ResetState(true);
    if (!isNextRound) OpenMenu();
    ResetMathertainmentMiniGame();
    return true;
}

void MathertainmentMiniGame::ResetMathertainmentMiniGame() {
    SetStartPanel();
    InitTime(settingSO->timer);
    scoreCounter->Set(0);
    clicked = getScore = firstStart = false;
    counterStack = 0;
    MoneyUpdate();
    ChangeDefaultColor();
}

// The coins in the OfflineDataManager are the ones that count; mathCoins is a copy, renewed when
// the shop reports a change.
void MathertainmentMiniGame::MoneyUpdate() {
    mathCoins = OfflineDataManager::Instance()->minigameMathCoin;
    moneyDisplay->UpdateDisplay(mathCoins);
}

void MathertainmentMiniGame::BackToGame() {
    isActive = false;
    DeactiveAllPanel();
    if (popupFinish->object()->IsActive()) popupFinish->CloseMenu();
    EndVisit();
    ResetState(false);
    CloseMenu();
}

// --- panels

void MathertainmentMiniGame::DeactiveAllPanel() {
    for (const Ref<Object>& panel : {startPanel, gamePanel, informationPanel, shopPanel}) panel->SetActive(false);
    shopButton->object()->SetActive(false);
    goBackButton->object()->SetActive(false);
}

// Disables the buttons without hiding them, so the shop button stays in view during a round.
void MathertainmentMiniGame::LetLeaveStart(bool on) {
    shopButton->SetInteractable(on);
    informationButton->SetInteractable(on);
}

void MathertainmentMiniGame::SetStartPanel() {
    DeactiveAllPanel();
    startPanel->SetActive(true);
    shopButton->object()->SetActive(true);
    LetLeaveStart(true);
}

void MathertainmentMiniGame::SetGamePanel() {
    DeactiveAllPanel();
    gamePanel->SetActive(true);
    shopButton->object()->SetActive(true);
    LetLeaveStart(false);
}

void MathertainmentMiniGame::SetInformationPanel() {
    DeactiveAllPanel();
    informationPanel->SetActive(true);
    goBackButton->object()->SetActive(true);
}

void MathertainmentMiniGame::SetShopPanel() {
    DeactiveAllPanel();
    shopPanel->SetActive(true);
    goBackButton->object()->SetActive(true);
}

// --- play

void MathertainmentMiniGame::OnStartClick() {
    // A second click would start a second delayed StartState; the flag is cleared with the next
    // round.
    if (std::exchange(firstStart, true)) return;
    miniGameState = MiniGameState::START;
    isActive = true;
    StartGame();
}

void MathertainmentMiniGame::StartGame() {
    // Already here, because in the 0.2 seconds before the game panel another panel could be
    // opened.
    LetLeaveStart(false);
    StartState();
}

void MathertainmentMiniGame::StartState() {
    Later(0.2f, [this] {
        scoreCounter->SetActive(true);
        SetGamePanel();
        miniGameState = MiniGameState::GAME;
        miniGameResult = MiniGameResult::NONE;
        UpdateQuestion();
    });
}

void MathertainmentMiniGame::Play() {
    if (miniGameState == MiniGameState::END) return ExitMiniGame();
    // SUCCESS means the popup is waiting for its OK: neither the clock nor leaving counts
    // meanwhile.
    if (miniGameResult == MiniGameResult::SUCCESS) return;
    // Leaving in the middle of a round pays nothing, since it is CheckScore that turns the score
    // into coins.
    if (WantsToLeave()) return BackToGame();
    if (miniGameState == MiniGameState::GAME) TimeDeplete();
}

void MathertainmentMiniGame::UpdateQuestion() {
    // The question turns hard once maxStack right answers have come in a row.
    question = MathQuestion::Make(counterStack >= settingSO->maxStack);
    questionText->text = question.Text();
    for (size_t i = 0; i < answerButtons.size(); ++i) {
        answerButtons[i]->object()->GetInChildren<Text>(true)->text = fmt::format("{}", question.answers[i]);
    }
    clicked = false;
}

void MathertainmentMiniGame::CheckAnswer(int index) {
    // clicked admits one answer per question; UpdateQuestion clears it only when the next one is
    // shown.
    if (miniGameState != MiniGameState::GAME || miniGameResult != MiniGameResult::NONE || std::exchange(clicked, true)) return;
    if (question.answers[size_t(index)] == question.CorrectAnswer()) {
        counterStack = std::min(counterStack + 1, settingSO->maxStack);
        // The row is raised first: with a multiplier of 10 and a maxStack of 3 the answers bring
        // 10, 20, 30, 30.
        IncreaseScore(float(counterStack * settingSO->scoreStepMultiplier));
        ChangeColor(index, correctAnswerColor);
        InitTime(settingSO->timer);
        AudioManager::Instance()->PlaySFX("Correct Minigame");
        Later(0.25f, [this] {
            if (miniGameResult != MiniGameResult::NONE) return;  // the time ran out meanwhile
            ChangeDefaultColor();
            UpdateQuestion();
        });
    } else {
        counterStack = 0;
        ChangeColor(index, wrongAnswerColor);
        AudioManager::Instance()->PlaySFX("Lose Minigame");
        Later(0.25f, [this] { EndGame(); });
    }
}

void MathertainmentMiniGame::ChangeColor(int index, Color color) {
    const Object& button = *answerButtons[size_t(index)]->object();
    questionPanel->color = color;
    button.Get<Image>()->color = color;
    button.GetInChildren<Text>(true)->color = Color(1);
}

void MathertainmentMiniGame::ChangeDefaultColor() {
    questionPanel->color = normalQuestionColor;
    for (const Ref<Button>& button : answerButtons) {
        button->Get<Image>()->color = Color(1);
        button->object()->GetInChildren<Text>(true)->color = Color(0, 0, 0, 1);
    }
}

// --- the end

void MathertainmentMiniGame::EndGame() {
    // The clock goes on during the 0.25 seconds after a wrong answer, so a round that has already
    // ended must not end again.
    if (miniGameResult == MiniGameResult::SUCCESS) return;
    CheckScore();
    popupFinish->OpenMenu();
}

void MathertainmentMiniGame::CheckScore() {
    miniGameResult = MiniGameResult::SUCCESS;
    // One payment per round; ResetMathertainmentMiniGame clears the flag.
    if (std::exchange(getScore, true)) return;
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    mathCoins += scoreCounter->GetCurrent();
    moneyDisplay->UpdateDisplay(mathCoins);
    popupScoreText->text = fmt::format("{:g}", scoreCounter->GetCurrent());
    hub->minigameMathCoin = mathCoins;
    hub->SaveAllData();
}

void MathertainmentMiniGame::OnOKFinishPopupClick() {
    if (miniGameResult != MiniGameResult::SUCCESS || miniGameState == MiniGameState::END) return;
    // The exit itself is left to the next Play, which sees END.
    miniGameState = MiniGameState::END;
    popupFinish->CloseMenu();
}

void MathertainmentMiniGame::ExitMiniGame() {
    isActive = false;
    BaseMiniGame::ExitMiniGame();
    // Call has to find END still set, as that is how it knows the menu is open.
    Later(0.25f, [this] { Call(); });
}
