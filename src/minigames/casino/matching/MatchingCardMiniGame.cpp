/*
 * Runs the memory game from its start menu through dealing and play to the reward. OnStartClick
 * takes the price and deals; after that the cards report through OnClickCard when a front shows,
 * and Compare settles each pair. Play drives the round by miniGameState: it counts the time, looks
 * for a finished table and frees stuck turns, then leaves through ExitMiniGame once EndGame has
 * set END. canClick is the lock shared with the cards: Watch closes it when a turn begins, and
 * delayed callbacks open it again.
 */
#include "minigames/casino/matching/MatchingCardMiniGame.h"

#include <fmt/core.h>

#include "core/CoreExtension.h"
#include "core/GameManager.h"
#include "core/sound/AudioManager.h"
#include "engine/Log.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "engine/ui/Text.h"
#include "minigames/ScoreCounterMiniGame.h"
#include "minigames/casino/CardGridLayout.h"
#include "minigames/casino/CasinoManager.h"
#include "minigames/casino/matching/MatchCardObject.h"
#include "minigames/casino/matching/MatchingCardMainMenu.h"
#include "persistence/OfflineDataManager.h"
#include "ui/OpenClosePopUp.h"

DESCRIBE(MatchCardSO) {
    FIELDS(cardName, index, cardImage);
}
DESCRIBE(MatchCardCollectionSO) {
    FIELDS(cards);
}
DESCRIBE(MatchCardSettingSO) {
    FIELDS(difficulty, totalCard, rows, columns, timer, preferredPaddingTopBottom, spacing, amountToPay, reward);
}
DESCRIBE(MatchingCardMiniGame) {
    FIELDS(SFX_MATCHED, SFX_FAILED_MATCHED, objTemplate, cardGridLayout, collectionSO, easySetting, menu, startPanel, displayText,
           background, winPanel, winTextMoney, delayCanClick, delayToBackFlip, timerFallErrorTime);
    OPERATIONS(OnStartClick, OnExitClick, OnOKClick);
}

// The columns follow from the other two values, whatever was entered: 12 cards in 3 rows give 4
// columns. Zero rows give zero columns instead of a division by zero.
void MatchCardSettingSO::ImposeLimits() {
    rows = std::min(rows, totalCard);
    columns = rows > 0 ? totalCard / rows : 0;
}

// --- in and out

void MatchingCardMiniGame::Init() {
    BaseMiniGame::Init();
    menu->Unset();
    winPanel->object()->SetActive(false);
    for (const Ref<Object>& part : {startPanel, background, displayText}) part->SetActive(false);
    // The card objects are made once and dealt anew each round, so their number is fixed by
    // totalCard at this moment.
    for (int i = 0; i < easySetting->totalCard; ++i) {
        Ref<Object> card = TheWorld().Copy(Ref<Object>(objTemplate->object()), cardGridLayout->object());
        card->name = fmt::format("Card ({})", i);
        card->SetActive(false);
        cardObjects.push_back(card->Get<MatchCardObject>());
    }
}

bool MatchingCardMiniGame::IsSound() const {
    const int total = easySetting->totalCard;
    // GenerateCards takes one picture for each pair by position, so 12 cards need at least 6
    // pictures. An odd total would leave a card without a partner.
    if (total % 2 == 0 && int(collectionSO->cards.size()) >= total / 2) return true;
    log::Error("{}: {} cards can't be dealt from {} pictures", object()->PathName(), total, collectionSO->cards.size());
    return false;
}

bool MatchingCardMiniGame::Call() {
    return IsSound() && OpenTable([this] { MainMenu(); });
}

void MatchingCardMiniGame::MainMenu() {
    // Arms the start button again; OnStartClick accepts one click until this is cleared.
    firstStart = false;
    startPanel->SetActive(true);
    menu->Set(*easySetting);
    background->SetActive(true);
    InitTime(easySetting->timer);
    displayText->SetActive(true);
}

void MatchingCardMiniGame::OnExitClick() {
    startPanel->SetActive(false);
    BackToGame();
}

void MatchingCardMiniGame::BackToGame() {
    isActive = false;
    Close();
    ResetState(false);
    menu->Unset();
    winPanel->object()->SetActive(false);
    for (const Ref<Object>& part : {startPanel, background, displayText}) part->SetActive(false);
    HideCards();
}

void MatchingCardMiniGame::HideCards() {
    canClick = false;
    for (const Ref<MatchCardObject>& card : cardObjects) {
        card->SetActive(false);
        // Dealing subscribes again, so the old subscription has to go with every clearing of the
        // table.
        card->OnClick.Remove(this, &MatchingCardMiniGame::OnClickCard);
    }
}

// --- the start of a round

void MatchingCardMiniGame::OnStartClick() {
    Ref<GameManager> money = GameManager::Instance();
    const float price = float(easySetting->amountToPay);
    // The money is compared first, so a click without enough Lp doesn't use up firstStart. The
    // exchange then stops a second click from paying twice.
    if (money->moneyLp() < price || std::exchange(firstStart, true)) return;
    Ref<CasinoManager> casino = CasinoManager::Instance();
    casino->AddCounter(2);
    // Asked before the price is taken, so a closed casino costs nothing.
    if (casino->IsClosed()) return;
    startPanel->SetActive(false);
    money->ReduceCurrency(MoneyType::Lp, price, false);
    // Saved right after paying, before the cards are dealt.
    OfflineDataManager::Instance()->SaveAllData();
    ResetMatchingMiniGame();
    StartGame();
}

void MatchingCardMiniGame::ResetMatchingMiniGame() {
    if (scoreCounter) scoreCounter->Set(0);
    miniGameState = MiniGameState::START;
    isActive = true;
    firstCard = secondCard = handleFirstCard = handleSecondCard = nullptr;
    InitTime(easySetting->timer);
    displayText->SetActive(true);
    // Has to come before GenerateCards, which shows the cards and subscribes to them again.
    HideCards();
    cardGridLayout->rows = easySetting->rows;
    cardGridLayout->columns = easySetting->columns;
    cardGridLayout->spacing = easySetting->spacing;
    cardGridLayout->preferredPadding = easySetting->preferredPaddingTopBottom;
    GenerateCards();
}

// Shuffles copies, so the collection and cardObjects keep their order. With 12 cards the first 6
// shuffled pictures are used, and each takes two places from the end of the shuffled list.
void MatchingCardMiniGame::GenerateCards() {
    std::vector<Asset<MatchCardSO>> pictures = collectionSO->cards;
    std::vector<Ref<MatchCardObject>> places = cardObjects;
    CoreExtension::Shuffle(pictures);
    CoreExtension::Shuffle(places);
    auto put = [&](const MatchCardSO& picture) {
        Ref<MatchCardObject> card = places.back();
        places.pop_back();
        card->OnClick.Add(this, &MatchingCardMiniGame::OnClickCard);
        card->SetCardDatas(this, picture);
        card->SetActive(true);
    };
    for (int pair = 0; pair < easySetting->totalCard / 2; ++pair) {
        const MatchCardSO& picture = *pictures[size_t(pair)];
        put(picture);
        const auto& all = collectionSO->cards;
        // The partner is the first picture in the collection with the same index, which may be
        // another image if several share it. The search can't fail, because the picture itself
        // comes from that collection.
        put(**std::find_if(all.begin(), all.end(), [&](const auto& one) { return one->index == picture.index; }));
    }
}

void MatchingCardMiniGame::StartGame() {
    timerFallError = 0;
    handleFallError = false;
    // HideCards closed the lock while the table was being set up.
    canClick = true;
    claimReward = false;
    StartState();
}

// --- play

void MatchingCardMiniGame::Play() {
    if (startPanel->IsActive() && WantsToLeave()) return OnExitClick();
    // EndGame only marks the end; the exit follows on a later pass through here.
    if (miniGameState == MiniGameState::END) return ExitMiniGame();
    if (miniGameState != MiniGameState::GAME) return;
    TimeDeplete();
    // The state is read anew before each step, because an earlier one may have ended the round.
    if (miniGameState == MiniGameState::GAME) CheckAllCard();
    if (miniGameState == MiniGameState::GAME) HandleFallError();
}

void MatchingCardMiniGame::OnClickCard(Ref<MatchCardObject> card) {
    if (scoreCounter) scoreCounter->AddMove(1);
    canClick = false;
    if (!firstCard) {
        firstCard = card;
        // After a first card the lock opens again shortly. After a second it stays closed until
        // Compare has dealt with both.
        return Later(delayCanClick, [this] { canClick = true; });
    }
    secondCard = card;
    Compare();
}

void MatchingCardMiniGame::Compare() {
    // Emptying both members lets the next click start a new attempt, while the local references
    // keep the pair for the delayed turn back.
    Ref<MatchCardObject> first = std::exchange(firstCard, nullptr), second = std::exchange(secondCard, nullptr);
    if (first->Index() == second->Index()) {
        if (scoreCounter) IncreaseScore(100);
        for (const Ref<MatchCardObject>& card : {first, second}) {
            card->matched = true;
            card->TransparentCard();
        }
        AudioManager::Instance()->PlaySFX(SFX_MATCHED);
        return LetClick();
    }
    // With the default delays a wrong pair stays visible for 0.25 seconds, and clicks are accepted
    // 0.05 seconds after it starts turning back.
    Later(delayToBackFlip, [this, first, second] {
        first->OnBackFlip();
        second->OnBackFlip();
        AudioManager::Instance()->PlaySFX(SFX_FAILED_MATCHED);
        LetClick();
    });
}

void MatchingCardMiniGame::LetClick() {
    Later(delayCanClick, [this] {
        canClick = true;
        handleFirstCard = handleSecondCard = nullptr;
        handleFallError = false;
    });
}

void MatchingCardMiniGame::CheckAllCard() {
    for (const Ref<MatchCardObject>& card : cardObjects) {
        if (!card->matched) return;
    }
    EndGame();
}

// --- turns that get stuck

void MatchingCardMiniGame::Watch() {
    canClick = false;
    handleFallError = true;
}

// Fills the first slot if it is free, otherwise the second, replacing what was there.
void MatchingCardMiniGame::AssignHandleCardFallError(const Ref<MatchCardObject>& card) {
    (handleFirstCard ? handleSecondCard : handleFirstCard) = card;
}

void MatchingCardMiniGame::UnAssignHandleCardFallError(const Ref<MatchCardObject>& card) {
    for (Ref<MatchCardObject>* watched : {&handleFirstCard, &handleSecondCard}) {
        if (*watched != card) continue;
        *watched = nullptr;
        card->handleFallError = false;
        handleFallError = false;
    }
}

void MatchingCardMiniGame::HandleFallError() {
    if (!handleFallError) {
        timerFallError = 0;
        return;
    }
    // Counts up to the limit and no further; with the default, a turn still being watched after 3
    // seconds is finished by CheckState.
    timerFallError = std::min(timerFallError + Time::Delta(), timerFallErrorTime);
    if (timerFallError < timerFallErrorTime) return;
    // The list holds copies, so the loop still works when CheckState leads to
    // UnAssignHandleCardFallError and empties the slots.
    for (const Ref<MatchCardObject>& card : {handleFirstCard, handleSecondCard}) {
        if (card) card->CheckState();
    }
}

// --- the end

void MatchingCardMiniGame::EndGame() {
    miniGameState = MiniGameState::END;
    CheckScore();
}

void MatchingCardMiniGame::CheckScore() {
    // Judged by the cards and not by the clock, so finding the last pair wins however the round
    // came to its end.
    const bool allFound = std::all_of(cardObjects.begin(), cardObjects.end(), [](const auto& card) { return card->matched; });
    miniGameResult = allFound ? MiniGameResult::SUCCESS : MiniGameResult::FAILED;
    if (!allFound) TellLost();
}

void MatchingCardMiniGame::ExitMiniGame() {
    isActive = false;
    BaseMiniGame::ExitMiniGame();
    if (miniGameResult != MiniGameResult::SUCCESS) return PlayAgain();
    winTextMoney->text = fmt::format("{}", easySetting->reward);
    winPanel->OpenMenu();
    // Only the first pass pays, even if the exit runs again while the panel is open. The flag also
    // tells OnOKClick that there is a win to confirm.
    if (std::exchange(claimReward, true)) return;
    GameManager::Instance()->AddCurrency(MoneyType::Lp, float(easySetting->reward), false);
    AudioManager::Instance()->PlaySFX("Cheering 1");
    AddAchievementCasino();
}

void MatchingCardMiniGame::OnOKClick() {
    // Clearing the flag makes a second click on OK do nothing.
    if (std::exchange(claimReward, false)) PlayAgain();
}

void MatchingCardMiniGame::PlayAgain() {
    OfferNextRound([this] {
        displayText->SetActive(false);
        winPanel->object()->SetActive(false);
        menu->Unset();
        HideCards();
    });
}
