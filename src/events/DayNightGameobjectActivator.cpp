/*
 * Switches two lists of objects when the clock changes between day and night. It subscribes after
 * the game is initialized and then applies the current phase once, since that phase may have begun
 * earlier.
 */
#include "events/DayNightGameobjectActivator.h"

#include "core/GameManager.h"
#include "events/DayNightManager.h"

DESCRIBE(DayNightGameobjectActivator) {
    FIELDS(activeOnDay, activeOnNight);
}

void DayNightGameobjectActivator::OnStarted() {
    GameManager::WaitUntilInitialize(this, [this] {
        if (!DayNightManager::HasInstance()) return;
        Ref<DayNightManager> clock = DayNightManager::Instance();
        clock->OnDayStartEvent.Add(this, &DayNightGameobjectActivator::ActivateDeactivateObjects);
        clock->OnNightStartEvent.Add(this, &DayNightGameobjectActivator::ActivateDeactivateObjects);
        ActivateDeactivateObjects();
    });
}

void DayNightGameobjectActivator::ActivateDeactivateObjects() {
    bool isDay = DayNightManager::Instance()->currTimeDay == TimeDay::Day;
    for (const Ref<Object>& one : activeOnDay) one->SetActive(isDay);
    // This list comes second, so an object in both follows the night rule.
    for (const Ref<Object>& one : activeOnNight) one->SetActive(!isDay);
}
