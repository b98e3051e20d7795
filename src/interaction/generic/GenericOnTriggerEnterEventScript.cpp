/*
 * Turns an entry reported by the relay into one event, and by chance a second. When hours are set,
 * the clock switches the collider on and off to match them. Execute itself does not check the
 * hour.
 */
#include "interaction/generic/GenericOnTriggerEnterEventScript.h"

#include "core/GameManager.h"
#include "core/relays/ContactRelays.h"
#include "engine/Random.h"
#include "events/DayNightManager.h"

DESCRIBE(GenericOnTriggerEnterEventScript) {
    FIELDS(onEnter, isAvailableAllTheTime, timeStartAvailable, timeStopAvailable, _isRandom, _randomChance,
           onEnterRandomChance, _onTrigger, _col);
    OPERATIONS(Execute);
}

void GenericOnTriggerEnterEventScript::OnStarted() {
    if (!_col) _col = Get<Collider>();
    // A relay set in data has its event bound there already; adding Execute here as well would run
    // it twice for one entry.
    if (!_onTrigger) {
        _onTrigger = Get<TriggerEnterRelay>();
        if (_onTrigger) _onTrigger->onEvent.Add(this, &GenericOnTriggerEnterEventScript::Execute);
    }
    GameManager::WaitUntilInitialize(this, [this] {
        if (isAvailableAllTheTime || !DayNightManager::HasInstance()) return;
        DayNightManager::Instance()->timeChanged.Add(this, &GenericOnTriggerEnterEventScript::FollowClock);
        // Sets the collider at once instead of waiting for the clock to change. The arguments are
        // unused.
        FollowClock(0, 0, 0);
    });
}

void GenericOnTriggerEnterEventScript::FollowClock(int, int, float) {
    if (_col) _col->SetEnabled(DayNightManager::Instance()->IsCurrentTimeWithinRange({timeStartAvailable, timeStopAvailable}));
}

void GenericOnTriggerEnterEventScript::Execute(Ref<Collider>) {
    onEnter();
    if (_isRandom && _randomChance > float(Random::Range(1, 100))) onEnterRandomChance();
}
