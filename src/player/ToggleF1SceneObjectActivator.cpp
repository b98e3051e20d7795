/*
 * Passes the player's F1 event on to a list of scene objects, so that they are active just when
 * the HUD shows.
 */
#include "player/ToggleF1SceneObjectActivator.h"

#include "player/PlayerScript.h"

DESCRIBE(ToggleF1SceneObjectActivator) {
    FIELDS(sceneObjects);
}

void ToggleF1SceneObjectActivator::OnEnabled() {
    if (!PlayerScript::HasInstance()) return;  // they may wake later in the same scene
    // OnStarted runs this too, so any earlier entry goes first; otherwise F1Toggled could stand in
    // the event twice.
    PlayerScript::Instance()->OnF1Toggle.RemoveAll(this);
    PlayerScript::Instance()->OnF1Toggle.Add(this, &ToggleF1SceneObjectActivator::F1Toggled);
}

void ToggleF1SceneObjectActivator::OnDisabled() {
    if (PlayerScript::HasInstance()) PlayerScript::Instance()->OnF1Toggle.Remove(this, &ToggleF1SceneObjectActivator::F1Toggled);
}

void ToggleF1SceneObjectActivator::F1Toggled(bool hudShows) {
    for (const Ref<Object>& object : sceneObjects) {
        if (object) object->SetActive(hudShows);
    }
}
