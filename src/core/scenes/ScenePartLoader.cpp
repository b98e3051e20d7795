/*
 * Loads a scene on top of the current one when the player enters the zone and unloads it when
 * their last collider leaves. Count drives both; the loaded flag makes repeated calls harmless.
 */
#include "core/scenes/ScenePartLoader.h"

#include <algorithm>

#include "engine/physics/Collider.h"

DESCRIBE(ScenePartLoader) {
    FIELDS(_sceneToLoadName, OnLoad, OnUnload);
    OPERATIONS(LoadScene, UnloadScene);
}

void ScenePartLoader::OnStarted() {
    // The scene may be there already, and entering must not load it twice.
    _isLoaded = TheWorld().FindScene(_sceneToLoadName) != nullptr;
}

void ScenePartLoader::Count(const Ref<Collider>& other, int change) {
    if (!other || other->object()->tag != "Player") return;
    // Without the floor, a stray exit would give -1, and the next enter would only reach 0 and
    // unload.
    _enteredColl = std::max(0, _enteredColl + change);
    if (_enteredColl > 0) {
        LoadScene();
    } else {
        UnloadScene();
    }
}

void ScenePartLoader::LoadScene() {
    if (_isLoaded) return;
    OnLoad();
    if (_sceneToLoadName.empty()) {
        _isLoaded = true;
    } else if (!_runningLoadCoroutine.IsRunning()) {
        _runningLoadCoroutine = StartRoutine(Load());
    }
}

Routine ScenePartLoader::Load() {
    std::shared_ptr<SceneLoad> load = TheWorld().LoadSceneLater(_sceneToLoadName, LoadMode::Additive);
    co_await Until([load] { return load->done || load->failed; });
    _isLoaded = load->done;
    // If the player left during the load, UnloadScene did nothing, as the flag was still false;
    // this catches up.
    if (_enteredColl <= 0) UnloadScene();
}

void ScenePartLoader::UnloadScene() {
    if (!_isLoaded) return;
    OnUnload();
    if (!_sceneToLoadName.empty()) TheWorld().UnloadSceneLater(_sceneToLoadName);
    _isLoaded = false;
}
