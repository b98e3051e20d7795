// How far away things turn into simpler ones and vanish: one set of numbers for the whole scene.
#pragma once

#include "core/SceneInstance.h"

/// A share of the picture's height, in percent. The phone's is the one in use.
struct LODGroupPlatform {
    RECORD(LODGroupPlatform);
    float lODGroupCullPC = 0;
    float lODGroupCullMobile = 0;
};

class LODGroupManager : public SceneInstance<LODGroupManager> {
    COMPONENT(LODGroupManager, SceneInstance);

  public:
    // Below "cull" a thing vanishes, below "level 1" it shows its last level.
    LODGroupPlatform enemyCullLODGroup, enemyLevel1LODGroup;
    LODGroupPlatform pedistrianCullLODGroup, pedistrianLevel1LODGroup;
    LODGroupPlatform generalCullLODGroup;
};
