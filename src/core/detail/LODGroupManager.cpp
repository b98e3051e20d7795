/*
 * Holds no logic, just the field lists of the scene's detail thresholds.
 */
#include "core/detail/LODGroupManager.h"

DESCRIBE(LODGroupPlatform) {
    FIELDS(lODGroupCullPC, lODGroupCullMobile);
}
DESCRIBE(LODGroupManager) {
    FIELDS(enemyCullLODGroup, enemyLevel1LODGroup, pedistrianCullLODGroup, pedistrianLevel1LODGroup, generalCullLODGroup);
}
