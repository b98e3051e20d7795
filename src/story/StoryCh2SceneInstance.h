#pragma once

#include "story/BaseStorySceneInstance.h"

/// The smile tax: the second chapter. A clerk vanishes, and three boxes tick.
class StoryCh2SceneInstance : public BaseStorySceneInstance {
    COMPONENT(StoryCh2SceneInstance, BaseStorySceneInstance);

  public:
    void SetAchievement();
};
