// The clock of the world: the time of day, day and night, the day of the week.
#pragma once

#include "core/SceneInstance.h"

ENUM(TimeDay, Day = 0, Night = 1);
ENUM(DayID, MONDAY = 0, TUESDAY = 1, WEDNESDAY = 2, THURSDAY = 3, FRIDAY = 4, SATURDAY = 5, SUNDAY = 6);

class DayNightManager : public SceneInstance<DayNightManager> {
    COMPONENT(DayNightManager, SceneInstance);

  public:
    float dayStartsNightEnds = 6;   ///< hours
    float nightStartsDayEnds = 18;  ///< hours
    Event<> OnDayStartEvent;        ///< also when a save made by day was loaded
    Event<> OnNightStartEvent;
    Event<int, int, float> timeChanged;  ///< hour, minute, and both in hours: whenever the clock moved

    float timeOfDay = 8;  ///< hours
    DayID dayID = DayID::MONDAY;
    TimeDay currTimeDay = TimeDay::Day;

    /// From the first hour to just before the second; over midnight when that is the smaller one.
    bool IsCurrentTimeWithinRange(Vec2 startEndTime) const;

    /// The start-up push.
    void Load(float savedTime, int dayEnum);
};
