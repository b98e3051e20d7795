/*
 * Keeps two separate entries for each ID in the offline data: a float for the points and a marker
 * for being done. Neither sets the other, so callers compare the points with kEnough and call
 * Complete themselves.
 */
#include "world/eastereggs/EasterEggSave.h"

#include "persistence/OfflineDataManager.h"

bool EasterEggSave::IsComplete(const std::string& easterEggID) { return OfflineDataManager::Instance()->HasMarker(easterEggID); }

void EasterEggSave::Complete(const std::string& easterEggID) {
    // A repeated call asks for no further save, so callers may complete an ID at every start.
    if (IsComplete(easterEggID)) return;
    OfflineDataManager::Instance()->AddMarker(easterEggID);
    OfflineDataManager::Instance()->MarkSaveIsRequired();
}

float EasterEggSave::Points(const std::string& easterEggID) {
    return OfflineDataManager::Instance()->LoadGenericFloatWithId(easterEggID);
}

void EasterEggSave::SavePoints(const std::string& easterEggID, float points) {
    OfflineDataManager::Instance()->SaveGenericFloatWithId(easterEggID, points);
    OfflineDataManager::Instance()->MarkSaveIsRequired();
}
