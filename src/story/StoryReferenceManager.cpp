#include "story/StoryReferenceManager.h"

#include "story/BaseStorySceneInstance.h"

DESCRIBE(StoryReferenceManager) { FIELDS(allStorySceneInstance); }

Ref<BaseStorySceneInstance> StoryReferenceManager::GetStoryInstance(const std::string& storyID) const {
    for (const Ref<BaseStorySceneInstance>& story : allStorySceneInstance) {
        if (story && story->storyID == storyID) return story;
    }
    return {};
}

void StoryReferenceManager::SetStoryInitialize(const std::string& storyID, const std::string& questID) const {
    if (Ref<BaseStorySceneInstance> story = GetStoryInstance(storyID)) story->InitializeStory(questID);
}
