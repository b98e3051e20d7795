// Decides when the random events of the venue happen. Now and then the events whose time it is join a waiting list;
// there each waits its own countdown, then its chance is rolled, less what the player's skills take off.
//
// While something else needs the player whole, a talk or a fight say, all of this stands still: see IsPlayerAway.
//
//     if (Ref<EventObstacleInternetMati> outage = EventManager::Find<EventObstacleInternetMati>()) ...
#pragma once

#include "core/SceneInstance.h"
#include "events/EventConfiguration.h"
#include "persistence/ISaved.h"

class EventManager : public SceneInstance<EventManager>, public ISaved {
    COMPONENT(EventManager, SceneInstance);

  public:
    using Entry = SorvendaStudio::Event::Event;

    // --- settings
    std::vector<Entry> events;           ///< the first match counts everywhere
    bool alwaysActive = true;            ///< runs without being switched on
    bool canHaveDuplicateEvent = false;  ///< may wait while it waits or runs already
    float eventRollInterval = 30;        ///< seconds between two looks at who may join the waiting list
    float restBetween = 0;               ///< seconds from the end of one to the next, and one at a time; 0: no such rule
    float forgottenAfter = 0;            ///< seconds until one that nobody ends holds back no others; 0: never

    Event<> onEventActive, onEventClear;

    /// The event of a class, absent when the scene has none (or no scheduler).
    template <class T>
    static Ref<T> Find() {
        return HasInstance() ? Instance()->template GetEvent<T>() : Ref<T>();
    }
    template <class T>
    Ref<T> GetEvent() const {
        for (const Entry& entry : events) {
            if (Ref<T> found = entry.eventConfig._event.template As<T>()) return found;
        }
        return {};
    }
    /// The player can't look after the venue. Nothing begins, and whoever is at it waits.
    static bool IsPlayerAway();
    /// No other event happens now, and the last one is a while ago.
    bool IsFreeFor(const EventBaseClass* event) const;
    Entry* GetEvent(const std::string& eventID);  ///< null for an unknown one
    Ref<EventBaseClass> GetActiveEvent(const std::string& id) const;
    const std::vector<Ref<EventBaseClass>>& ActiveEvents() const { return activeEvent; }  ///< in the order they began

    void ActivateManager(bool active);
    void SetActiveCountdown(bool active) { _countdownActive = active; }
    /// Nobody waits, and what runs ends, but for events that only the player ends.
    void ResetManager();
    void FinishAllEvent();

    /// Enough customers were served: the event may join the waiting list.
    void TryToExecuteEvent(const Ref<EventBaseClass>& event);
    void ExecuteEvent(const Ref<EventBaseClass>& event);
    /// For stories: now, whatever its chance, time and conditions.
    void StartEvent(std::string eventID);
    /// By the event itself, when it is over.
    void FinishEvent(const std::string& eventID);

    /// countdown: seconds; -1 keeps the present one.
    void ManipulateEventChances(const std::string& eventID, float chances, float countdown);
    void ReturnChanceToDefault(const std::string& eventID);
    /// A quest waits for it: it comes within two minutes, until its chance returns to default.
    void Expect(std::string eventID);

    std::vector<std::string> SaveActiveEvents() const;
    std::vector<std::string> SaveStandbyTimers() const;
    void LoadActiveEvents(const std::vector<std::string>& saved);
    void LoadStandbyTimers(const std::vector<std::string>& saved);

    SaveTurn Turn() const override { return SaveTurn::Events; }
    void LoadFrom(OfflineDataManager& hub) override;
    void SaveTo(OfflineDataManager& hub) override;

  protected:
    void OnStarted() override;
    void OnUpdate() override;

  private:
    void QuestChanged(std::string);  ///< it may wait for one
    void FillStandby();
    void RollFirstReady();
    bool CanEventSetToStandby(size_t index, bool checkActiveByInterval) const;
    bool IsEventAvailable(const Entry& entry) const;
    bool IsRunning(const Ref<EventBaseClass>& event) const;
    bool MayBegin(const EventBaseClass* event, bool isExpected) const;
    bool IsNewcomerLeftInPeace() const;
    Routine RestoreEvents(std::vector<std::string> active, std::vector<std::string> standby);
    void Begin(const Ref<EventBaseClass>& event);
    bool RollEvent(const Entry& entry) const;

    std::vector<size_t> standByEvent;  ///< indices of `events`, in the order they joined
    std::vector<Ref<EventBaseClass>> activeEvent;
    std::vector<Entry> _defaultEventValue;  ///< as they were when the scene began
    bool _isActive = false, _countdownActive = false;
    bool areEventsRestored = false;         ///< until then the save keeps what it holds of them
    float _timerCountdown = 0;              ///< seconds to the next look
    float _rest = 0;                        ///< seconds left of it
};
