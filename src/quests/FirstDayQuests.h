// After the tutorial: a new part, the kitchen, a meal.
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
    Ref<Object> market;           ///< where the new part is bought
    float praiseDelay = 1;        ///< seconds from the deed to the reward

  protected:
    void OnStarted() override;

  private:
    void Begin();
    void QuestClaimed(std::string quest);
    void GoOn();
    void Done(const char* quest);
    bool IsOurs(const std::string& quest) const;
    void ProgressMade(std::string quest);
    Routine Reward(std::string quest);

    void PartBought();
    void RoomUnlocked(LanoraRoomIDEnum room);
    void OrderServed(Ref<CustomerScript>);
};
