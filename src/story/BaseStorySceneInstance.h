// A line of quests and what it does to the town: who stands where, what lies about, what is said. It keeps no state
// of its own and builds everything anew from the quests whenever the scene is loaded.
//
// Its quest givers are below its object; the lists of its quests decide which of them are there.
#pragma once

#include "engine/World.h"
#include "quests/executions/BaseQuestExecution.h"

class NPCQuestScript;
class QuestDialogScript;

class BaseStorySceneInstance : public Component {
    COMPONENT(BaseStorySceneInstance, Component);

  public:
    std::string storyID;
    std::vector<QuestExecutions> questExecutions;  ///< in the order of the quests; those without lists may be left out
    std::vector<Ref<Object>> objectsToDeactivateOnInitialize;

    std::string currQuestID;  ///< empty once all are done
    bool isInitialized = false;

    /// Once; from the first quest that isn't rewarded, or an empty id when all are.
    virtual void InitializeStory(std::string questID);
    /// The quest has begun.
    virtual void StartStartingCutscene(std::string cutsceneID);
    /// The quest was rewarded.
    virtual void StartEndingCutscene(std::string cutsceneID);

    // --- for data
    void AddQuestProgress(std::string questID);
    void AutoCompleteQuest(std::string questID);  ///< one step, its reward, and its end
    void StartQuestAndCutscene(std::string questID);
    void ResetQuestProgress(std::string questID);

  protected:
    void OnStarted() override;
    virtual void InitQuests();
    virtual void ExecuteAfterQuest(std::string finished, std::string next);

  private:
    using List = QuestExecutionList QuestExecutions::*;
    const QuestExecutions* Record(const std::string& quest) const;
    void Run(List list, const std::string& ofQuest, const std::string& questID);
    void RunPersistentOfClaimed();
    void ShowRewardScreen(const std::string& quest);
    void ListenToClock(bool on);
    void WaitForLevel(bool on);
    void OnDayStartEventCallback() { Run(&QuestExecutions::onDayStartExecution, currQuestID, currQuestID); }
    void OnNightStartEventCallback() { Run(&QuestExecutions::onNightStartExecution, currQuestID, currQuestID); }
    void QuestLevelReachedListener(std::string quest);
    void OnQuestProgressedBySleepingListener(std::string quest);

    Ref<QuestDialogScript> dialogScript;
};
