// Loads a scene and tells how far it is.
#pragma once

#include "engine/World.h"

using namespace engine;

class SceneChanger : public Component {
    COMPONENT(SceneChanger, Component);

  public:
    std::string _sceneName;  ///< when none is given
    bool _loadAsync = true;
    Event<> onStartChangingScene;
    Event<float> onAsyncProgress;  ///< 0 to 1; SceneLoadManager.CheckLoadAsync

    void ChangeScene(std::string sceneName);

  private:
    Routine Load(std::string sceneName);
    std::shared_ptr<SceneLoad> _loadSceneAsyncOp;
};
