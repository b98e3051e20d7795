// The one mark that the player follows: a quest, or a point of the map. It is kept in the save.
#pragma once

#include "core/SceneInstance.h"

struct QuestNPC;

class MapScreenScript : public SceneInstance<MapScreenScript> {
    COMPONENT(MapScreenScript, SceneInstance);

  public:
    /// The start-up push: shows the mark that was saved.
    void Init();
    void SetMapMarkerForQuest(const QuestNPC& targetQuest);
    void ClearMapMarker();
};
