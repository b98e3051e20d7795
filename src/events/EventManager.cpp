/*
 * Moves events through two lists: standByEvent holds indices of entries that wait, activeEvent the
 * events that run. OnUpdate looks at intervals for entries that may join, counts the waiting ones
 * down and rolls the first that is ready; Begin starts it and FinishEvent takes it out, which also
 * restarts the look and the rest. Quests can mark an entry as expected, which raises its chance
 * and lifts some conditions. LoadFrom brings both lists back once the venue is loaded, and SaveTo
 * writes nothing before that.
 */
#include "events/EventManager.h"

#include "core/GameManager.h"
#include "core/LevelXPManager.h"
#include "core/SavedFields.h"
#include "engine/Random.h"
#include "interaction/PlacedObjectStorage.h"
#include "persistence/OfflineDataManager.h"
#include "player/PlayerHold.h"
#include "quests/QuestManager.h"
#include "venue/LanoraManager.h"

using namespace SorvendaStudio::Event;

DESCRIBE(EventManager) {
    FIELDS(events, alwaysActive, canHaveDuplicateEvent, eventRollInterval, restBetween, forgottenAfter, onEventActive, onEventClear);
    OPERATIONS(ActivateManager, SetActiveCountdown, StartEvent);
}

void EventManager::OnStarted() {
    _isActive = _countdownActive = alwaysActive;
    ResetManager();
    // Taken before any quest changes a chance. ReturnChanceToDefault finds an entry here by its
    // index in events, so the two must keep the same order and length.
    _defaultEventValue = events;
    GameManager::WaitUntilInitialize(this, [this] {
        if (!QuestManager::HasInstance()) return;
        Ref<QuestManager> quests = QuestManager::Instance();
        for (auto* event : {&quests->OnQuestStart, &quests->OnQuestFinish, &quests->OnQuestClaimed}) {
            event->Add(this, &EventManager::QuestChanged);
        }
        QuestChanged("");
    });
}

void EventManager::QuestChanged(std::string) {
    for (const Entry& entry : events) {
        if (!entry.eventConfig._event) continue;
        const std::string id = entry.eventConfig._event->eventID;
        bool isAwaited = QuestManager::IsAwaited(id);
        if (isAwaited != entry.isExpected) isAwaited ? Expect(id) : ReturnChanceToDefault(id);
    }
}

void EventManager::ActivateManager(bool active) { _isActive = _countdownActive = alwaysActive || active; }

void EventManager::ResetManager() {
    if (!_isActive) return;
    standByEvent.clear();
    FinishAllEvent();
    _timerCountdown = eventRollInterval;
}

// --- each frame

void EventManager::OnUpdate() {
    // Rest, ages and countdowns all stop here, so time spent away neither brings an event nearer
    // nor makes a running one forgotten.
    if (!_countdownActive || IsNewcomerLeftInPeace() || IsPlayerAway()) return;
    _rest -= Time::Delta();
    for (const Ref<EventBaseClass>& event : activeEvent) {
        if (event) event->age += Time::Delta();
    }
    if (_timerCountdown > 0) {
        _timerCountdown -= Time::Delta();
        if (_timerCountdown <= 0) {
            FillStandby();
            _timerCountdown = eventRollInterval;
        }
    }
    RollFirstReady();
}

bool EventManager::IsNewcomerLeftInPeace() const { return QuestManager::IsTutorialRunning(); }

bool EventManager::IsPlayerAway() { return PlayerHold::IsHeld(kDuty); }

void EventManager::FillStandby() {
    for (size_t i = 0; i < events.size(); ++i) {
        if (CanEventSetToStandby(i, true)) standByEvent.push_back(i);
    }
}

/// At most one a frame.
void EventManager::RollFirstReady() {
    // Entries ahead of the one that is rolled count down in this frame too; those behind it wait
    // for the next. The return after the roll is needed because erase moves the indices the loop
    // runs over.
    for (size_t i = 0; i < standByEvent.size(); ++i) {
        Entry& entry = events[standByEvent[i]];
        if (entry.activeByInterval) {
            if (IsEventAvailable(entry)) entry.CountDown();
            if (entry.timerCountdown > 0) continue;
        }
        // An entry that may not begin yet stays on the list with its countdown over and is asked
        // again next frame.
        if (!MayBegin(entry.eventConfig._event.Get(), entry.isExpected)) continue;
        standByEvent.erase(standByEvent.begin() + long(i));
        if (RollEvent(entry)) {
            entry.isExpected ? Begin(entry.eventConfig._event) : ExecuteEvent(entry.eventConfig._event);
        } else {
            entry.Reset();
        }
        return;
    }
}

bool EventManager::RollEvent(const Entry& entry) const {
    const Ref<EventBaseClass>& event = entry.eventConfig._event;
    // With chances 40 and a reduction of 15, a roll up to 25 wins. A difference below 1 never
    // wins, since the roll starts at 1.
    return event && Random::Range(1.f, 100.f) <= entry.eventConfig.chances - event->ChanceReduction();
}

// Interval looks pass true and so leave out entries that come only after served customers;
// TryToExecuteEvent passes false and takes both kinds. An expected entry skips the level and the
// station test, but not the hours, the opening state or IsAllowedNow.
bool EventManager::CanEventSetToStandby(size_t index, bool checkActiveByInterval) const {
    const Entry& entry = events[index];
    if (!entry.eventEnable || (checkActiveByInterval && !entry.activeByInterval)) return false;
    bool isWaiting = std::ranges::find(standByEvent, index) != standByEvent.end();
    if (!canHaveDuplicateEvent && (isWaiting || IsRunning(entry.eventConfig._event))) return false;
    if (!entry.isExpected && entry.fromLevel > 0 && !LevelXPManager::Instance()->IsRequiredLevelMet(entry.fromLevel)) return false;
    if (!entry.isExpected && entry.costsAStation && !LanoraManager::Instance()->CanSpareAStation()) return false;
    return IsEventAvailable(entry) && (!entry.eventConfig._event || entry.eventConfig._event->IsAllowedNow());
}

bool EventManager::IsEventAvailable(const Entry& entry) const {
    const EventConfiguration& config = entry.eventConfig;
    if (config.timeAvailable != EventAvailableTimeOfDayEnum::Undefined && !config.isEventAvailable()) return false;
    if (config.availability == OpenCloseStateAvailability::AlwaysAvailable) return true;
    bool isOpen = LanoraManager::HasInstance() && LanoraManager::Instance()->IsLanoraOpen();
    return isOpen == (config.availability == OpenCloseStateAvailability::OnOpenOnly);
}

// --- events that run

bool EventManager::IsRunning(const Ref<EventBaseClass>& event) const {
    return event && std::ranges::find(activeEvent, event) != activeEvent.end();
}

bool EventManager::IsFreeFor(const EventBaseClass* event) const { return MayBegin(event, false); }

/// Nobody is safe from thieves because the internet has been down for hours, and a story waits for no repair at all.
bool EventManager::MayBegin(const EventBaseClass* event, bool isExpected) const {
    if (restBetween <= 0) return true;
    return _rest <= 0 && std::ranges::none_of(activeEvent, [=, this](const Ref<EventBaseClass>& one) {
        if (!one || one == event || !one->IsHappening()) return false;
        // With forgottenAfter at 600, an event whose age has reached 600 stops holding back
        // others, though it goes on running.
        bool isForgotten = forgottenAfter > 0 && one->age >= forgottenAfter;
        return !isForgotten && !(isExpected && one->clearOnInteract);
    });
}

void EventManager::TryToExecuteEvent(const Ref<EventBaseClass>& event) {
    float roll = Random::Range(0.f, 100.f);
    for (size_t i = 0; i < events.size(); ++i) {
        if (events[i].eventConfig._event != event) continue;
        // Winning this roll only brings a place on the waiting list; RollFirstReady rolls again,
        // with the reduction taken off, before the event begins.
        if (CanEventSetToStandby(i, false) && roll <= events[i].eventConfig.chances) standByEvent.push_back(i);
        return;
    }
}

void EventManager::ExecuteEvent(const Ref<EventBaseClass>& event) {
    if (event && event->CanExecuteEvent()) Begin(event);
}

// The event must not be null; the callers have checked it. It joins activeEvent before
// InitializeEvent so that a FinishEvent from inside finds it and takes it out; in that case
// onEventClear fires before onEventActive. One that already runs isn't started twice.
void EventManager::Begin(const Ref<EventBaseClass>& event) {
    if (IsRunning(event)) return;
    activeEvent.push_back(event);
    event->age = 0;
    event->InitializeEvent();  // may end it at once
    onEventActive();
}

void EventManager::StartEvent(std::string eventID) {
    _rest = 0;
    if (Entry* entry = GetEvent(eventID)) Begin(entry->eventConfig._event);
}

// Gives the entry its full countdown for the next time and pushes the next look back by a whole
// interval: at 30 seconds, a look due in 1 is due in 30 again. The rest that starts here is what
// MayBegin waits for.
void EventManager::FinishEvent(const std::string& eventID) {
    std::erase_if(activeEvent, [&](const auto& event) { return !event || event->eventID == eventID; });
    if (Entry* entry = GetEvent(eventID)) entry->Reset();
    onEventClear();
    _timerCountdown = eventRollInterval;
    _rest = restBetween;
}

void EventManager::FinishAllEvent() {
    // Loops over a copy, because EventComplete may lead to FinishEvent, which erases from
    // activeEvent. Events that the player must end are left running.
    for (const Ref<EventBaseClass>& event : std::vector(activeEvent)) {
        if (!event || event->clearOnInteract) continue;
        event->EventComplete();
        if (IsRunning(event)) FinishEvent(event->eventID);
    }
    for (Entry& entry : events) entry.Reset();
}

// --- finding them

EventManager::Entry* EventManager::GetEvent(const std::string& eventID) {
    auto found = std::ranges::find_if(events, [&](const Entry& entry) {
        return entry.eventConfig._event && entry.eventConfig._event->eventID == eventID;
    });
    return found == events.end() ? nullptr : &*found;
}

Ref<EventBaseClass> EventManager::GetActiveEvent(const std::string& id) const {
    for (const Ref<EventBaseClass>& event : activeEvent) {
        if (event && event->eventID == id) return event;
    }
    return {};
}

// --- chances, as stories want them

void EventManager::ManipulateEventChances(const std::string& eventID, float chances, float countdown) {
    Entry* entry = GetEvent(eventID);
    if (!entry) return;
    entry->eventConfig.chances = chances;
    if (countdown != -1) entry->activeCountdown = countdown;
}

// At the default interval an event that comes by itself joins within 30 seconds and waits 60 more,
// so it is rolled after at most about 90 if nothing holds it back. A countdown at 200 is cut to
// 60, one at 20 stays.
void EventManager::Expect(std::string eventID) {
    constexpr float kSoon = 60;  // seconds, after it has joined the waiting list
    ManipulateEventChances(eventID, 100, kSoon);
    Entry* entry = GetEvent(eventID);
    if (!entry) return;
    entry->isExpected = true;
    entry->timerCountdown = std::min(entry->timerCountdown, kSoon);  // one from before would go on otherwise
}

void EventManager::ReturnChanceToDefault(const std::string& eventID) {
    Entry* entry = GetEvent(eventID);
    if (!entry) return;
    // The pointer difference is the index, so the third entry of events takes the third default.
    // eventEnable, fromLevel and the running countdown stay as they are.
    const Entry& before = _defaultEventValue.at(size_t(entry - events.data()));
    entry->eventConfig = before.eventConfig;
    entry->activeCountdown = before.activeCountdown;
    entry->isExpected = false;
}

// --- saving

std::vector<std::string> EventManager::SaveActiveEvents() const {
    std::vector<std::string> saved;
    for (const Ref<EventBaseClass>& event : activeEvent) {
        if (event) saved.push_back(event->SaveEventPropertyData());
    }
    return saved;
}

std::vector<std::string> EventManager::SaveStandbyTimers() const {
    std::vector<std::string> saved;
    for (size_t index : standByEvent) {
        if (events[index].eventConfig._event) saved.push_back(events[index].SaveTimerData());
    }
    return saved;
}

void EventManager::LoadActiveEvents(const std::vector<std::string>& saved) {
    for (const std::string& data : saved) {
        Entry* entry = GetEvent(SavedFields(data)[0]);
        if (!entry) continue;
        Ref<EventBaseClass> event = entry->eventConfig._event;
        event->LoadEventPropertyData(data);
        if (!event->eventComplete) ExecuteEvent(event);
    }
}

void EventManager::LoadStandbyTimers(const std::vector<std::string>& saved) {
    for (const std::string& data : saved) {
        Entry* entry = GetEvent(SavedFields(data)[0]);
        if (!entry) continue;
        entry->LoadTimerData(data);
        standByEvent.push_back(size_t(entry - events.data()));
    }
}

void EventManager::LoadFrom(OfflineDataManager& hub) {
    // RestoreEvents takes copies of both lists, since it goes on after this call has returned.
    StartRoutine(RestoreEvents(hub.activeEventsList, hub.eventTimerList));
}

/// Many look for a computer or a customer as soon as they begin.
Routine EventManager::RestoreEvents(std::vector<std::string> active, std::vector<std::string> standby) {
    co_await Until([] {
        return PlacedObjectStorage::Instance()->IsFinishLoading() &&
               (!LanoraManager::HasInstance() || LanoraManager::Instance()->AreSavedCustomersBack());
    });
    LoadActiveEvents(active);
    LoadStandbyTimers(standby);
    areEventsRestored = true;
}

void EventManager::SaveTo(OfflineDataManager& hub) {
    // Before the restore the lists here still lack the saved events, and writing them would wipe
    // those from the save.
    if (!areEventsRestored) return;
    hub.eventTimerList = SaveStandbyTimers();
    hub.activeEventsList = SaveActiveEvents();
}
