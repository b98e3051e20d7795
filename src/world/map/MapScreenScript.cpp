#include "world/map/MapScreenScript.h"

#include "persistence/OfflineDataManager.h"
#include "quests/QuestManager.h"
#include "quests/QuestNPC.h"
#include "ui/GameUIScreensManager.h"

DESCRIBE(MapScreenScript) {
    OPERATIONS(ClearMapMarker);
}

static void Mark(const std::string& questID) {
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    hub->playerMarkerPos = Vec3(-1, -1, -1);
    hub->playerMarkerSceneNameLocation.clear();
    hub->playerMarkedQuestID = questID;
}

void MapScreenScript::Init() {
    const std::string& marked = OfflineDataManager::Instance()->playerMarkedQuestID;
    if (marked.empty() || QuestManager::Instance()->IsCompletedQuestClaimed(marked)) return;
    GameUIScreensManager::Instance()->SetMarkedQuestHUD(marked);
}

void MapScreenScript::SetMapMarkerForQuest(const QuestNPC& targetQuest) {
    Mark(targetQuest.QuestID);
    GameUIScreensManager::Instance()->SetMarkedQuestHUD(targetQuest.QuestID);
}

void MapScreenScript::ClearMapMarker() {
    Mark("");
    GameUIScreensManager::Instance()->ClearMarkedQuestHUD();
}
