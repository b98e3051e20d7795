// The base of everything that happens to the venue by chance: power cuts, thieves, ghosts. The scheduler (EventManager)
// starts an event; the event tells the scheduler when it is over.
//
//     void EventFlood::InitializeEvent() { EventBaseClass::InitializeEvent(); RaiseWater(); }
//     void EventFlood::EventCleared() { EventBaseClass::EventCleared(); ReportEnd(); }
#pragma once

#include "engine/World.h"

using namespace engine;
enum class PermanentNotifyID : int;

namespace SorvendaStudio::Event {

class EventBaseClass : public Component {
    COMPONENT(EventBaseClass, Component);

  public:
    // --- settings
    std::string eventID;                     ///< in saves, and for stories that change its chance
    std::vector<Asset<Template>> NPCPrefab;  ///< the characters it may bring
    bool clearOnInteract = false;            ///< only the player ends it, never the scheduler's reset

    // --- state
    bool eventActive = false;     ///< it was executed and not cleared
    bool eventStart = false;      ///< its visible part began
    bool eventComplete = false;   ///< it ran to its end
    float age = 0;                ///< seconds since it began, in which the player could see to it

    /// By a quest, which gets it whatever the venue is like.
    bool IsAwaited() const;
    virtual bool CanExecuteEvent() const { return true; }
    /// To wait for its chance.
    virtual bool IsAllowedNow() const { return true; }
    /// False while it only waits for somebody to pick: other events may begin meanwhile.
    virtual bool IsHappening() const { return true; }
    /// Percent that the player's skills take off its chance.
    virtual float ChanceReduction() const { return 0; }
    virtual void InitializeEvent();
    /// The two ways to end; which one counts is the event's own rule. One of them must report the end.
    virtual void EventCleared();
    virtual void EventComplete();
    virtual void DespawnNPC(const Ref<Object>& npc);

    /// "id|active|start|complete"; events with more to remember add fields behind.
    virtual std::string SaveEventPropertyData() const;
    /// A flag that can't be read keeps its value.
    virtual void LoadEventPropertyData(const std::string& data);
    bool IsThisActiveEvent(const std::string& savedString) const;

    /// One of its characters, absent when there is none.
    Asset<Template> GetNPCPrefab() const;

    /// Tells what it cost: "Stolen: Chair".
    static void TellLoss(const std::string& textID, const std::string& what);

  protected:
    EventBaseClass() = default;
    /// To the scheduler: it may come again.
    void ReportEnd();
    /// Takes its notice off the screen, also when the scene ends before the event does.
    static void WithdrawNotice(PermanentNotifyID notice);
};

}  // namespace SorvendaStudio::Event

using SorvendaStudio::Event::EventBaseClass;
