/*
 * Arms the marker's trigger after a delay, and clears the mark once the player enters it.
 */
#include "world/map/MapMarkerScript.h"

#include "engine/Tween.h"
#include "engine/physics/Collider.h"
#include "world/map/MapScreenScript.h"

DESCRIBE(MapMarkerScript) {
    FIELDS(coll, armDelay);
}

void MapMarkerScript::SetTrigger(bool active) {
    // A delay still running from an earlier call would switch the trigger on even after
    // SetTrigger(false).
    Tween::Cancel(std::exchange(ltID, -1));
    coll->SetEnabled(false);
    if (active) ltID = Tween::Later(Ref<Object>(object()), armDelay, [this] { coll->SetEnabled(true); }).Id();
}

void MapMarkerScript::OnTriggerEnter(Ref<Collider> other) {
    if (other->object()->tag == "Player") MapScreenScript::Instance()->ClearMapMarker();
}
