/*
 * Shows what the kinds of card pay and how much Lp the player has, and starts a round when a
 * rewarded video has brought its reward. Set and Unset belong together: between them the menu
 * listens for changes of the Lp, and the game calls Set again for a new round.
 */
#include "minigames/casino/casiyes/CasiyesMainMenu.h"

#include <fmt/core.h>

#include "core/GameManager.h"
#include "engine/ui/Text.h"
#include "minigames/casino/CasinoManager.h"
#include "minigames/casino/casiyes/CasiyesMiniGame.h"
#include "ui/ads/SorvendaAdsManager.h"

DESCRIBE(CasiyesMainMenu) {
    FIELDS(mainMenuPanel, startButton, moneyPlayer, mobileObjects, pcObjects, numberTextInfo, jTextInfo, qTextInfo, k_TextInfo,
           asTextInfo);
    OPERATIONS(OnClickStart);
}

void CasiyesMainMenu::Set(const Ref<CasiyesMiniGame>& newGame) {
    game = newGame;
    Ref<GameManager> money = GameManager::Instance();
    // Taken off first, so that two calls of Set without an Unset leave one listener, not two.
    money->OnLpChange.Remove(this, &CasiyesMainMenu::OnLPChange);
    money->OnLpChange.Add(this, &CasiyesMainMenu::OnLPChange);
    // The argument is ignored; the call fills the label at once.
    OnLPChange(0);
    mainMenuPanel->SetActive(true);
    for (const Ref<Object>& part : pcObjects) part->SetActive(false);
    for (const Ref<Object>& part : mobileObjects) part->SetActive(true);
    SetMoneyInfo();
}

void CasiyesMainMenu::Unset() {
    if (GameManager::HasInstance()) GameManager::Instance()->OnLpChange.Remove(this, &CasiyesMainMenu::OnLPChange);
    mainMenuPanel->SetActive(false);
}

void CasiyesMainMenu::OnLPChange(float) {
    moneyPlayer->text = GameManager::Instance()->GetFormattedCurrency(MoneyType::Lp, -1, false);
}

void CasiyesMainMenu::SetMoneyInfo() {
    const CasiyesSettings& settings = *game->collectionSO;
    for (const Asset<CasiyesCardSO>& kind : settings.cards) {
        const Ref<Text>& label = kind->id == 1    ? asTextInfo
                                 : kind->id == 11 ? jTextInfo
                                 : kind->id == 12 ? qTextInfo
                                 : kind->id == 13 ? k_TextInfo
                                                  : numberTextInfo;
        const bool hasLabel = kind->id >= 1 && kind->id <= 13;
        // Id 13 with a percentage of 2 and 50 to pay reads Lp 100. Ids 2 to 10 share one label, so
        // the last of them in the list sets it.
        if (hasLabel && label) label->text = fmt::format("Lp {:g}", kind->percentage * float(settings.amountToPay));
    }
}

void CasiyesMainMenu::OnClickStart() {
    CasinoManager::Instance()->AddCounter(5);
    SorvendaAdsManager::Instance()->ShowRewarded([self = Ref<CasiyesMainMenu>(this)] {
        // The menu may have closed during the video; no round starts then.
        if (self && self->IsActive()) self->game->OnStartClick();
    });
}
