/*
 * Charges the player a fixed price, a share of the balance, or both, and reports the outcome
 * through one of two events.
 */
#include "interaction/generic/OnTriggerPayMoney.h"

#include "core/GameManager.h"
#include "core/sound/AudioManager.h"
#include "ui/PopupTextManager.h"

DESCRIBE(OnTriggerPayMoney) {
    FIELDS(type, isPercentage, payNeeded, payPercentage, OnNotEnoughMoney, notEnoughMoneyStringID, OnMoneyGiven);
    OPERATIONS(CheckAndPayMoney);
}

void OnTriggerPayMoney::Execute() {
    TriggerEventBaseClass::Execute();
    CheckAndPayMoney();
}

void OnTriggerPayMoney::CheckAndPayMoney() {
    Ref<GameManager> game = GameManager::Instance();
    float money = game->GetCurrency(type);
    // With 200 in hand, payNeeded 10 and a share of 0.25, the price is 10 + 50 = 60. A price equal
    // to the balance is still accepted.
    float amount = payNeeded + (isPercentage ? money * payPercentage : 0);
    if (amount > money) {
        if (!notEnoughMoneyStringID.empty()) PopupTextManager::Instance()->topPopup->AddNotify(notEnoughMoneyStringID);
        OnNotEnoughMoney();
        return;
    }
    game->ReduceCurrency(type, amount, false);
    OnMoneyGiven();
    AudioManager::Instance()->PlaySFX("Buy");
}
