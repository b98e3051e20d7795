/*
 * Holds customers' payments until the player collects them, and counts as available while it is
 * active, charged and below capacity. StoreMoney fills it, OnUpdate drains the charge, PayAddDur
 * buys more of it, and Upgrade moves to the next tier's capacity. Emptying a full bank makes the
 * venue look at its paying queue again.
 */
#include "venue/DigitalBankSystem.h"

#include "core/GameManager.h"
#include "core/sound/AudioManager.h"
#include "persistence/OfflineDataManager.h"
#include "ui/PopupTextManager.h"
#include "venue/LanoraManager.h"

DESCRIBE(DigitalBankUpgradeTier) { FIELDS(storeCapacity, unlockPrice); }
DESCRIBE(DigitalBankSystem) {
    FIELDS(maxDur, payPrice, payAddDur, upgradeTiers, OnStoredMoneyChanges, maxStoredMoney);
    OPERATIONS(TakeMoney, PayAddDur, ActivateBankFirstTime, SetActive);
}

void DigitalBankSystem::OnUpdate() {
    if (timer > 0 && LanoraManager::Instance()->IsLanoraOpen()) timer = std::max(0.f, timer - Time::Delta());
    if (!std::exchange(wasAvailable, IsAvailable()))
        LanoraManager::Instance()->CustomerPayingQueueCheckPayBank();  // charged or enlarged, say
    LanoraManager::Instance()->TellWhoWaitsForPaying();
}

void DigitalBankSystem::StoreMoney(float moneyToStore) {
    currStoredMoney += moneyToStore;
    OnStoredMoneyChanges(currStoredMoney);
}

void DigitalBankSystem::TakeMoney() {
    if (currStoredMoney <= 0) {
        currStoredMoney = 0;
        return PopupTextManager::Instance()->Refuse("popup-bank-duit-habis");
    }
    // Read before the money leaves, since the exchange below empties the store.
    bool wasFull = IsFull();
    GameManager::Instance()->AddCurrency(MoneyType::Lp, std::exchange(currStoredMoney, 0.f), false);
    OnStoredMoneyChanges(0);
    if (wasFull) LanoraManager::Instance()->CustomerPayingQueueCheckPayBank();
    OfflineDataManager::Instance()->SaveAllData();
    AudioManager::Instance()->PlaySFX("Receive Money");
}

void DigitalBankSystem::PayAddDur() {
    constexpr float kCountsAsFull = 10;  // seconds
    if (timer >= maxDur - kCountsAsFull) return PopupTextManager::Instance()->Refuse("popup-bank-duration-maxed");
    if (!GameManager::Instance()->ReduceCurrency(payPrice, false, false)) return;
    // A charge is cut off at maxDur: with the defaults, 1300 plus 600 gives 1800.
    timer = std::min(timer + payAddDur, maxDur);
    AudioManager::Instance()->PlaySFX("Buy");
}

bool DigitalBankSystem::Upgrade() {
    if (currTier + 1 >= int(upgradeTiers.size())) return false;
    const DigitalBankUpgradeTier& next = upgradeTiers[size_t(currTier + 1)];
    // False stands both for no further tier and for a payment that failed; the tier changes only
    // after payment.
    if (!GameManager::Instance()->ReduceCurrency(next.unlockPrice, true, true)) return false;
    LoadTier(currTier + 1);
    AudioManager::Instance()->PlaySFX("Buy");
    OfflineDataManager::Instance()->SaveAllData();
    return true;
}

void DigitalBankSystem::ActivateBankFirstTime() {
    isActive = true;
    timer = maxDur;
}

void DigitalBankSystem::LoadTier(int tier) {
    // A tier out of range leaves the present tier and capacity as they were.
    if (tier < 0 || tier >= int(upgradeTiers.size())) return;
    currTier = tier;
    maxStoredMoney = upgradeTiers[size_t(tier)].storeCapacity;
}
