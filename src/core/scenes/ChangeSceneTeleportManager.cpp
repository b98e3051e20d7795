/*
 * Collects the teleporters below it once, at creation, and searches that list by scene name. One
 * search gives the spot for an arrival, the other the object to head for on the way out.
 */
#include "core/scenes/ChangeSceneTeleportManager.h"

#include "core/scenes/OnTriggerChangeSceneTeleport.h"

DESCRIBE(ChangeSceneTeleportManager) {}

void ChangeSceneTeleportManager::OnCreated() {
    SceneInstance::OnCreated();
    teleporters = object()->GetAllInChildren<OnTriggerChangeSceneTeleport>(true);
}

Ref<Object> ChangeSceneTeleportManager::GetTeleportPosition(const std::string& originSceneName,
                                                            bool returnNullIfNotFound) const {
    for (const auto& teleporter : teleporters) {
        if (teleporter && teleporter->_sceneName == originSceneName) return teleporter->spawnAbisTeleportPos;
    }
    // With teleporters to A and B, somebody from C gets A's spot, or null if the caller asked for
    // that.
    if (returnNullIfNotFound || teleporters.empty()) return nullptr;
    return teleporters[0]->spawnAbisTeleportPos;
}

Ref<Object> ChangeSceneTeleportManager::WayTo(const std::string& sceneName) const {
    // With several teleporters the answer is the arrival spot of the matching one, not the
    // teleporter itself.
    if (teleporters.size() != 1) return GetTeleportPosition(sceneName, true);
    return teleporters[0] ? Ref<Object>(teleporters[0]->object()) : nullptr;  // the only way out leads everywhere
}
