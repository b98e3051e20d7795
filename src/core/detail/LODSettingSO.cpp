/*
 * Finds the cull setting for a size by linear search. The first match wins, and the pointer leads
 * into `container`, so changing that vector may invalidate it.
 */
#include "core/detail/LODSettingSO.h"

DESCRIBE(LODSettingContainer) {
    FIELDS(id, cullLODGroup);
}
DESCRIBE(LODSettingSO) {
    FIELDS(container);
}

const LODGroupPlatform* LODSettingSO::GetLODGroupPlatform(LODTypeID id) const {
    for (const LODSettingContainer& one : container) {
        if (one.id == id) return &one.cullLODGroup;
    }
    return nullptr;
}
