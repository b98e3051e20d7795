// Leads a newcomer through the first days of the venue: a station, the open door, a customer, the pay, a new part, the
// kitchen, a meal.
// Each quest is rewarded as soon as it is done, and the next one begins. Whoever did a thing before has done it.
#pragma once

#include "engine/World.h"
#include "venue_services/LanoraUpgradeManager.h"

class CustomerScript;
class LanoraTableScript;
class QuestNPCHolder;
using namespace engine;

class FirstDayQuests : public Component {
    COMPONENT(FirstDayQuests, Component);

  public:
    Asset<QuestNPCHolder> chain;  ///< with the quests of the .cpp
    float praiseDelay = 1;        ///< seconds from the deed to the reward

  protected:
    void OnStarted() override;

  private:
    void Begin();
    void GoOn();
    void Done(const char* quest);
    void ProgressMade(std::string quest);
    Routine Reward(std::string quest);

    void StationComplete(Ref<LanoraTableScript> station);
    void OperatorScreenOpens(bool);
    void SignTurned(bool isOpen);
    void BillingAccepted(Ref<CustomerScript>);
    void CustomerPaid(Ref<CustomerScript>);
    void PartBought();
    void RoomUnlocked(LanoraRoomIDEnum room);
    void OrderServed(Ref<CustomerScript>);
};
