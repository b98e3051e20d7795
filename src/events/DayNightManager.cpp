#include "events/DayNightManager.h"

DESCRIBE(DayNightManager) {
    FIELDS(dayStartsNightEnds, nightStartsDayEnds, OnDayStartEvent, OnNightStartEvent);
}

void DayNightManager::Load(float savedTime, int dayEnum) {
    dayID = DayID(dayEnum);
    timeOfDay = savedTime;
    bool isDay = timeOfDay >= dayStartsNightEnds && timeOfDay < nightStartsDayEnds;
    currTimeDay = isDay ? TimeDay::Day : TimeDay::Night;
    (isDay ? OnDayStartEvent : OnNightStartEvent)();
}

bool DayNightManager::IsCurrentTimeWithinRange(Vec2 startEndTime) const {
    bool afterStart = timeOfDay >= startEndTime.x, beforeEnd = timeOfDay < startEndTime.y;
    return startEndTime.x < startEndTime.y ? afterStart && beforeEnd : afterStart || beforeEnd;
}
