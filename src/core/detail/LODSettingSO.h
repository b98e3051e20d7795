// Distances by size of things.
#pragma once

#include "core/detail/LODGroupManager.h"

/// From very large to very small.
ENUM(LODTypeID, SangatBesar = 0, Besar = 1, Medium = 2, Kecil = 3, SangatKecil = 4);

struct LODSettingContainer {
    RECORD(LODSettingContainer);
    LODTypeID id = LODTypeID::SangatBesar;
    LODGroupPlatform cullLODGroup;
};

class LODSettingSO : public DataAsset {
    DATA_ASSET(LODSettingSO, DataAsset);

  public:
    std::vector<LODSettingContainer> container;
    /// Null when there is none.
    const LODGroupPlatform* GetLODGroupPlatform(LODTypeID id) const;
};
