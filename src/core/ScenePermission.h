// In which scenes something that outlives scene changes may exist.
#pragma once

#include <string>
#include <vector>

#include "engine/World.h"

/// BlackList: allowed unless a listed scene is loaded. WhiteList: allowed only while a listed scene is loaded.
ENUM(AllowPermissionEnum, BlackList = 0, WhiteList = 1);

struct ScenePermission {
    /// Against the scenes loaded now.
    static bool Allows(AllowPermissionEnum permission, const std::vector<std::string>& scenes);
    /// Whether something allowed so far must go now that `loaded` was loaded. A black list acts on
    /// additive loads too, a white list only when the load replaced all other scenes.
    static bool EndsWithLoad(AllowPermissionEnum permission, const std::vector<std::string>& scenes,
                             const std::string& loaded, engine::LoadMode mode);
    /// The same when a scene was unloaded.
    static bool EndsWithUnload(AllowPermissionEnum permission, const std::vector<std::string>& scenes);
};
