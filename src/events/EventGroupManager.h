// A simpler scheduler for scenes of their own: events in groups, of which one at a time runs. When a group's
// countdown is over one of its events is drawn, by weight.
#pragma once

#include "core/SceneInstance.h"
#include "events/EventConfiguration.h"

namespace SorvendaStudio::Event {

struct EventData {
    RECORD(EventData);
    Ref<EventBaseClass> _event;
    float chances = 0;  ///< percent; what is left to 100 is the chance that nothing comes
};

struct EventGroup {
    RECORD(EventGroup);
    std::string eventGroupID;
    std::vector<EventData> events;
    EventAvailableTimeOfDayEnum timeAvailable = EventAvailableTimeOfDayEnum::AllTheTime;
    float activeCountdown = 0;  ///< seconds from one draw to the next

    float timerCountdown = 0;   ///< seconds left; stands still outside its hours and while one of its events runs
    Ref<EventBaseClass> activeEvent;

    Ref<EventBaseClass> RollEvent() const;  ///< absent when nothing comes
};

}  // namespace SorvendaStudio::Event

class EventGroupManager : public SceneInstance<EventGroupManager> {
    COMPONENT(EventGroupManager, SceneInstance);

  public:
    std::vector<SorvendaStudio::Event::EventGroup> events;

    /// By the event itself, when it is over.
    void EventCleared(const std::string& id);

  protected:
    void OnStarted() override;
    void OnUpdate() override;

  private:
    bool _hasInit = false;
};
