#pragma once

#include "events/EventBaseClass.h"
#include "persistence/SaveRecords.h"

class NPCThief;

/// Somebody walks in, looks for what lies about, and runs off with it unless he is knocked out. Who ends the
/// game then gets another chance to stop him: he is saved with his loot, and runs off with it anew.
class EventObstacleThief : public EventBaseClass {
    COMPONENT(EventObstacleThief, EventBaseClass);

  public:
    std::vector<Ref<Object>> spawnPos;  ///< he comes from one of these
    Ref<Object> destinationPos;         ///< how far in he looks

    float ChanceReduction() const override;
    void InitializeEvent() override;
    void EventComplete() override;
    /// With loot, two more fields: the item, and what it keeps.
    std::string SaveEventPropertyData() const override;
    void LoadEventPropertyData(const std::string& data) override;

  protected:
    virtual Ref<Object> Destination() const { return destinationPos; }

  private:
    Ref<NPCThief> thief;
    ItemGroundedWithPropertiesSaveData savedLoot;  ///< until he is back with it
};
