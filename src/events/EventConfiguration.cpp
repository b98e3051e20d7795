/*
 * Decides by the day clock whether an event may come, and runs down and saves the seconds an entry
 * still has to wait. A saved timer is one string, the event's ID and the seconds joined by a bar,
 * which LoadTimerData takes apart again.
 */
#include "events/EventConfiguration.h"

#include "core/SavedFields.h"
#include "events/DayNightManager.h"

namespace SorvendaStudio::Event {

DESCRIBE(EventConfiguration) {
    FIELDS(_event, chances, availability, timeAvailable, priority);
}
DESCRIBE(Event) {
    FIELDS(eventConfig, eventEnable, activeByInterval, activeCountdown, fromLevel, costsAStation);
}

bool IsAvailableNow(EventAvailableTimeOfDayEnum time) {
    if (time == EventAvailableTimeOfDayEnum::AllTheTime) return true;
    if (time == EventAvailableTimeOfDayEnum::Undefined || !DayNightManager::HasInstance()) return false;
    bool isDay = DayNightManager::Instance()->currTimeDay == TimeDay::Day;
    // At night isDay is false, so DayOnly gives false == true and fails, while NightOnly gives
    // false == false and passes.
    return isDay == (time == EventAvailableTimeOfDayEnum::DayOnly);
}

void Event::CountDown() {
    if (timerCountdown > 0 && eventConfig.isEventAvailable()) timerCountdown -= Time::Delta();
}

std::string Event::SaveTimerData() const { return fmt::format("{}|{}", eventConfig._event->eventID, timerCountdown); }

void Event::LoadTimerData(const std::string& data) {
    std::vector<std::string> fields = SavedFields(data);
    if (fields.size() >= 2) ReadSavedNumber(fields[1], timerCountdown);
}

}  // namespace SorvendaStudio::Event
