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
    if (returnNullIfNotFound || teleporters.empty()) return nullptr;
    return teleporters[0]->spawnAbisTeleportPos;
}
