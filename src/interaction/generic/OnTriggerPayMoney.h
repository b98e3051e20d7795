#pragma once

#include "core/MoneyType.h"
#include "interaction/TriggerEventBaseClass.h"

/// Takes money.
class OnTriggerPayMoney : public TriggerEventBaseClass {
    COMPONENT(OnTriggerPayMoney, TriggerEventBaseClass);

  public:
    MoneyType type = MoneyType::Lp;
    bool isPercentage = false;   ///< payPercentage of what the player has comes on top of payNeeded
    float payNeeded = 0;
    float payPercentage = 0;     ///< as a share: 0.25 takes a quarter
    Event<> OnNotEnoughMoney;
    TextKey notEnoughMoneyStringID = "pay-interaction-not-enough-money";
    Event<> OnMoneyGiven;

    void Execute() override;
    void CheckAndPayMoney();
};
