// Any object that removes itself when a loaded scene isn't one that its list allows.
#pragma once

#include "core/ScenePermission.h"

using namespace engine;

class SceneSpecificObject : public Component {
    COMPONENT(SceneSpecificObject, Component);

  public:
    AllowPermissionEnum scenePermission = AllowPermissionEnum::BlackList;
    std::vector<std::string> sceneSelection;

    bool IsSingletonAllowed() const { return ScenePermission::Allows(scenePermission, sceneSelection); }
    void SubOrUnsubEvent(bool sub);

  protected:
    void OnCreated() override;
    void OnDestroyed() override { SubOrUnsubEvent(false); }

  private:
    void SceneLoaded(std::string scene, LoadMode mode);
    void SceneUnloaded(std::string scene);
};
