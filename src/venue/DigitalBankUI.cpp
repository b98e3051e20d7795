/*
 * Shows the venue's bank and passes its buttons on to it. Bank() looks the bank up anew each time,
 * so the window keeps no reference of its own. Money and charge are redrawn on each update, the
 * upgrade offer on opening and after a successful upgrade. The three drawing methods rely on a
 * bank being there, which OnUpdate and OpenMenu check beforehand.
 */
#include "venue/DigitalBankUI.h"

#include <cmath>

#include <fmt/core.h>

#include "core/GameManager.h"
#include "core/TextFormat.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/Ui.h"
#include "ui/PopupTextManager.h"
#include "venue/DigitalBankSystem.h"
#include "venue/LanoraManager.h"

DESCRIBE(DigitalBankUI) {
    FIELDS(_maxSlider, _batterySlider, _maxMoneyText, _batteryLevel, _batteryChargePrice, _batteryGreen, _batteryRed,
           _upgradablePanel, _maxPanel, _levelCurrent, _levelNext, _levelCurrentMaxMoneyCapacity,
           _levelNextMaxMoneyCapacity, _levelUpgradePrice, _levelMaxMoneyCapacity, _levelUpgradeIcon, _noMoneyPanel);
    OPERATIONS(TakeMoney, PayMoney, UpgradeTier);
}

static Ref<DigitalBankSystem> Bank() {
    return LanoraManager::HasInstance() ? LanoraManager::Instance()->bankSystem : nullptr;
}

void DigitalBankUI::OpenMenu() {
    if (PopupTextManager::RefusesInTutorial()) return;
    if (!Bank()) return PopupTextManager::Instance()->Refuse("cant-interact-here");
    OpenClosePopUp::OpenMenu();
    UpdateUpgradeUI();
}

/// The screen outlives the venue and its bank, so it looks instead of listening.
void DigitalBankUI::OnUpdate() {
    if (!Bank()) return;
    UpdateMoney(Bank()->currStoredMoney);
    UpdateBattery();
}

void DigitalBankUI::UpdateMoney(float val) {
    float capacity = Bank()->maxStoredMoney;
    _maxMoneyText->text = TextFormat::CurrencyDigit(val) + " / " + TextFormat::CurrencyDigit(capacity);
    // The last payment can exceed the capacity: 10200 of 10000 would be 1.02 and is cut to a full
    // bar. The lower limit of 1 avoids a division by zero.
    _maxSlider->SetFillAmount(std::min(1.f, val / std::max(1.f, capacity)));
}

void DigitalBankUI::UpdateBattery() {
    constexpr float kNearlyEmpty = 0.2f;
    float charge = Bank()->timer / std::max(1.f, Bank()->maxDur);
    _batteryLevel->text = fmt::format("{:.0f}%", std::nearbyint(charge * 100));
    _batterySlider->SetFillAmount(charge);
    // With a maxDur of 1800, 450 seconds show 25% in green and 180 show 10% in red.
    _batterySlider->color = charge < kNearlyEmpty ? _batteryRed : _batteryGreen;
}

void DigitalBankUI::UpdateUpgradeUI() {
    Ref<DigitalBankSystem> bank = Bank();
    _batteryChargePrice->text = TextFormat::CurrencyDigit(bank->payPrice.BuyPrice());
    size_t next = size_t(bank->currTier + 1);
    bool isLast = next >= bank->upgradeTiers.size();
    _maxPanel->SetActive(isLast);
    _upgradablePanel->SetActive(!isLast);
    std::string capacity = TextFormat::CurrencyDigit(bank->maxStoredMoney);
    _levelMaxMoneyCapacity->text = capacity;
    // Past this point next is a valid index into upgradeTiers.
    if (isLast) return;
    const DigitalBankUpgradeTier& tier = bank->upgradeTiers[next];
    // Tiers count from 0 and levels from 1, so tier 0 shows 1 beside 2.
    TextFormat::ShowLevel(_levelCurrent, int(next));
    TextFormat::ShowLevel(_levelNext, int(next + 1));
    _levelCurrentMaxMoneyCapacity->text = capacity;
    _levelNextMaxMoneyCapacity->text = TextFormat::CurrencyDigit(tier.storeCapacity);
    _levelUpgradePrice->text = TextFormat::CurrencyDigit(tier.unlockPrice.BuyPrice());
    _levelUpgradeIcon->sprite = GameManager::Instance()->GetSpriteCurrency(tier.unlockPrice.moneyType);
}

void DigitalBankUI::TakeMoney() { Bank()->TakeMoney(); }
void DigitalBankUI::PayMoney() { Bank()->PayAddDur(); }

void DigitalBankUI::UpgradeTier() {
    // A missing tier and a failed payment open the same panel, and the offer stays as it was.
    if (!Bank()->Upgrade()) return _noMoneyPanel->OpenMenu();
    UpdateUpgradeUI();
    Ui::LetSettle(_upgradablePanel, 0.5f);  // a double tap enlarges it once: the next offer has another price
}
