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
    if (!_onTrigger) {
        _onTrigger = Get<TriggerEnterRelay>();
        if (_onTrigger) _onTrigger->onEvent.Add(this, &GenericOnTriggerEnterEventScript::Execute);
    }
    GameManager::WaitUntilInitialize(this, [this] {
        if (isAvailableAllTheTime || !DayNightManager::HasInstance()) return;
        Ref<DayNightManager> clock = DayNightManager::Instance();
        clock->timeChanged.Add(this, &GenericOnTriggerEnterEventScript::CheckTime);
        CheckTime(0, 0, clock->timeOfDay);
    });
}

void GenericOnTriggerEnterEventScript::CheckTime(int, int, float timeOfDay) {
    if (!isAvailableAllTheTime && _col) _col->SetEnabled(IsWithin(timeOfDay));
}

bool GenericOnTriggerEnterEventScript::IsWithin(float hour) const {
    if (timeStartAvailable < timeStopAvailable) return hour >= timeStartAvailable && hour < timeStopAvailable;
    return hour >= timeStartAvailable || hour < timeStopAvailable;
}

void GenericOnTriggerEnterEventScript::Execute(Ref<Collider>) {
    onEnter();
    if (_isRandom && _randomChance > float(Random::Range(1, 100))) onEnterRandomChance();
}
