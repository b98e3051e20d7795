#pragma once

#include "core/MoneyType.h"
#include "interaction/TriggerEventBaseClass.h"

namespace engine {
class Collider;
}

/// Something that is bought once and then is there for good: a door, a machine, a feature.
class OnTriggerBuyUnlock : public TriggerEventBaseClass {
    COMPONENT(OnTriggerBuyUnlock, TriggerEventBaseClass);

  public:
    std::string unlockableID;  ///< in the save; a name of UnlockEnum turns that feature on
    MoneyType moneyType = MoneyType::Lp;
    float price = 0;
    std::vector<Ref<Object>> activeBeforeUnlocked, activeAfterUnlocked;
    Event<> OnUnlocked;        ///< when the player buys it, not when a save is loaded

    float Price() const { return price; }
    void Execute() override;
    void Initialize();         ///< shows what the save says
    void SetActiveObjects(bool hasUnlocked);

  protected:
    void OnStarted() override;

  private:
    Routine InitializeWhenSaveIsRead();
    bool IsUnlocked() const;
    Ref<Collider> coll;
};
