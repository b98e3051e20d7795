#pragma once

#include "events/EventBaseClass.h"

class CustomerScript;
class NPCBocilKematian;

/// Once enough customers were served, a kid comes and pesters one who plays at a PC. Who is pestered to the end leaves
/// angry; a blow sends the kid running.
class EventObstacleBocilKematian : public EventBaseClass {
    COMPONENT(EventObstacleBocilKematian, EventBaseClass);

  public:
    // --- settings
    std::vector<Ref<Object>> npcSpawnPos;  ///< where the kid comes from and goes
    Ref<Object> annoyPosition;             ///< put beside the customer
    int requiredServedCustomer = 4;        ///< accepted billings until the event may come
    int requiredServedToSpawnBocil = 1;    ///< and then until the kid does

    float ChanceReduction() const override;
    bool CanExecuteEvent() const override { return _customerServedCount >= requiredServedCustomer; }
    /// Whoever was pestered when the game was saved is so again.
    void InitializeEvent() override;
    void EventComplete() override;
    bool IsHappening() const override { return eventStart || eventComplete; }
    std::string SaveEventPropertyData() const override;
    void LoadEventPropertyData(const std::string& data) override;

    /// Frightened away: the customer plays on.
    void SendNPCBackToSpawnRunning();

    // --- from the kid
    bool HasVictim() const;  ///< still at the PC
    const Ref<CustomerScript>& Victim() const { return targetCustomer; }

  protected:
    void OnStarted() override;

  private:
    void BillingAccepted(Ref<CustomerScript> customer);
    void SpawnNPCBocil();
    Vec3 GetNPCAnnoyingPosition() const;

    Ref<CustomerScript> targetCustomer;
    Ref<NPCBocilKematian> spawnedNPC;
    int _customerServedCount = 0, _customerServedToSpawnBocilCount = 0;
};
