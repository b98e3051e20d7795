/*
 * Copies cull heights from the scene's LODGroupManager into the DetailLevels of this object when
 * it starts. LODType picks which of the manager's settings apply and whether one or two levels
 * change. The rest of the levels keep the heights they had.
 */
#include "core/detail/LODGroupSetting.h"

#include "core/detail/LODGroupManager.h"
#include "engine/Log.h"
#include "engine/render/DetailLevels.h"

DESCRIBE(LODGroupSetting) {
    FIELDS(LODType);
}

void LODGroupSetting::OnStarted() {
    Ref<LODGroupManager> manager = LODGroupManager::Instance();
    if (!manager) {
        log::Error("LODGroupManager NOT FOUND");
        return;
    }
    Ref<DetailLevels> group = Get<DetailLevels>();
    std::vector<DetailLevel> levels = group->GetLevels();
    // `fromEnd` 1 is the last level: below its height the thing vanishes.
    auto set = [&](size_t fromEnd, const LODGroupPlatform& percent) {
        // Counts from the end, so with three levels `fromEnd` 2 is index 1. An object with fewer
        // levels than that skips the step.
        if (levels.size() >= fromEnd) levels[levels.size() - fromEnd].screenHeight = percent.lODGroupCullMobile / 100;
    };
    switch (LODType) {
        case LODTypeEnum::General: set(1, manager->generalCullLODGroup); break;
        case LODTypeEnum::Pedestrian:
            set(1, manager->pedistrianCullLODGroup);
            set(2, manager->pedistrianLevel1LODGroup);
            break;
        case LODTypeEnum::Enemy:
            set(1, manager->enemyCullLODGroup);
            set(2, manager->enemyLevel1LODGroup);
            break;
    }
    // `levels` is a copy, so the new heights take effect only once handed back.
    group->SetLevels(levels);
    group->RecalculateBounds();
}
