// The way to the stories of a scene: they are below its object, where {"templates": "stories"} puts one of each.
//
//     StoryReferenceManager::Instance()->GetStoryInstance("story1")
#pragma once

#include "characters/PersonHold.h"
#include "core/SceneInstance.h"
#include "player/PlayerHold.h"
#include "quests/QuestMarkableIDEnum.h"

class BaseStorySceneInstance;
struct QuestExecutions;
class QuestMarkableScript;

class StoryReferenceManager : public SceneInstance<StoryReferenceManager> {
    COMPONENT(StoryReferenceManager, SceneInstance);

  public:
    std::vector<Ref<Object>> objectsToDeactivateDuringTimeline;  ///< what must not be seen in cutscenes without players
    Ref<Object> partCompleteScreen;   ///< the picture at the end of a part
    float partCompleteScreenDur = 3;  ///< seconds
    std::vector<Ref<QuestMarkableScript>> markableTargetsList;

    std::vector<Ref<BaseStorySceneInstance>> AllStories() const;
    /// Empty when there is none.
    Ref<BaseStorySceneInstance> GetStoryInstance(const std::string& storyID) const;
    /// By its very class: one that derives from it is another story.
    template <class T>
    Ref<T> GetStoryInstance() const {
        return Ref<T>(static_cast<T*>(OfClass(T::StaticType()).GetUnchecked()));
    }
    void SetStoryInitialize(const std::string& storyID, const std::string& questID) const;
    /// For trying stories out: all before this quest is done, and its story begins there.
    void SkipTo(std::string questID);
    void SetObjectDuringTimeline(bool isActive);
    /// Where a story's marker target stands, if it is switched on itself.
    Ref<Object> GetMarkablePos(QuestMarkableIDEnum e) const;
    /// Where the player has to go for a quest, as its story says.
    static Ref<Object> GoalOf(const std::string& questID);
    /// What there is to do for it now, perhaps behind a way that no path leads through.
    static std::vector<Ref<Object>> SpotsOf(const std::string& questID);
    static const QuestExecutions* RecordOf(const std::string& questID);  ///< null when no story here has one
    void ShowPartCompleteImage(bool changeBGM);
    /// A cutscene with actors of its own begins; none: it is over.
    void SetCutscene(Ref<Object> cutscene);

  protected:
    void OnLateUpdate() override;

  private:
    Ref<Component> OfClass(const TypeInfo& type) const;
    std::vector<PersonHold> acted_;      ///< those whom a cutscene's actors play
    std::vector<PersonHold> strollers_;  ///< those whom nobody needs, while a cutscene plays
    std::string marked_;                 ///< the quest that the player follows
    PlayerHold picture_;                 ///< while partCompleteScreen covers the town
};
