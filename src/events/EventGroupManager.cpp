/*
 * Runs a countdown for each group and, when it is out, draws at most one of its events. The chosen
 * event fills activeEvent and stops its group's clock until EventCleared empties the slot; other
 * groups go on meanwhile.
 */
#include "events/EventGroupManager.h"

#include "core/GameManager.h"
#include "engine/Random.h"

namespace SorvendaStudio::Event {

DESCRIBE(EventData) {
    FIELDS(_event, chances);
}
DESCRIBE(EventGroup) {
    FIELDS(eventGroupID, events, timeAvailable, activeCountdown);
}

Ref<EventBaseClass> EventGroup::RollEvent() const {
    float roll = Random::Range(1.f, 100.f);
    // Each event takes its chances off the roll: with 30 and 20, a 45 leaves 15 and gives the
    // second, while a 70 gets past both and gives none.
    for (const EventData& one : events) {
        if (roll <= one.chances) return one._event;
        roll -= one.chances;
    }
    return {};
}

}  // namespace SorvendaStudio::Event

DESCRIBE(EventGroupManager) {
    FIELDS(events);
}

void EventGroupManager::OnStarted() {
    GameManager::WaitUntilInitialize(this, [this] {
        for (auto& group : events) group.timerCountdown = group.activeCountdown;
        _hasInit = true;
    });
}

void EventGroupManager::OnUpdate() {
    if (!_hasInit) return;
    for (auto& group : events) {
        if (group.activeEvent || !IsAvailableNow(group.timeAvailable)) continue;
        group.timerCountdown -= Time::Delta();
        if (group.timerCountdown > 0) continue;
        group.timerCountdown = group.activeCountdown;
        Ref<EventBaseClass> event = group.RollEvent();
        if (!event || !event->CanExecuteEvent()) continue;
        // Set before InitializeEvent: an event that ends inside it calls EventCleared, which must
        // find it here, or the group would stay blocked.
        group.activeEvent = event;
        event->InitializeEvent();  // may end it at once
    }
}

void EventGroupManager::EventCleared(const std::string& id) {
    for (auto& group : events) {
        if (group.activeEvent && group.activeEvent->eventID == id) group.activeEvent = nullptr;
    }
}
