/*
 * Undoes a trial scene on leaving: the shared data becomes a new game, then the stored progress is
 * loaded over it.
 */
#include "game/Rehearsal.h"

#include "persistence/OfflineDataManager.h"
#include "quests/QuestManager.h"

DESCRIBE(Rehearsal) {}

bool IsProgressKept() { return !QuestManager::IsTutorialRunning() && !Rehearsal::HasInstance(); }

void Rehearsal::OnDestroyed() {
    if (!OfflineDataManager::HasInstance()) return;
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    PlayerData_Storage fresh = PlayerData_Storage::NewGame();
    fresh.fullScreen = hub->fullScreen;
    // Replaces only the PlayerData_Storage part; the manager's other members stay.
    static_cast<PlayerData_Storage&>(*hub) = std::move(fresh);
    hub->LoadPreferenceDataOffline();
    hub->onProgressReplaced();
}
