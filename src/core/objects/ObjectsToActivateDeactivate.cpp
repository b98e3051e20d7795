/*
 * Shows one list while hiding the other, or hides both, through one shared helper.
 */
#include "core/objects/ObjectsToActivateDeactivate.h"

DESCRIBE(ObjectsToActivateDeactivate) {
    FIELDS(objectsToActivate, objectsToDeactivate);
}

static void Show(const std::vector<engine::Ref<engine::Object>>& objects, bool shown) {
    for (const auto& object : objects) {
        if (object) object->SetActive(shown);
    }
}

void ObjectsToActivateDeactivate::ActivateDeactivateObjects(bool isActive) const {
    Show(objectsToActivate, isActive);
    // Goes last, so an object in both lists ends up hidden for true and shown for false.
    Show(objectsToDeactivate, !isActive);
}

void ObjectsToActivateDeactivate::DeactivateAllObjects() const {
    Show(objectsToActivate, false);
    Show(objectsToDeactivate, false);
}
