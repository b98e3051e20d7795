/*
 * Keeps the one mark in the save data and makes the scene show it. The setters write to
 * OfflineDataManager and then call SetMapMarkerPos, which switches marker and trail off and builds
 * them again from what is stored. A marked quest goes before a marked point there. Loading a save
 * takes the same way through Init, which first drops a quest that can no longer be followed.
 */
#include "world/map/MapScreenScript.h"

#include "core/scenes/ChangeSceneTeleportManager.h"
#include "persistence/OfflineDataManager.h"
#include "quests/QuestManager.h"
#include "quests/QuestNPC.h"
#include "ui/GameUIScreensManager.h"
#include "world/map/MapMarkerPathAgentScript.h"
#include "world/map/MapMarkerScript.h"
#include "world/map/MapStuffSceneInstance.h"

DESCRIBE(MapScreenScript) {
    OPERATIONS(ClearMapMarker);
}

// Points stored from a tap have height 0, so none of them can equal this one.
static const Vec3 kNoPoint(-1);

static void StorePoint(Vec3 point, const std::string& scene) {
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    hub->playerMarkerPos = point;
    hub->playerMarkerSceneNameLocation = scene;
}

static void StopGuide() {
    Ref<MapMarkerPathAgentScript> guide = MapStuffSceneInstance::Instance()->markerAgent;
    if (guide) guide->StopShowingDirection();
}

/// Where to show the marked point: at itself, or at the way to the scene in which it lies.
static std::optional<Vec3> PointInThisScene() {
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    const std::string& scene = hub->playerMarkerSceneNameLocation;
    if (scene == TheWorld().ActiveScene().name) {
        Vec3 point = hub->playerMarkerPos;
        return point == kNoPoint ? std::nullopt : std::optional(point);
    }
    if (!ChangeSceneTeleportManager::HasInstance()) return std::nullopt;
    // For a point in another scene the marker stands at the way that leads there; without such a
    // way nothing is shown.
    Ref<Object> way = ChangeSceneTeleportManager::Instance()->WayTo(scene);
    return way ? std::optional(way->Position()) : std::nullopt;
}

void MapScreenScript::Init() {
    const std::string& marked = OfflineDataManager::Instance()->playerMarkedQuestID;
    // Without the quests' data nobody can tell whether the marked one is done, so the mark is then
    // left as it is.
    const bool areQuestsHere = QuestManager::HasInstance() && !QuestManager::Instance()->QuestDatas.empty();
    const QuestData* quest = areQuestsHere ? QuestManager::Instance()->GetQuestData(marked) : nullptr;
    // One that was done during its last talk, or that the story no longer has.
    if (areQuestsHere && !marked.empty() && (!quest || quest->isClaimed)) return ClearMapMarker();
    SetMapMarkerPos();
    if (marked.empty()) return;
    GameUIScreensManager::Instance()->SetMarkedQuestHUD(marked);
}

void MapScreenScript::SetMapMarkerPos() {
    Ref<MapStuffSceneInstance> map = MapStuffSceneInstance::Instance();
    if (map->mapMarker) map->mapMarker->object()->SetActive(false);
    // Both go off before anything is decided, so that the early returns below leave nothing of the
    // former mark standing.
    StopGuide();
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    if (IsQuestMarked()) {
        const QuestNPC* quest = QuestManager::Instance()->GetQuestNPC(hub->playerMarkedQuestID);
        if (quest && quest->markableType == QuestMarkableTypeEnum::Markable && map->markerAgent) {
            // Given as moving: the trail looks for the quest's target again and again, as it may
            // change while the quest goes on.
            map->markerAgent->StartShowingDirection(*quest, true);
        }
        return;
    }
    if (hub->playerMarkerSceneNameLocation.empty() || !map->mapMarker) return;
    std::optional<Vec3> point = PointInThisScene();
    if (!point) return;
    Ref<Object> marker = map->mapMarker->object();
    // The marker keeps its own height, since the stored point has none.
    marker->SetPosition({point->x, marker->Position().y, point->z});
    marker->SetActive(true);
    // Armed only in the scene where the point lies. At a way to another scene the player has to
    // pass the marker, and the mark must outlast that.
    map->mapMarker->SetTrigger(hub->playerMarkerSceneNameLocation == TheWorld().ActiveScene().name);
    if (map->markerAgent) map->markerAgent->StartShowingDirection(marker, false);
}

void MapScreenScript::SetMapMarkerForQuest(const QuestNPC& targetQuest) {
    // Erases a marked point, so that it doesn't come back when the quest is cleared.
    StorePoint(kNoPoint, "");
    OfflineDataManager::Instance()->playerMarkedQuestID = targetQuest.QuestID;
    GameUIScreensManager::Instance()->SetMarkedQuestHUD(targetQuest.QuestID);
    SetMapMarkerPos();
}

// Leaves the quest's id alone: while a quest is marked the point is stored but not shown, and
// ClearMapMarker erases both.
void MapScreenScript::SetMapMarkerOnClickMap(Vec3 pos) {
    StorePoint({pos.x, 0, pos.z}, TheWorld().ActiveScene().name);
    SetMapMarkerPos();
}

void MapScreenScript::ClearMapMarker() {
    StorePoint(kNoPoint, "");
    OfflineDataManager::Instance()->playerMarkedQuestID.clear();
    GameUIScreensManager::Instance()->ClearMarkedQuestHUD();
    // With nothing stored any more this just switches marker and trail off.
    SetMapMarkerPos();
}

bool MapScreenScript::IsQuestMarked() { return !OfflineDataManager::Instance()->playerMarkedQuestID.empty(); }

// The marker stands for a marked point, or for the way to it. For a quest the marker is off and
// the end of the trail counts, unless the trail is still looking for one.
std::optional<Vec3> MapScreenScript::Goal() const {
    Ref<MapStuffSceneInstance> map = MapStuffSceneInstance::Instance();
    if (map->mapMarker && map->mapMarker->object()->IsActive()) return map->mapMarker->object()->Position();
    if (map->markerAgent && map->markerAgent->object()->IsActive() && map->markerAgent->HasTarget()) return map->markerAgent->Target();
    return std::nullopt;
}

void MapScreenScript::LoadFrom(OfflineDataManager&) { Init(); }
