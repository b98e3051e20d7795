// A ghost comes into the venue. What it wants there, each kind adds:
//
//     void EventObstacleGenderuwo::ActionDone(NPCGhost& ghost) { ghost.Vanish(); /* everybody runs */ }
#pragma once

#include "events/EventBaseClass.h"

class NPCGhost;

class EventObstacleGhost : public EventBaseClass {
    COMPONENT(EventObstacleGhost, EventBaseClass);

  public:
    // --- settings
    std::vector<Ref<Object>> spawnPos;  ///< it comes from one of these
    Ref<Object> Destination;            ///< where it does its mischief
    Ref<EventBaseClass> notBeside;      ///< while this one runs it doesn't come; may be absent

    float ChanceReduction() const override;
    bool IsAllowedNow() const override;
    void InitializeEvent() override;
    void EventCleared() override;
    /// Who was knocked out lay there until now, and so long its event went on.
    void DespawnNPC(const Ref<Object>& npc) override;

    // --- from its ghost
    virtual bool HasReason() const { return true; }  ///< to go on; else it vanishes
    virtual void ActionDone(NPCGhost& ghost) = 0;    ///< it did what it came for
    virtual void CaughtByStaff() {}

  protected:
    EventObstacleGhost() = default;
    void Send(const Ref<Object>& from);
};
