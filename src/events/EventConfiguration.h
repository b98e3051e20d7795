// When an event may happen, and how likely it is.
#pragma once

#include "events/EventBaseClass.h"

namespace SorvendaStudio::Event {

ENUM(EventAvailableTimeOfDayEnum, AllTheTime = 0, DayOnly = 1, NightOnly = 2, Undefined = 3);
ENUM(OpenCloseStateAvailability,
     AlwaysAvailable = 0,
     OnOpenOnly = 1,   // while the venue is open
     OnCloseOnly = 2);
ENUM(EventPriority, High = 0, Low = 1);

/// By the clock; never for Undefined.
bool IsAvailableNow(EventAvailableTimeOfDayEnum time);

struct EventConfiguration {
    RECORD(EventConfiguration);
    Ref<EventBaseClass> _event;
    float chances = 0;  ///< percent
    OpenCloseStateAvailability availability = OpenCloseStateAvailability::AlwaysAvailable;
    EventAvailableTimeOfDayEnum timeAvailable = EventAvailableTimeOfDayEnum::AllTheTime;
    EventPriority priority = EventPriority::High;  ///< kept and restored; nothing asks for it yet

    bool isEventAvailable() const { return IsAvailableNow(timeAvailable); }
};

/// The scheduler's entry for one event.
struct Event {
    RECORD(Event);
    EventConfiguration eventConfig;
    bool eventEnable = true;
    bool activeByInterval = true;  ///< comes by itself; else only after enough served customers
    float activeCountdown = 0;     ///< seconds it waits before its chance is rolled
    int fromLevel = 0;             ///< of the player
    bool costsAStation = false;    ///< it doesn't come when the venue has lost too many already

    bool isExpected = false;       ///< by a story: it comes at any level, also beside a trouble that only the player ends
    float timerCountdown = 0;      ///< seconds left of that

    void Reset() { timerCountdown = activeCountdown; }
    void CountDown();              ///< once a frame; stands still outside its hours
    std::string SaveTimerData() const;
    void LoadTimerData(const std::string& data);
};

}  // namespace SorvendaStudio::Event
