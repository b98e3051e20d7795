// The one mark that the player follows: a quest, or a point of the map. It is kept in the save, and shown again in
// each scene.
//     MapScreenScript          what is marked
//     MapStuffSceneInstance    what a scene has for it: the next three
//     MapMarkerScript          stands at a marked point
//     MapMarkerPathAgentScript the trail that leads there
//     MapPicture               the scene from above
//     MapView                  a part of that picture on the screen: MapBoard is the large one, Minimap the small one
//     MarkablePlaceScript      a place with a name on the map
#pragma once

#include <optional>

#include "core/SceneInstance.h"
#include "persistence/ISaved.h"

struct QuestNPC;

class MapScreenScript : public SceneInstance<MapScreenScript>, public ISaved {
    COMPONENT(MapScreenScript, SceneInstance);

  public:
    /// The start-up push: shows the mark that was saved.
    void Init();
    void SetMapMarkerForQuest(const QuestNPC& targetQuest);
    /// A quest that is marked keeps the trail until it is cleared.
    void SetMapMarkerOnClickMap(Vec3 pos);
    void ClearMapMarker();
    /// Shows marker and trail as the save has them.
    void SetMapMarkerPos();

    static bool IsQuestMarked();
    /// Where the mark lies in this scene, none when nothing here is marked.
    std::optional<Vec3> Goal() const;

    SaveTurn Turn() const override { return SaveTurn::Map; }
    void LoadFrom(OfflineDataManager&) override;
};
