/*
 * Follows the aim with a ray while switched on, puts an outline on the thing that is hit and
 * destroys that thing when the delete key is pressed. The selected object and its marker belong
 * together: both are set in UpdateSelectedObject and both are dropped in ResetSelectedObject.
 */
#include "interaction/building/ObjectRemover.h"

#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/render/Outline.h"
#include "interaction/building/ObjectPlacer.h"
#include "interaction/building/ObjectSelector.h"

namespace BuildSystem {

DESCRIBE(ObjectRemover) {
    FIELDS(cam, hitLayers, ignoredTags, maxHitDistance, removeInScreenCenter, shouldDisablePlacer, outlineColor, Toggle_Key,
           Delete_key);
    OPERATIONS(Activate, deleteSelectedObject);
}

void ObjectRemover::OnStarted() {
    if (!cam) cam = Camera::Main();
    if (!cam) log::Warning("Missing Camera, please add one");
}

void ObjectRemover::OnUpdate() {
    // Read before the early return, since this key also has to switch the tool on.
    if (Input::WasPressed(Toggle_Key)) Activate(!isEnabled);
    if (!isEnabled || !cam) return;
    UpdateSelectedObject();
    if (Input::WasPressed(Delete_key)) deleteSelectedObject();
}

void ObjectRemover::Activate(bool val) {
    isEnabled = val;
    // Switching off only drops the selection; the placer and the menu are not brought back.
    if (!val) return ResetSelectedObject();
    if (!shouldDisablePlacer) return;
    if (Ref<ObjectPlacer> placer = Get<ObjectPlacer>()) placer->Toggle(false);
    if (Ref<ObjectSelector> menu = Get<ObjectSelector>()) menu->Toggle(false);
}

void ObjectRemover::UpdateSelectedObject() {
    Ray aim = removeInScreenCenter ? Ray{cam->object()->Position(), cam->object()->Forward()}
                                   : cam->ScreenToRay(Input::PointerPosition());
    Hit hit = Physics::CastRay(aim.origin, aim.direction, maxHitDistance, hitLayers);
    if (!hit) return ResetSelectedObject();
    bool stays = std::find(ignoredTags.begin(), ignoredTags.end(), hit.object->tag) != ignoredTags.end();
    // While the aim rests on one thing its outline stays; without the second test it would be
    // destroyed and added anew each frame.
    if (stays || hit.object == selected_object) return;
    ResetSelectedObject();
    selected_object = hit.object;
    marker = selected_object->Add<Outline>();
    marker->color = outlineColor;
}

void ObjectRemover::ResetSelectedObject() {
    if (marker) TheWorld().DestroyNow(marker);
    selected_object = nullptr;
}

void ObjectRemover::deleteSelectedObject() {
    if (!selected_object) return;
    log::Info("Removed {}", selected_object->name);
    selected_object->Destroy();
    ResetSelectedObject();
}

}  // namespace BuildSystem
