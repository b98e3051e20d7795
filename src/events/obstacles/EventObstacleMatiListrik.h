// A power cut: lamps and stations go dark. The player mends the fuse box with scissors before the customers lose
// patience; an electrician with paid time keeps it from happening at all.
#pragma once

#include "events/EventBaseClass.h"

class EnemyHealthDisplay;
class GuntingInteractable;

class EventObstacleMatiListrik : public EventBaseClass {
    COMPONENT(EventObstacleMatiListrik, EventBaseClass);

  public:
    // --- settings
    float customerPatienceDuration = 60;  ///< seconds
    int circuitHealth = 10;               ///< the work it takes
    Ref<GuntingInteractable> circuitBoxInteract;  ///< there only during a power cut
    Ref<EnemyHealthDisplay> circuitHealthBar;     ///< work left
    std::vector<Ref<Object>> electricalObject;    ///< lamps and machines of the venue

    Event<> onBlackOut, onBlackOutFixed, onCustomerLeave;

    void BlackOutFixed();  ///< nothing when there is none

    void InitializeEvent() override;
    void EventCleared() override;

  protected:
    void OnUpdate() override;
    void OnDestroyed() override;

  private:
    void BlackOut();
    void DamageCircuit(int damage);
    void MakeCustomerLeave();
    void SetActiveElecticalObject(bool value);

    float _timer = 0;  ///< seconds of patience left in the dark
    int _health = 0;   ///< work left
};
