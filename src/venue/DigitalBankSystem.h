// Takes customers' payments in the player's place, as long as it is charged and not full.
#pragma once

#include "items/ItemPrice.h"

using namespace engine;

struct DigitalBankUpgradeTier {
    RECORD(DigitalBankUpgradeTier);
    float storeCapacity = 0;  ///< Lp
    ItemPrice unlockPrice;    ///< of reaching this tier
};

class DigitalBankSystem : public Component {
    COMPONENT(DigitalBankSystem, Component);

  public:
    // --- settings
    float maxDur = 1800;      ///< seconds of a full charge
    ItemPrice payPrice;       ///< of one charge
    float payAddDur = 600;    ///< seconds that it adds
    std::vector<DigitalBankUpgradeTier> upgradeTiers;  ///< the first one is where it starts
    Event<float> OnStoredMoneyChanges;

    // --- state
    bool isActive = false;    ///< not saved: whoever switched it on does so again
    float maxStoredMoney = 10000;
    float currStoredMoney = 0;
    float timer = 0;          ///< seconds of charge left; drains while the venue is open
    int currTier = 0;

    bool IsAvailable() const { return isActive && timer > 0 && currStoredMoney < maxStoredMoney; }
    bool IsFull() const { return maxStoredMoney <= currStoredMoney; }
    /// The last payment may exceed the capacity.
    void StoreMoney(float moneyToStore);
    void TakeMoney();
    void PayAddDur();
    bool Upgrade();
    void ActivateBankFirstTime();  ///< with a full charge
    void SetActive(bool active) { isActive = active; }
    void LoadTier(int tier);

  protected:
    void OnUpdate() override;

  private:
    bool wasAvailable = false;  ///< in the last frame
};
