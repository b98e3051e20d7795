#include "story/BaseStorySceneInstance.h"

#include "events/DayNightManager.h"
#include "persistence/OfflineDataManager.h"
#include "quests/QuestManager.h"
#include "quests/QuestNPC.h"
#include "quests/dialogue/QuestDialogScript.h"
#include "quests/npc/NPCQuestScript.h"
#include "ui/GameUIScreensManager.h"

DESCRIBE(BaseStorySceneInstance) {
    FIELDS(storyID, questExecutions, objectsToDeactivateOnInitialize);
    OPERATIONS(StartStartingCutscene, StartEndingCutscene, AddQuestProgress, AutoCompleteQuest, StartQuestAndCutscene,
               ResetQuestProgress);
}

void BaseStorySceneInstance::OnStarted() {
    if (!QuestManager::HasInstance()) return;
    QuestManager::Instance()->OnQuestCompletedBySleeping.Add(this, &BaseStorySceneInstance::OnQuestProgressedBySleepingListener);
}

// --- lists

const QuestExecutions* BaseStorySceneInstance::Record(const std::string& quest) const {
    auto record = std::ranges::find(questExecutions, quest, &QuestExecutions::questID);
    return quest.empty() || record == questExecutions.end() ? nullptr : &*record;
}

void BaseStorySceneInstance::Run(List list, const std::string& ofQuest, const std::string& questID) {
    if (const QuestExecutions* record = Record(ofQuest)) Executes(record->*list, {storyID, questID});
}

void BaseStorySceneInstance::RunPersistentOfClaimed() {
    for (const QuestExecutions& record : questExecutions) {
        if (!QuestManager::Instance()->IsCompletedQuestClaimed(record.questID)) return;
        Executes(record.persistentAfterFinishExecution, {storyID, currQuestID});
    }
}

// --- the scene begins

void BaseStorySceneInstance::InitializeStory(std::string questID) {
    if (isInitialized) return;
    isInitialized = true;
    currQuestID = questID;
    dialogScript = Get<QuestDialogScript>();
    if (dialogScript) dialogScript->storyID = storyID;
    for (const Ref<NPCQuestScript>& npc : object()->GetAllInChildren<NPCQuestScript>(true)) npc->object()->SetActive(false);
    for (const Ref<Object>& each : objectsToDeactivateOnInitialize) {
        if (each) each->SetActive(false);
    }
    if (questID.empty()) {
        for (const QuestExecutions& record : questExecutions) Executes(record.persistentAfterFinishExecution, {storyID, ""});
    } else if (QuestManager::Instance()->IsQuestLevelRequirementMet(questID)) {
        InitQuests();
    } else {
        if (!Record(questID)) RunPersistentOfClaimed();
        Run(&QuestExecutions::levelNotMetExecution, questID, questID);
        WaitForLevel(true);
    }
}

void BaseStorySceneInstance::InitQuests() {
    if (const QuestExecutions* current = Record(currQuestID)) {
        for (const QuestExecutions* record = questExecutions.data(); record != current; ++record) {
            Executes(record->persistentAfterFinishExecution, {storyID, currQuestID});
        }
        Executes(current->initializeQuest, {storyID, currQuestID});
    } else {
        RunPersistentOfClaimed();
    }
    ListenToClock(true);
}

void BaseStorySceneInstance::ListenToClock(bool on) {
    if (!DayNightManager::HasInstance()) return;
    Ref<DayNightManager> clock = DayNightManager::Instance();
    clock->OnDayStartEvent.RemoveAll(this);
    clock->OnNightStartEvent.RemoveAll(this);
    if (!on) return;
    clock->OnDayStartEvent.Add(this, &BaseStorySceneInstance::OnDayStartEventCallback);
    clock->OnNightStartEvent.Add(this, &BaseStorySceneInstance::OnNightStartEventCallback);
}

void BaseStorySceneInstance::WaitForLevel(bool on) {
    auto& levelReached = QuestManager::Instance()->OnNewQuestLevelReached;
    levelReached.RemoveAll(this);
    if (on) levelReached.Add(this, &BaseStorySceneInstance::QuestLevelReachedListener);
}

void BaseStorySceneInstance::QuestLevelReachedListener(std::string quest) {
    if (quest != currQuestID) return;
    WaitForLevel(false);
    InitQuests();
}

// --- quests begin and end

void BaseStorySceneInstance::StartStartingCutscene(std::string cutsceneID) {
    auto begun = [this, cutsceneID] {
        Run(&QuestExecutions::startQuest, cutsceneID, cutsceneID);
        QuestManager::Instance()->PlayQuestStartSFX(cutsceneID);
    };
    dialogScript ? dialogScript->StartStartingCutscene(cutsceneID, {.onNoCutscene = begun, .onFinish = begun}) : begun();
}

void BaseStorySceneInstance::StartEndingCutscene(std::string cutsceneID) {
    auto ended = [this, cutsceneID] {
        currQuestID = QuestManager::Instance()->GetQuestNext(cutsceneID);
        ShowRewardScreen(cutsceneID);
        QuestManager::Instance()->PlayQuestFinishSFX(cutsceneID);
        ExecuteAfterQuest(cutsceneID, currQuestID);
    };
    dialogScript ? dialogScript->StartEndingCutscene(cutsceneID, {.onNoCutscene = ended, .onFinish = ended}) : ended();
}

void BaseStorySceneInstance::ShowRewardScreen(const std::string& quest) {
    const QuestNPC* definition = QuestManager::Instance()->GetQuestNPC(quest);
    if (!definition || !definition->useClaimRewardScreen || definition->rewards.empty()) return;
    GameUIScreensManager::Instance()->OpenRewardScreen(definition->rewards);
}

void BaseStorySceneInstance::ExecuteAfterQuest(std::string finished, std::string next) {
    bool mustWait = !next.empty() && !QuestManager::Instance()->IsQuestLevelRequirementMet(next);
    if (!mustWait) Run(&QuestExecutions::finishQuest, finished, finished);
    Run(&QuestExecutions::persistentAfterFinishExecution, finished, finished);
    if (!mustWait) return QuestManager::Instance()->MarkNextQuest(finished, next, true);
    Run(&QuestExecutions::levelNotMetExecution, next, next);
    ListenToClock(false);
    WaitForLevel(true);
}

void BaseStorySceneInstance::OnQuestProgressedBySleepingListener(std::string quest) {
    if (quest == currQuestID) StartEndingCutscene(quest);
}

// --- for data

void BaseStorySceneInstance::AddQuestProgress(std::string questID) { QuestManager::Instance()->AddQuestProgress(questID, 1); }

void BaseStorySceneInstance::AutoCompleteQuest(std::string questID) {
    Ref<QuestManager> quests = QuestManager::Instance();
    if (quests->IsCompletedQuestClaimed(questID)) return;  // nobody is rewarded twice
    quests->AddQuestProgress(questID, 1);
    quests->ClaimCompletedQuest(questID);
    StartEndingCutscene(questID);
}

void BaseStorySceneInstance::StartQuestAndCutscene(std::string questID) {
    QuestManager::Instance()->StartQuest(questID);
    StartStartingCutscene(questID);
    OfflineDataManager::Instance()->MarkSaveIsRequired();
}

void BaseStorySceneInstance::ResetQuestProgress(std::string questID) {
    QuestManager::Instance()->ResetQuestProgress(questID);
    OfflineDataManager::Instance()->MarkSaveIsRequired();
}
