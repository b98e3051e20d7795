/*
 * Runs the panel that stands before a round of blackjack: Set opens it with the ad button, a
 * rewarded video swaps that for the start panel, and the start and exit buttons hand over to the
 * game. The stake comes from the settings, and the game reads it at the payout, when this panel
 * has already closed.
 */
#include "minigames/casino/blackjack/BlackJackDeal.h"

#include <fmt/core.h>

#include <cmath>

#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "minigames/casino/CasinoManager.h"
#include "minigames/casino/blackjack/BlackJackMiniGame.h"
#include "ui/ads/SorvendaAdsManager.h"

DESCRIBE(BlackJackDeal) {
    FIELDS(StepSize, minMoneyText, maxMoneyText, amountText, amountSlider, mobileObjects, pcObjects, startPanel, adsButton,
           adsPanel, titleText, adsText);
    OPERATIONS(OnAdsButtonClick, OnStartButtonClick, OnExitButtonClick, ClampSliderValue);
}

static void Show(const Ref<Object>& part, bool shows) {
    if (part) part->SetActive(shows);
}

const BlackJackSetting& BlackJackDeal::Settings() const { return *gameManager->settingSO; }

void BlackJackDeal::Set(const Ref<BlackJackMiniGame>& game) {
    gameManager = game;
    object()->SetActive(true);
    for (const Ref<Object>& part : pcObjects) Show(part, false);
    for (const Ref<Object>& part : mobileObjects) Show(part, true);
    Show(adsButton, true);
    Show(startPanel, false);
    Show(adsPanel, false);
    Show(titleText, true);
    valueAds = Settings().valueAds;
}

void BlackJackDeal::OnAdsButtonClick() {
    CasinoManager::Instance()->AddCounter(3);
    SorvendaAdsManager::Instance()->ShowRewarded([self = Ref<BlackJackDeal>(this)] {
        // The reward may arrive after the panel has gone or closed; then nothing changes.
        if (!self || !self->object()->IsActive()) return;
        self->valueAds = self->Settings().valueAds;
        Show(self->adsButton, false);
        Show(self->startPanel, true);
        Show(self->adsPanel, true);
        self->adsText->text = fmt::format("{:g}", self->Settings().multiplierReward * float(self->valueAds));
    });
}

void BlackJackDeal::OnStartButtonClick() { gameManager->OnStartClick(); }

void BlackJackDeal::OnExitButtonClick() { gameManager->OnExitClick(); }

void BlackJackDeal::ClampSliderValue(float value) {
    if (!amountSlider || StepSize <= 0) return;
    // Snaps to the nearest step: with a step of 100, 249 becomes 200 and 260 becomes 300. SetValue
    // is called only if that moved the value, so one already on a step isn't set again.
    const float stepped = std::nearbyint(value / StepSize) * StepSize;
    if (stepped != value) amountSlider->SetValue(stepped);
    if (amountText) amountText->text = fmt::format("{:.0f}", std::floor(amountSlider->value));
}
