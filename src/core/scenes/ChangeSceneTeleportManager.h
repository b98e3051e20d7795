#pragma once

#include "core/SceneInstance.h"

class OnTriggerChangeSceneTeleport;

/// The teleporters below it, in their order in the tree.
class ChangeSceneTeleportManager : public SceneInstance<ChangeSceneTeleportManager> {
    COMPONENT(ChangeSceneTeleportManager, SceneInstance);

  public:
    /// Where somebody coming from that scene arrives: at the teleporter that leads back there, else at the
    /// first one, unless that isn't wanted.
    Ref<Object> GetTeleportPosition(const std::string& originSceneName, bool returnNullIfNotFound) const;

    /// Where to go in this scene to get to that one; none when nothing leads there.
    Ref<Object> WayTo(const std::string& sceneName) const;

  protected:
    void OnCreated() override;

  private:
    std::vector<Ref<OnTriggerChangeSceneTeleport>> teleporters;
};
