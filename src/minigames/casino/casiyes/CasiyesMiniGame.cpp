/*
 * Runs a round in which one card is picked and pays. Init makes a card object per kind, and
 * ResetCasiyesMiniGame opens the menu; OnStartClick then lays the cards out, and StartGame allows
 * the single pick. The chosen card turns itself and reports to OnClickCard, which pays half a
 * second later, and OnOKClick ends the round. canClick guards the pick, claimReward the payment.
 */
#include "minigames/casino/casiyes/CasiyesMiniGame.h"

#include <fmt/core.h>

#include <cmath>

#include "core/CoreExtension.h"
#include "core/GameManager.h"
#include "core/sound/AudioManager.h"
#include "engine/Tween.h"
#include "minigames/casino/CardGridLayout.h"
#include "minigames/casino/casiyes/CasiyesCardObject.h"
#include "minigames/casino/casiyes/CasiyesMainMenu.h"
#include "minigames/casino/casiyes/CasiyesScore.h"
#include "persistence/OfflineDataManager.h"

DESCRIBE(CasiyesCardSO) {
    FIELDS(id, percentage, percentageChance, cardImage, audioName);
}
DESCRIBE(CasiyesSettings) {
    FIELDS(cards, amountToPay);
}
DESCRIBE(CasiyesMiniGame) {
    FIELDS(objTemplate, casiyesGridLayout, collectionSO, background, moneyPlayer, infoText, casiyesScore, casiyesMainMenu);
    OPERATIONS(OnStartClick, OnOKClick, OnExitClick);
}

// --- in and out

void CasiyesMiniGame::Init() {
    BaseMiniGame::Init();
    for (const Ref<Object>& part : {background, infoText, moneyPlayer}) part->SetActive(false);
    casiyesMainMenu->Unset();
    // GenerateCards indexes this pool by kind, so it needs at least as many cards as there are
    // kinds.
    for (size_t i = 0; i < collectionSO->cards.size(); ++i) {
        Ref<Object> card = TheWorld().Copy(Ref<Object>(objTemplate->object()), casiyesGridLayout->object());
        card->name = fmt::format("Card ({})", i);
        card->SetActive(false);
        objPoolList.push_back(card->Get<CasiyesCardObject>());
    }
    casiyesScore->Init(this);
}

bool CasiyesMiniGame::Call() {
    return OpenTable([this] { ResetCasiyesMiniGame(); });
}

void CasiyesMiniGame::ResetCasiyesMiniGame() {
    miniGameState = MiniGameState::START;
    isActive = true;
    background->SetActive(true);
    moneyPlayer->SetActive(true);
    infoText->SetActive(false);
    firstStart = false;
    HideCards();
    casiyesScore->HidePanel();
    casiyesMainMenu->Set(this);
}

void CasiyesMiniGame::HideCards() {
    canClick = false;
    for (const Ref<CasiyesCardObject>& card : objPoolList) {
        card->SetActive(false);
        // GenerateCards adds the listener again for each round; left on, it would pile up from one
        // to the next.
        card->OnClick.Remove(this, &CasiyesMiniGame::OnClickCard);
    }
}

void CasiyesMiniGame::BackToGame() {
    isActive = false;
    Close();
    HideCards();
    ResetState(false);
    for (const Ref<Object>& part : {background, infoText, moneyPlayer}) part->SetActive(false);
    casiyesMainMenu->Unset();
}

// --- a round

void CasiyesMiniGame::OnStartClick() {
    // A second click in the same round stops here; ResetCasiyesMiniGame clears the flag.
    if (miniGameState != MiniGameState::START || std::exchange(firstStart, true)) return;
    OfflineDataManager::Instance()->SaveAllData();
    casiyesMainMenu->Unset();
    GenerateCards();
    StartGame();
}

void CasiyesMiniGame::GenerateCards() {
    // A copy, so that laying out the cards leaves the order in the settings alone.
    std::vector<Asset<CasiyesCardSO>> kinds = collectionSO->cards;
    CoreExtension::Shuffle(kinds);
    for (size_t i = 0; i < kinds.size(); ++i) {
        objPoolList[i]->OnClick.Add(this, &CasiyesMiniGame::OnClickCard);
        objPoolList[i]->SetCardDatas(this, *kinds[i]);
        objPoolList[i]->SetActive(true);
    }
}

void CasiyesMiniGame::StartGame() {
    canClick = true;
    claimReward = false;
    infoText->SetActive(true);
    moneyPlayer->SetActive(false);
}

void CasiyesMiniGame::OnClickCard(Ref<CasiyesCardObject> card) {
    if (std::exchange(claimReward, true)) return;
    // A multiplier of 1.5 with 50 to pay gives 75.
    const float amount = card->Multiplier() * float(collectionSO->amountToPay);
    AudioManager::Instance()->PlaySFX("Flip Card");
    // What was won is paid even to a player who has left the table by then.
    Tween::Later(Ref<Object>(object()), 0.5f, [this, amount, sound = card->AudioName()] {
        // The panel shows whole Lp, 12 for 12.5, while AddCurrency is given the amount as it is.
        if (object()->IsActive()) casiyesScore->ShowPanel(int(std::floor(amount)));
        GameManager::Instance()->AddCurrency(MoneyType::Lp, amount, false);
        AddAchievementCasino();
        if (!sound.empty()) AudioManager::Instance()->PlaySFX(sound);
    });
}

void CasiyesMiniGame::OnOKClick() {
    if (miniGameState == MiniGameState::START && claimReward) EndGame();
}

void CasiyesMiniGame::EndGame() {
    // The state leaves START first, so another click on OK is ignored; the result is set before
    // the exit.
    miniGameState = MiniGameState::END;
    casiyesScore->HidePanel();
    CheckScore();
    ExitMiniGame();
}

void CasiyesMiniGame::Play() {
    // This way out is open only while the menu is up.
    if (casiyesMainMenu->IsActive() && WantsToLeave()) OnExitClick();
}

void CasiyesMiniGame::ExitMiniGame() {
    isActive = false;
    BaseMiniGame::ExitMiniGame();
    OfferNextRound([this] {
        infoText->SetActive(false);
        HideCards();
    });
}
