/*
 * Saves to the local file alone when triggered, after the base class has run, and shows the loader
 * for two seconds.
 */
#include "persistence/OnTriggerSave.h"

#include "persistence/OfflineDataManager.h"
#include "ui/UIUtilityManager.h"

DESCRIBE(OnTriggerSave) {}

void OnTriggerSave::Execute() {
    constexpr float kLoaderShown = 2;  // seconds
    TriggerEventBaseClass::Execute();
    OfflineDataManager::Instance()->SaveAllData(false, true);
    UIUtilityManager::Instance()->StartLoaderScreen(kLoaderShown, "", {}, true);
}
