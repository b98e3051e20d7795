// A customer at a PC turns out to be a hacker. Left alone, the computer breaks and the hacker runs without paying; a blow
// in time ends it.
#pragma once

#include "events/obstacles/EventAfterCustomers.h"

namespace engine {
class AudioSource;
}
class PCTableScript;

class EventObstacleHackerman : public EventAfterCustomers {
    COMPONENT(EventObstacleHackerman, EventAfterCustomers);

  public:
    float triggerChances = 70;    ///< percent: that a suspect really does it
    float triggerDelay = 12;      ///< seconds until then
    float hackingDuration = 25;   ///< seconds until it succeeds
    Ref<AudioSource> hackingAudio;

    float ChanceReduction() const override;
    /// Whoever was suspected when the game was saved is so again.
    void InitializeEvent() override;
    void EventCleared() override;
    bool IsHappening() const override { return IsHacking(); }
    bool IsHacking() const { return stage == Stage::Hacking; }
    const Ref<CustomerScript>& Suspect() const { return targetCustomer; }

  protected:
    void OnStarted() override;
    void OnUpdate() override;

  private:
    enum class Stage { None, Delay, Hacking };

    void BillingAccepted(Ref<CustomerScript> customer) override;
    void SetTargetCustomer(const Ref<CustomerScript>& customer);
    Ref<PCTableScript> Station() const;  ///< where the target plays; absent when it no longer does
    void StartHacking();
    void FinishHacking();
    void HackingInterupted();            ///< the customer plays on, if there

    Ref<CustomerScript> targetCustomer;
    Ref<PCTableScript> targetPC;
    Stage stage = Stage::None;
    float _timer = 0;                    ///< seconds left of the stage
};
