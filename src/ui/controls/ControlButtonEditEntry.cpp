/*
 * Lets a button of the layout editor be picked and moved. A press reports it to the
 * ControlSetupMenu among its parents, which calls ChangeObject to mark it, and drags then set its
 * position.
 */
#include "ui/controls/ControlButtonEditEntry.h"

#include "ui/controls/ControlSetupMenu.h"

DESCRIBE(ControlButtonEditEntry) {
    FIELDS(_boundingBox, selectedObject, deselectedObject);
}

void ControlButtonEditEntry::ChangeObject(bool selected) {
    if (selectedObject) selectedObject->SetActive(selected);
    if (deselectedObject) deselectedObject->SetActive(!selected);
}

void ControlButtonEditEntry::OnPointerDown(const PointerEvent&) {
    object()->GetInParents<ControlSetupMenu>()->SetCurrentSelectedControlButton(this);
}

void ControlButtonEditEntry::OnDrag(const PointerEvent& event) {
    // Tests the pointer, not the button's edges: outside the box the button stays at its last
    // place.
    if (_boundingBox && !_boundingBox->Contains(event.position)) return;
    // On a screen canvas the world's positions are the screen's pixels.
    object()->SetPosition(Vec3(event.position, 0));
}
