/*
 * Plays a round of blackjack from the stake to the payout. ResetRound makes a new deck and opens
 * the stake panel; OnStartClick starts the coroutine that deals two cards to each side, and Hit
 * and Stand start those of the player's turn. Both of these end in CheckResult, which either gives
 * the buttons back or passes the outcome to ResultProcess, and that pays a second later. Cards
 * come from a fixed pool in which an inactive object counts as free. onProcessClick bars a second
 * action while one runs; claimReward lets a round pay once and then lets OnOKClick through.
 */
#include "minigames/casino/blackjack/BlackJackMiniGame.h"

#include <fmt/core.h>

#include "core/GameManager.h"
#include "core/sound/AudioManager.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/Tween.h"
#include "minigames/casino/blackjack/BlackJackCardObject.h"
#include "minigames/casino/blackjack/BlackJackCardSlot.h"
#include "minigames/casino/blackjack/BlackJackDeal.h"
#include "minigames/casino/blackjack/BlackJackDealer.h"
#include "minigames/casino/blackjack/BlackJackScore.h"
#include "minigames/casino/blackjack/BlackJackUIManager.h"
#include "persistence/OfflineDataManager.h"

DESCRIBE(BlackJackSetting) {
    FIELDS(cardList, maxMoneyToDeal, valueAds, multiplierReward);
}
DESCRIBE(BlackJackMiniGame) {
    FIELDS(SFX_WIN, SFX_FAIL, container, objTemplate, settingSO, background, gameView, moneyPlayer, buttonPanel, blackJackDeal,
           blackJackScore, blackJackUIManager, bankerSlot, playerSlot);
    OPERATIONS(OnStartClick, OnExitClick, OnOKClick, Hit, Stand);
}

BlackJackMiniGame::BlackJackMiniGame() = default;
BlackJackMiniGame::~BlackJackMiniGame() = default;

// --- in and out

void BlackJackMiniGame::Init() {
    BaseMiniGame::Init();
    constexpr int kCards = 20;  // no round needs more
    for (int i = 1; i <= kCards; ++i) {
        Ref<Object> card = TheWorld().Copy(Ref<Object>(objTemplate->object()), container);
        card->name = fmt::format("Card ({})", i);
        objPoolList.push_back(card->Get<BlackJackCardObject>());
        RecycleCard(objPoolList.back());
    }
    for (const Ref<Object>& part : {buttonPanel, background, moneyPlayer, gameView}) part->SetActive(false);
    blackJackUIManager->DeactiveAllUI();
    blackJackDeal->Unset();
}

bool BlackJackMiniGame::Call() {
    // The dealer looks up faces by card numbers up to 52, so with a shorter list its at() would
    // throw in the middle of a round.
    if (settingSO->cardList.size() < 52) {
        log::Error("{}: the deck has fewer than 52 cards", object()->PathName());
        return false;
    }
    return OpenTable([this] { ResetRound(); });
}

void BlackJackMiniGame::ResetRound() {
    blackJackDeal->Set(this);
    isActive = true;
    miniGameState = MiniGameState::START;
    background->SetActive(true);
    moneyPlayer->SetActive(true);
    gameView->SetActive(false);
    buttonPanel->SetActive(false);
    // A new dealer has all 52 numbers again, whatever the last round drew.
    blackJackDealer = std::make_unique<BlackJackDealer>(settingSO);
    for (const Ref<BlackJackCardSlot>& slot : {bankerSlot, playerSlot}) {
        for (const Ref<BlackJackCardObject>& card : slot->RemoveAll()) RecycleCard(card);
    }
    blackJackUIManager->DeactiveAllUI();
    blackJackScore->Hide();
    onProcessClick = firstStart = false;
}

void BlackJackMiniGame::RecycleCard(const Ref<BlackJackCardObject>& card) {
    Ref<Object> body(card->object());
    // A tween still running would move the card again after the reset below.
    Tween::CancelAll(body);
    body->SetActive(false);
    body->SetParent(container, false);
    body->SetLocalPosition(Vec3(0));
    body->SetLocalEulerAngles(Vec3(0));
    card->ShowBack();
}

void BlackJackMiniGame::BackToGame() {
    // Stops a deal or a turn in progress first, or it would go on adding cards to a table that is
    // closed.
    StopRoutines();
    isActive = false;
    Close();
    ResetState(false);
    for (const Ref<Object>& part : {background, moneyPlayer, gameView, buttonPanel}) part->SetActive(false);
    blackJackDeal->Unset();
    blackJackUIManager->DeactiveAllUI();
    onProcessClick = false;
}

// --- dealing

Ref<BlackJackCardObject> BlackJackMiniGame::AddCard() {
    for (const Ref<BlackJackCardObject>& card : objPoolList) {
        if (card->object()->IsActiveSelf()) continue;
        blackJackDealer->GetRandomCard(*card);
        card->ShowBack();
        card->object()->SetActive(true);
        card->object()->name = fmt::format("Card{}", card->ID());
        return card;
    }
    return nullptr;
}

Ref<BlackJackCardObject> BlackJackMiniGame::AddBankerCard() {
    Ref<BlackJackCardObject> card = AddCard();
    while (true) {
        const int total = bankerSlot->GetPoint() + card->Point();
        // Totals of 20 and 21 are refused: at 16, a 4 or a 5 goes back to the deck and another
        // card is drawn, while a 3 for 19 or a 6 for 22 stays. The object remains the same; only
        // the card it stands for changes.
        if (total != 20 && total != 21) return card;
        blackJackDealer->ReturnCardIndex();
        blackJackDealer->GetRandomCard(*card);
    }
}

void BlackJackMiniGame::OnStartClick() {
    // The state is tested first, so a click outside START leaves firstStart alone; the exchange
    // then drops a second click in the same round.
    if (miniGameState != MiniGameState::START || std::exchange(firstStart, true)) return;
    OfflineDataManager::Instance()->SaveAllData();
    blackJackDeal->Unset();
    claimReward = false;
    gameView->SetActive(true);
    StartRoutine(InitialAddCard());
}

Routine BlackJackMiniGame::InitialAddCard() {
    // Held through the whole deal; FirstCheckResult frees it, unless the player already has 21.
    onProcessClick = true;
    co_await Seconds(1);
    playerSlot->AddCard(AddCard(), true);
    co_await Seconds(0.5);
    playerSlot->AddCard(AddCard(), true);
    co_await Seconds(0.5);
    bankerSlot->AddCard(AddBankerCard(), true);
    co_await Seconds(0.5);
    bankerSlot->AddCard(AddBankerCard(), false);
    co_await Seconds(0.5);
    if (!FirstCheckResult()) buttonPanel->SetActive(true);
}

// --- the player's turn

void BlackJackMiniGame::ShowPlayerScore() {
    const int least = playerSlot->GetMinPoint(), best = playerSlot->GetPoint();
    // An ace and a 6 show both totals, 7/17. An ace and a king show only 21, as best is over 20;
    // an ace, a 6 and a king make 17 either way, so one number is enough.
    const bool isOpen = playerSlot->HasAceCard() && best <= 20 && best != least;
    blackJackScore->ShowPlayer(best, isOpen ? least : 0);
}

bool BlackJackMiniGame::FirstCheckResult() {
    ShowPlayerScore();
    if (playerSlot->GetPoint() == 21) {
        ResultProcess(Result::PLAYER_WIN);
        return true;
    }
    onProcessClick = false;
    return false;
}

void BlackJackMiniGame::Hit() {
    // The panel is tested before the exchange: a press while it is hidden must not set the flag,
    // as no routine would then run to clear it.
    if (!buttonPanel->IsActive() || std::exchange(onProcessClick, true)) return;
    StartRoutine(HitProcess());
}

void BlackJackMiniGame::Stand() {
    if (!buttonPanel->IsActive() || std::exchange(onProcessClick, true)) return;
    StartRoutine(StandProcess());
}

Routine BlackJackMiniGame::HitProcess() {
    playerSlot->AddCard(AddCard(), true);
    co_await Seconds(0.5);
    ShowPlayerScore();
    const bool isLast = playerSlot->GetPoint() > 20;
    if (isLast) co_await BankerProcess();
    CheckResult(isLast);
}

Routine BlackJackMiniGame::StandProcess() {
    co_await BankerProcess();
    CheckResult(true);
}

// --- the banker's

Routine BlackJackMiniGame::BankerProcess() {
    constexpr int kStands = 17;
    while (true) {
        bankerSlot->FlipAll();
        const int banker = bankerSlot->GetPoint(), player = playerSlot->GetPoint();
        blackJackScore->ShowBanker(banker);
        // The banker stops on reaching 17 or on leading: 16 against 15 stands, 16 against 18
        // draws. A player over 21 ends the turn before any draw, but only after the hand has been
        // turned up.
        if (player > 21 || banker > 20 || banker > player || banker >= kStands) co_return;
        bankerSlot->AddCard(AddBankerCard(), true);
        co_await Seconds(0.5);
    }
}

bool BlackJackMiniGame::CheckResult(bool final) {
    const int player = playerSlot->GetPoint(), banker = bankerSlot->GetPoint();
    std::optional<Result> result;
    // The order decides: a player's 21 wins before the banker's hand is looked at, and totals over
    // 21 must be dealt with before the plain comparison, in which 24 would beat 19.
    if (player == 21) {
        result = Result::PLAYER_WIN;
    } else if (banker == 21) {
        result = Result::BANKER_WIN;
    } else if (banker > 21) {
        result = Result::PLAYER_WIN;
    } else if (player > 21) {
        result = Result::BANKER_WIN;
    } else if (final) {
        result = player == banker ? Result::NONE : player > banker ? Result::PLAYER_WIN : Result::BANKER_WIN;
    }
    if (!result) {
        onProcessClick = false;
        return false;
    }
    ResultProcess(*result);
    return true;
}

// --- the outcome

void BlackJackMiniGame::ResultProcess(Result result) {
    // The hidden card must be up for every ending, including a 21 on the deal, where BankerProcess
    // hasn't run.
    bankerSlot->FlipAll();
    blackJackScore->ShowBanker(bankerSlot->GetPoint());
    blackJackScore->ShowPlayer(playerSlot->GetPoint());
    buttonPanel->SetActive(false);
    // What was won is paid even to a player who has left the table by then.
    Tween::Later(Ref<Object>(object()), 1, [this, result] {
        if (!std::exchange(claimReward, true)) PayOut(result);
    });
}

void BlackJackMiniGame::PayOut(Result result) {
    const bool isAtTable = object()->IsActive();
    AudioManager::Instance()->PlaySFX(result == Result::BANKER_WIN ? SFX_FAIL : SFX_WIN);
    if (result == Result::BANKER_WIN) {
        if (isAtTable) blackJackUIManager->ActiveLoseUI();
        return;
    }
    const int stake = blackJackDeal->valueInt();
    // A tie gives the stake back and a win multiplies it: with 100 and a multiplier of 2 that is
    // 100 or 200, cut to whole Lp.
    const int won = result == Result::NONE ? stake : int(settingSO->multiplierReward * float(stake));
    if (isAtTable) result == Result::NONE ? blackJackUIManager->ActiveTieUI() : blackJackUIManager->ActiveWinUI(won);
    GameManager::Instance()->AddCurrency(MoneyType::Lp, float(won), false);
    AddAchievementCasino();
}

void BlackJackMiniGame::OnOKClick() {
    if (miniGameState == MiniGameState::START && claimReward) EndGame();
}

void BlackJackMiniGame::EndGame() {
    miniGameState = MiniGameState::END;
    CheckScore();
}

void BlackJackMiniGame::Play() {
    // EndGame only marks the end; the exit is made here, on the next call.
    if (miniGameState == MiniGameState::END) return ExitMiniGame();
    if (blackJackDeal->isActive() && WantsToLeave()) OnExitClick();
}

void BlackJackMiniGame::ExitMiniGame() {
    isActive = false;
    BaseMiniGame::ExitMiniGame();
    OfferNextRound([this] {
        gameView->SetActive(false);
    });
}
