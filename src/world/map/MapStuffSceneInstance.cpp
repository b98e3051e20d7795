/*
 * Registers the three references through which the map code reaches a scene's objects.
 */
#include "world/map/MapStuffSceneInstance.h"

#include "world/map/MapMarkerPathAgentScript.h"
#include "world/map/MapMarkerScript.h"
#include "world/map/MapPicture.h"

DESCRIBE(MapStuffSceneInstance) {
    FIELDS(mapMarker, markerAgent, picture);
}
