/*
 * Runs a menu that trades a rewarded video for currency. GetTerms supplies the currency, the pay
 * formula and pointers to the saved counters, so a subclass changes the deal by overriding it
 * alone. A completed video leads to Pay, which credits the reward, opens the reward screen,
 * advances the counters and saves. VisualSlider then redraws bar, level and pay from the saved
 * data.
 */
#include "ui/ads/AdsUIScreen.h"

#include <algorithm>

#include "core/GameManager.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "items/RewardData.h"
#include "persistence/OfflineDataManager.h"
#include "ui/GameUIScreensManager.h"
#include "ui/PopupTextManager.h"
#include "ui/ads/SorvendaAdsManager.h"

DESCRIBE(AdsUIScreen) {
    FIELDS(_textMoneyRewardAds, _sliderAd, _textSlider);
    OPERATIONS(ShowRewardedMoney);
}

AdsUIScreen::Terms AdsUIScreen::GetTerms() const {
    return {MoneyType::Lp, 156, 4, 100, &OfflineDataManager::adLevel, &OfflineDataManager::adProgress};
}

void AdsUIScreen::OnStarted() {
    // VisualSlider asks GameManager to format the pay, so the first drawing waits until that is
    // ready.
    GameManager::WaitUntilInitialize(this, [this] { VisualSlider(); });
}

void AdsUIScreen::OpenMenu() {
    if (PopupTextManager::RefusesInTutorial()) return;
    OpenClosePopUp::OpenMenu();
    VisualSlider();
}

float AdsUIScreen::GetRewardedMoney() const {
    constexpr float kMost = 1000;
    Terms terms = GetTerms();
    // With the terms above, level 10 pays 156 + 4 * 10 = 196 and level 100 pays 556. The cap takes
    // effect only for terms that exceed 1000.
    return std::min(kMost, terms.BASE_REWARD + terms.INCREASE_REWARD * float((*OfflineDataManager::Instance()).*terms.level));
}

void AdsUIScreen::ShowRewardedMoney() {
    SorvendaAdsManager::Instance()->ShowRewarded([self = Ref<AdsUIScreen>(this)] {
        // The screen may be gone when the video ends; then nothing is paid.
        if (self) self->Pay();
    });
}

void AdsUIScreen::Pay() {
    MoneyType money = GetTerms().money;
    // Read before CalculateAdLevel, so the video that completes level 0 still pays 156 and the
    // next one 160.
    float reward = GetRewardedMoney();
    GameManager::Instance()->AddCurrency(money, reward, false);
    RewardTypeEnum kind = money == MoneyType::Coin ? RewardTypeEnum::Coin : RewardTypeEnum::Lp;
    GameUIScreensManager::Instance()->OpenRewardScreen({RewardData({0, 0}, kind, reward)});
    CalculateAdLevel();
    OfflineDataManager::Instance()->SaveAllData();
}

void AdsUIScreen::CalculateAdLevel() {
    Terms terms = GetTerms();
    OfflineDataManager& hub = *OfflineDataManager::Instance();
    // At the top level progress no longer counts, and the display stays as it is.
    if (hub.*terms.level >= terms.MAX_LEVEL) return;
    if (++(hub.*terms.progress) >= MAX_PROGRESS) {
        ++(hub.*terms.level);
        hub.*terms.progress = 0;
    }
    VisualSlider();
}

void AdsUIScreen::VisualSlider() {
    Terms terms = GetTerms();
    OfflineDataManager& hub = *OfflineDataManager::Instance();
    int& level = hub.*terms.level;
    // Level is a reference into the saved data, so a negative value is corrected there too, before
    // the pay is worked out from it.
    level = std::max(level, 0);
    bool isHighest = level >= terms.MAX_LEVEL;
    // The cast keeps the fraction: 3 videos of 5 fill 0.6 of the bar.
    _sliderAd->SetFillAmount(isHighest ? 1 : float(hub.*terms.progress) / MAX_PROGRESS);
    _textSlider->text = isHighest ? "MAX" : std::to_string(level);
    _textMoneyRewardAds->text = GameManager::Instance()->GetFormattedCurrency(terms.money, GetRewardedMoney(), false);
}
