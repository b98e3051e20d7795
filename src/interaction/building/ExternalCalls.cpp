/*
 * Connects test buttons to the object placer and the selector, and logs their events. Its own
 * flags remember which modes were chosen; each switch changes a flag, passes the choice on and
 * rewrites the labels. Both references must be set before the start, since they are used
 * unchecked.
 */
#include "interaction/building/ExternalCalls.h"

#include "engine/input/Input.h"
#include "engine/ui/Text.h"
#include "interaction/building/ObjectPlacer.h"
#include "interaction/building/ObjectSelector.h"

namespace BuildSystem {

DESCRIBE(ExternalCalls) {
    FIELDS(op, os, buttons, opText, osText, placeText, rotationText, hideKey);
    OPERATIONS(ToggleOP, ToggleOS, ToggleEnableOP, ToggleEnableOS, SwapPlaceMode, SwapRotationMode);
}

void ExternalCalls::OnStarted() {
    op->OnGhostObjectCreation.Add(this, [] { log::Info("Created ghost"); });
    op->OnGhostObjectDestroy.Add(this, [] { log::Info("Deleted ghost"); });
    op->OnGhostObjectPlace.Add(this, [] { log::Info("Placed Item"); });
    os->OnItemSelect.Add(this, [](int index) { log::Info("Selected: {}", index); });
    os->OnMenuToggle.Add(this, [](bool open) { log::Info("Selection menu is active: {}", open); });
    os->OnMenuCollapse.Add(this, [](bool collapsed) { log::Info("Selection menu is collapsed: {}", collapsed); });
    ShowTexts();
}

void ExternalCalls::OnUpdate() {
    if (Input::WasPressed(hideKey)) buttons->SetActive(!buttons->IsActiveSelf());
}

// Each label names what the next press will do, not the present state: while the placer is enabled
// it reads "Disable Obj Placer".
void ExternalCalls::ShowTexts() {
    opText->text = opStatus ? "Disable Obj Placer" : "Enable Obj Placer";
    osText->text = osStatus ? "Disable Obj Selector" : "Enable Obj Selector";
    placeText->text = placeForward ? "To TPS mode" : "To FPS mode";
    rotationText->text = snapRotation ? "To Face me Rot" : "To Snap Rot";
}

void ExternalCalls::ToggleOP() { op->Toggle(); }
// The selector is asked whether it is open, so the button stays right when the menu was opened or
// closed by other means.
void ExternalCalls::ToggleOS() { os->Toggle(!os->IsOpen()); }

void ExternalCalls::ToggleEnableOP() {
    opStatus = !opStatus;
    op->Enable(opStatus);
    ShowTexts();
}

void ExternalCalls::ToggleEnableOS() {
    osStatus = opStatus = !osStatus;
    os->Enable(osStatus);
    ShowTexts();
}

void ExternalCalls::SwapPlaceMode() {
    placeForward = !placeForward;
    op->SetPlaceMode(placeForward ? PlaceMode::screenCenter : PlaceMode::mousePos);
    ShowTexts();
}

void ExternalCalls::SwapRotationMode() {
    // The mode is chosen from the flag's old value, before the flip: from true it goes to
    // facePlacer, the flag becomes false and the label offers snap.
    op->SetRotaionMode(snapRotation ? RotationMode::facePlacer : RotationMode::snap);
    snapRotation = !snapRotation;
    ShowTexts();
}

}  // namespace BuildSystem
