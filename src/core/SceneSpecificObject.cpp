/*
 * Checks when it wakes, and again at scene loads and unloads, whether the scene list permits its
 * object, and destroys the object if not. It listens for scene changes only once that first check
 * has passed.
 */
#include "core/SceneSpecificObject.h"

DESCRIBE(SceneSpecificObject) {
    FIELDS(scenePermission, sceneSelection);
}

void SceneSpecificObject::OnCreated() {
    if (IsSingletonAllowed()) {
        SubOrUnsubEvent(true);
    } else {
        object()->Destroy();
    }
}

void SceneSpecificObject::SubOrUnsubEvent(bool sub) {
    World& world = TheWorld();
    if (sub) {
        world.onSceneLoaded.Add(this, &SceneSpecificObject::SceneLoaded);
        world.onSceneUnloaded.Add(this, &SceneSpecificObject::SceneUnloaded);
    } else {
        world.onSceneLoaded.Remove(this, &SceneSpecificObject::SceneLoaded);
        world.onSceneUnloaded.Remove(this, &SceneSpecificObject::SceneUnloaded);
    }
}

void SceneSpecificObject::SceneLoaded(std::string scene, LoadMode mode) {
    if (ScenePermission::EndsWithLoad(scenePermission, sceneSelection, scene, mode)) object()->Destroy();
}

// The unloaded scene's name isn't needed, since the check looks at the scenes that are still
// loaded.
void SceneSpecificObject::SceneUnloaded(std::string) {
    if (ScenePermission::EndsWithUnload(scenePermission, sceneSelection)) object()->Destroy();
}
