// The way to the stories of a scene.
#pragma once

#include "core/SceneInstance.h"

class BaseStorySceneInstance;

class StoryReferenceManager : public SceneInstance<StoryReferenceManager> {
    COMPONENT(StoryReferenceManager, SceneInstance);

  public:
    std::vector<Ref<BaseStorySceneInstance>> allStorySceneInstance;

    /// Empty when there is none.
    Ref<BaseStorySceneInstance> GetStoryInstance(const std::string& storyID) const;
    void SetStoryInitialize(const std::string& storyID, const std::string& questID) const;
};
