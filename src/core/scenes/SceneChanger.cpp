/*
 * Loads a scene directly, or in a routine that reports progress each frame. The pending operation
 * doubles as the busy flag: while it is set, ChangeScene turns further requests down.
 */
#include "core/scenes/SceneChanger.h"

#include "engine/Log.h"

DESCRIBE(SceneChanger) {
    FIELDS(_sceneName, _loadAsync, onStartChangingScene, onAsyncProgress);
    OPERATIONS(ChangeScene);
}

void SceneChanger::ChangeScene(std::string sceneName) {
    if (_loadSceneAsyncOp) {
        log::Warning("There's already a scene load async");
        return;
    }
    if (sceneName.empty()) sceneName = _sceneName;
    onStartChangingScene();
    if (_loadAsync) {
        StartRoutine(Load(std::move(sceneName)));
    } else {
        TheWorld().LoadScene(sceneName);
    }
}

Routine SceneChanger::Load(std::string sceneName) {
    _loadSceneAsyncOp = TheWorld().LoadSceneLater(sceneName);
    while (!_loadSceneAsyncOp->done && !_loadSceneAsyncOp->failed) {
        // Held below 1, because listeners take 1 as the arrival and the scene isn't done yet.
        onAsyncProgress(std::min(_loadSceneAsyncOp->progress, 0.99f));
        co_await NextFrame();
    }
    // Cleared before the final report, so a listener may start the next change from it.
    _loadSceneAsyncOp.reset();
    // Also when there is no such scene: the player gets back control where they are.
    onAsyncProgress(1);
}
