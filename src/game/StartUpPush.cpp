// The second start-up barrier: every manager of a scene receives its part of the save when the scene starts.
#include "core/GameManager.h"
#include "events/DayNightManager.h"
#include "persistence/OfflineDataManager.h"
#include "platform/Analytics.h"
#include "quests/QuestManager.h"

void GameManager::OnStarted() {
    // The save may have been read in an earlier scene; then the managers get their data at once,
    // without a wait.
    if (OfflineDataManager::Instance()->hasFinishedLoadSaveFile) {
        Initialize();
    } else {
        StartRoutine(InitializeWhenSaveIsRead());
    }
    Analytics::Get().Initialise();
}

Routine GameManager::InitializeWhenSaveIsRead() {
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    co_await Until([hub] { return hub->hasFinishedLoadSaveFile; });
    Initialize();
}

// For a manager made after the scene's own load. Before that it does nothing, because Initialize
// will reach the newcomer too.
void core::LoadMadeManager() {
    if (GameManager::HasInstance() && GameManager::Instance()->isFinishLoading) {
        ISaved::LoadNew(*OfflineDataManager::Instance());
    }
}

void core::LoadBareManager(Component& made) {
    // Marked as bare before the load, so that the manager knows it when its data arrives.
    if (auto* saved = dynamic_cast<ISaved*>(&made)) saved->IsBare();
    LoadMadeManager();
}

void GameManager::Initialize() {
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    // Forgotten first, so that LoadNew serves the managers of this scene afresh.
    ISaved::ForgetLoads();
    ISaved::LoadNew(*hub);
    isFinishLoading = true;
    if (DayNightManager::HasInstance()) {
        // The area must be set before PlaySceneBGM, which is also called at each start of day and
        // night.
        currBGMAreaEnum = thisSceneDefaultBGMArea;
        PlaySceneBGM();
        DayNightManager::Instance()->OnDayStartEvent.Add(this, &GameManager::PlaySceneBGM);
        DayNightManager::Instance()->OnNightStartEvent.Add(this, &GameManager::PlaySceneBGM);
    }
    CompensateOnce();
    TellThoseWhoStay();
}

/// Players who had finished that quest before its reward existed may take the money once.
void GameManager::CompensateOnce() {
    constexpr const char *kChecked = "KompensasiBlueprintCheckOnce", *kCanTake = "KompensasiBlueprintCanTakeMoney";
    // Leaves no marker, so a later scene with quests can still make the check.
    if (!QuestManager::HasInstance()) return;
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    if (hub->HasMarker(kChecked)) return;
    if (QuestManager::Instance()->IsCompletedQuestClaimed("Story4-26")) hub->AddMarker(kCanTake);
    // Set whatever the answer was: a reward claimed after this check gives no right to the money.
    hub->AddMarker(kChecked);
    hub->MarkSaveIsRequired();
}
