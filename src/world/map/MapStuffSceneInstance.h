#pragma once

#include "core/SceneInstance.h"

class MapMarkerPathAgentScript;
class MapMarkerScript;
class MapPicture;

/// What a scene has for its map. A scene without one shows no map and no trail.
class MapStuffSceneInstance : public SceneInstance<MapStuffSceneInstance> {
    COMPONENT(MapStuffSceneInstance, SceneInstance);

  public:
    Ref<MapMarkerScript> mapMarker;
    Ref<MapMarkerPathAgentScript> markerAgent;
    Ref<MapPicture> picture;
};
