#pragma once

#include "engine/World.h"

/// Two sets of objects of which one shows. Absent entries are skipped.
struct ObjectsToActivateDeactivate {
    RECORD(ObjectsToActivateDeactivate);
    std::vector<engine::Ref<engine::Object>> objectsToActivate;
    std::vector<engine::Ref<engine::Object>> objectsToDeactivate;

    /// True shows the first set and hides the second; false the reverse.
    void ActivateDeactivateObjects(bool isActive) const;
    void DeactivateAllObjects() const;
};
