/*
 * Compares the loaded scenes with a list of names to decide whether something may exist, and
 * whether a load or unload has ended that.
 */
#include "core/ScenePermission.h"

#include <algorithm>

static bool IsListed(const std::vector<std::string>& scenes, const std::string& name) {
    return !name.empty() && std::find(scenes.begin(), scenes.end(), name) != scenes.end();
}

bool ScenePermission::Allows(AllowPermissionEnum permission, const std::vector<std::string>& scenes) {
    bool listedOneLoaded = false;
    for (const std::string& loaded : engine::TheWorld().LoadedScenes()) listedOneLoaded |= IsListed(scenes, loaded);
    // One listed scene among several loaded ones is enough. With an empty list, a black list
    // allows everything and a white list nothing.
    return listedOneLoaded == (permission == AllowPermissionEnum::WhiteList);
}

bool ScenePermission::EndsWithLoad(AllowPermissionEnum permission, const std::vector<std::string>& scenes,
                                   const std::string& loaded, engine::LoadMode mode) {
    if (permission == AllowPermissionEnum::BlackList) return IsListed(scenes, loaded);
    return mode == engine::LoadMode::Single && !Allows(permission, scenes);
}

bool ScenePermission::EndsWithUnload(AllowPermissionEnum permission, const std::vector<std::string>& scenes) {
    // An unload brings no listed scene in, so it can't end what a black list allowed.
    return permission == AllowPermissionEnum::WhiteList && !Allows(permission, scenes);
}
