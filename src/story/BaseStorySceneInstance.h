// A line of quests and what it does to the town: who stands where, what lies about, what is said. It keeps no state
// of its own and builds everything anew from the quests whenever the scene is loaded. assets/quests/README.md tells
// how one is written.
//
// The records of its quests say which of the town's people it needs, and where. A chapter with rules of
// its own derives from it.
//     StoryCalls  what its data may call besides
//     StoryStage  who is about
//     QuestSpot   what there is to do
#pragma once

#include "core/objects/ObjectsToActivateDeactivate.h"
#include "player/PlayerHold.h"
#include "quests/executions/BaseQuestExecution.h"
#include "story/StoryCalls.h"
#include "story/StoryStage.h"
#include "ui/OneTimePopUpTypeEnum.h"

class QuestDialogScript;

class BaseStorySceneInstance : public StoryCalls {
    COMPONENT(BaseStorySceneInstance, StoryCalls);

  public:
    std::string storyID;  ///< its chain is "quest-<storyID>"
    std::vector<QuestExecutions> questExecutions;  ///< in the order of the quests; those without anything may be left out
    std::vector<Ref<Object>> objectsToDeactivateOnInitialize;
    ObjectsToActivateDeactivate objectsAfterFinalQuest;

    std::string currQuestID;  ///< empty once all are done
    bool isInitialized = false;
    Ref<Object> currentActiveTimeline;

    /// Once; from the first quest that isn't rewarded, or an empty id when all are.
    virtual void InitializeStory(std::string questID);
    /// From the state of its quests, as if the scene had just been loaded.
    void BeginAnew();
    /// The quest has begun.
    virtual void StartStartingCutscene(std::string cutsceneID);
    /// The quest was rewarded.
    virtual void StartEndingCutscene(std::string cutsceneID);
    /// Undoes the quests from this one on, and the world follows. For lost fights and what explodes.
    void RollBackTo(std::string questID);
    /// A fight or a bomb was lost: as the quest's `backTo` says.
    void Retry(const std::string& questID);
    /// Where the player's trail leads; none when this isn't the current quest, or it says nothing.
    Ref<Object> GoalOf(const std::string& questID);
    /// Null when nothing is written about it.
    const QuestExecutions* Record(const std::string& quest) const;
    std::string FirstQuest() const;
    /// The player follows another one: those who are wanted in several go where they matter most.
    void FollowedQuestChanged() { stage_.SetRanks(); }

    // --- for data
    void AddQuestProgress(std::string questID);
    void AutoCompleteQuest(std::string questID);  ///< one step, its reward, and its end
    void StartAndAutoCompleteQuest(std::string questID);
    void StartQuestAndCutscene(std::string questID);
    void ResetQuestProgress(std::string questID);
    void MarkNextQuestAfterEndingCutscene(std::string questID);
    /// The player came to a place: takes the controls until the ending cutscene gives them back.
    void TriggerEnterStartQuest(std::string questID) { EnterPlace(questID, true); }
    /// The same for a quest that something else ends, such as a fight: the controls come back after its first talk.
    void TriggerEnterBeginQuest(std::string questID) { EnterPlace(questID, false); }
    void ShowRewardScreen(std::string questID);
    void ForceShowRewardScreen(std::string questID);  ///< the last thing to follow it: all else has been seen
    bool IsStoryIDMatch(std::string id) const { return id == storyID; }
    // Its talk, when one is going on.
    virtual void SkipDialogue();
    virtual void ChooseDialogueOption(int choice);
    void ActivateObjectsAfterChapterComplete(bool isComplete) { objectsAfterFinalQuest.ActivateDeactivateObjects(isComplete); }

  protected:
    void OnStarted() override;
    virtual void InitQuests();
    virtual void ExecuteAfterQuest(std::string finished, std::string next);
    virtual void EnterPlace(std::string questID, bool endsIt);
    /// Explains something, once no screen closes and no talk ends any more.
    void Show(OneTimePopUpTypeEnum popUp, std::function<void()> onClosed = {});

  private:
    Routine WhenFree(std::function<void()> then);  ///< for a moment the player has seen and walked, and no screen was open
    void SettleWhenSeen(const std::string& quest);
    using List = QuestExecutionList QuestExecutions::*;
    void Run(List list, const std::string& ofQuest, const std::string& questID);
    void RunAfterFinish(const QuestExecutions& record, const std::string& questID);
    void RunPersistentOfClaimed();
    void TryToBegin();
    void BecomeCurrent(const std::string& quest);
    void StartUnasked(const std::string& quest);
    void TellRewards(const std::string& quest);
    void PeopleComeAndGo();
    void HourChanged();
    void HasBegun(const std::string& quest);
    void RefreshSpots();
    bool IsEndedByDeed(const std::string& quest) const;  ///< there is nobody to go back to
    void QuestFinishedListener(std::string quest);
    void ListenToClock(bool on);
    void WaitForLevel(bool on);
    void OnDayStartEventCallback();
    void OnNightStartEventCallback();
    void QuestLevelReachedListener(std::string quest);
    void OnQuestProgressedBySleepingListener(std::string quest);
    void QuestClaimedListener(std::string quest);

    Ref<QuestDialogScript> dialogScript;
    StoryStage stage_{*this};
    bool isBuilding_ = false;  ///< from what the save says: nobody comes walking
    PlayerHold arrival_;  ///< from entering a place to the end of its talk
    std::string ending_;  ///< whose last talk goes on
    std::string prepared_, begun_;  ///< whose whileCurrent and whileStarted have run
};
