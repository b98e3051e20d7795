/*
 * Runs one chain of quests in the scene, from the saved state of its quests. Once the game is
 * initialized, TryToBegin finds the quest to go on with and InitializeStory rebuilds what the
 * earlier ones left behind. BecomeCurrent then prepares that quest, StartStartingCutscene begins
 * it, and StartEndingCutscene moves currQuestID on and hands over to ExecuteAfterQuest, which
 * prepares the next. A quest whose level isn't reached yet waits for QuestLevelReachedListener
 * instead. The ids in prepared_, begun_ and ending_ tell how far the current quest has come, and
 * keep its steps from running twice when several paths lead to them.
 */
#include "story/BaseStorySceneInstance.h"

#include "core/GameManager.h"
#include "core/scenes/SceneLoadManager.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "events/DayNightManager.h"
#include "persistence/OfflineDataManager.h"
#include "quests/QuestManager.h"
#include "quests/QuestNPC.h"
#include "quests/dialogue/QuestDialogScript.h"
#include "story/QuestSpot.h"
#include "ui/GameUIScreensManager.h"
#include "ui/OneTimePopUpManagers.h"
#include "ui/PopupTextManager.h"
#include "world/map/MapScreenScript.h"
#include "world/motorcycle/MotorcycleManager.h"

DESCRIBE(BaseStorySceneInstance) {
    FIELDS(storyID, questExecutions, objectsToDeactivateOnInitialize, objectsAfterFinalQuest);
    OPERATIONS(StartStartingCutscene, StartEndingCutscene, RollBackTo, AddQuestProgress, AutoCompleteQuest,
               StartAndAutoCompleteQuest, StartQuestAndCutscene, ResetQuestProgress, MarkNextQuestAfterEndingCutscene,
               TriggerEnterStartQuest, TriggerEnterBeginQuest, ShowRewardScreen, ForceShowRewardScreen,
               SkipDialogue, ChooseDialogueOption, ActivateObjectsAfterChapterComplete);
}

/// The save remembers a rewarded quest until the player has seen what follows it: its last talk, a cutscene, a picture, a page
/// that explains something. Who quits before finds all but the talk when they come back.
namespace owed {
/// What saves once called the only three cutscenes that they remembered.
static constexpr std::pair<const char*, const char*> kFormerNames[] = {
    {"frev-13", "unseen-Together"}, {"napos-19", "unseen-Timeline Q19"}, {"Story5-21", "unseen-Timeline Q21"}};

static std::string Name(const std::string& quest) { return "finish-" + quest; }
static bool Has(const std::string& quest) {
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    // Asking also renames: for "frev-13" an entry "unseen-Together" becomes "finish-frev-13"
    // before the marker is looked up, so an older save gives the same answer.
    for (const auto& [of, former] : kFormerNames) {
        if (of == quest) std::ranges::replace(hub->easterEggList, std::string(former), Name(quest));
    }
    return hub->HasMarker(Name(quest));
}
static void Add(const std::string& quest) {
    OfflineDataManager::Instance()->AddMarker(Name(quest));
}
static void Settle(const std::string& quest) {
    // Has comes first because it renames a former entry to the name that is erased below. With
    // nothing owed, no save is asked for.
    if (!Has(quest)) return;
    std::erase(OfflineDataManager::Instance()->easterEggList, Name(quest));
    OfflineDataManager::Instance()->MarkSaveIsRequired();
}
static void SettleAll(const std::vector<QuestExecutions>& quests) {
    for (const QuestExecutions& each : quests) Settle(each.questID);
}
}  // namespace owed

void BaseStorySceneInstance::OnStarted() {
    for (const QuestExecutions& quest : questExecutions) stage_.Check(quest);
    if (!QuestManager::HasInstance()) return;
    Ref<QuestManager> quests = QuestManager::Instance();
    quests->OnQuestCompletedBySleeping.Add(this, &BaseStorySceneInstance::OnQuestProgressedBySleepingListener);
    quests->OnQuestClaimed.Add(this, &BaseStorySceneInstance::QuestClaimedListener);
    quests->OnQuestFinish.Add(this, &BaseStorySceneInstance::QuestFinishedListener);
    GameManager::WaitUntilInitialize(this, [this] { TryToBegin(); });
}

void BaseStorySceneInstance::BeginAnew() {
    // Both TryToBegin and InitializeStory return early while this is set.
    isInitialized = false;
    TryToBegin();
}

/// A story that comes after others is not to be seen before.
void BaseStorySceneInstance::TryToBegin() {
    const QuestNPC* first = QuestManager::Instance()->GetQuestNPC(FirstQuest());
    if (isInitialized) return;
    // isInitialized stays false here, so QuestClaimedListener tries again whenever a quest is
    // claimed, until those this story needs are done.
    if (first && !first->IsQuestsNeededCompleted()) {
        stage_.Clear();
        return RefreshSpots();
    }
    const QuestData* quest = QuestManager::Instance()->GetQuestDataOngoingProgress(FirstQuest());
    const QuestExecutions* record = quest ? Record(quest->QuestID) : nullptr;
    // A quest with a backTo is not resumed where it was left. RollBackTo resets the quests from
    // there on and calls InitializeStory itself, not this method, so a quest that names itself in
    // backTo doesn't go round in circles.
    if (record && !record->backTo.empty()) return RollBackTo(record->backTo);
    InitializeStory(quest ? quest->QuestID : "");
}

std::string BaseStorySceneInstance::FirstQuest() const {
    // The chain is asked first because quests without anything to do may have no record, so the
    // first record need not be the first quest.
    const QuestDataHolder* chain = QuestManager::Instance()->GetQuestDataHolder("quest-" + storyID);
    if (chain && !chain->QuestDatas.empty()) return chain->QuestDatas.front().QuestID;
    return questExecutions.empty() ? "" : questExecutions.front().questID;
}

// --- lists

const QuestExecutions* BaseStorySceneInstance::Record(const std::string& quest) const {
    // The pointer leads into questExecutions and holds only as long as that list isn't changed. An
    // empty id, as after the last quest, gives null.
    auto record = std::ranges::find(questExecutions, quest, &QuestExecutions::questID);
    return quest.empty() || record == questExecutions.end() ? nullptr : &*record;
}

// ofQuest picks the record whose list runs, questID is what the list is told. Without a record
// nothing happens.
void BaseStorySceneInstance::Run(List list, const std::string& ofQuest, const std::string& questID) {
    if (const QuestExecutions* record = Record(ofQuest)) Executes(record->*list, {storyID, questID});
}

/// When the scene is loaded.
void BaseStorySceneInstance::RunAfterFinish(const QuestExecutions& record, const std::string& questID) {
    // Still owed means that the player quit before SettleWhenSeen got to erase the marker, so the
    // finish list runs once more, under the quest's own id. The persistent list below runs at
    // every load, owed or not.
    if (owed::Has(record.questID)) {
        Executes(record.finishQuest, {storyID, record.questID});
        MarkNextQuestAfterEndingCutscene(record.questID);
        SettleWhenSeen(record.questID);
    }
    Executes(record.persistentAfterFinishExecution, {storyID, questID});
}

void BaseStorySceneInstance::RunPersistentOfClaimed() {
    for (const QuestExecutions& record : questExecutions) {
        // Stops at the first quest that isn't claimed, which relies on the records being in the
        // order of the quests.
        if (!QuestManager::Instance()->IsCompletedQuestClaimed(record.questID)) return;
        RunAfterFinish(record, currQuestID);
    }
}

// --- the scene begins

void BaseStorySceneInstance::InitializeStory(std::string questID) {
    if (isInitialized) return;
    isInitialized = true;
    // Tells the stage and BecomeCurrent that this comes from the save and not from play. It must
    // be reset at the end, or quests that follow in play would be treated as loaded ones.
    isBuilding_ = true;
    currQuestID = questID;
    // Without this, BecomeCurrent and HasBegun would take a quest that was rolled back for one
    // already prepared and begun, and skip it.
    prepared_.clear();
    begun_.clear();
    dialogScript = Get<QuestDialogScript>();
    if (dialogScript) dialogScript->storyID = storyID;
    stage_.Clear();
    RefreshSpots();
    for (const Ref<Object>& each : objectsToDeactivateOnInitialize) {
        if (each) each->SetActive(false);
    }
    if (questID.empty()) {
        for (const QuestExecutions& record : questExecutions) RunAfterFinish(record, "");
    } else if (QuestManager::Instance()->IsQuestLevelRequirementMet(questID)) {
        InitQuests();
    } else {
        // Settled before the claimed quests are gone through, so that none of their finish lists
        // is replayed. ExecuteAfterQuest leaves that list out as well when the next quest has to
        // wait.
        owed::SettleAll(questExecutions);
        RunPersistentOfClaimed();
        Run(&QuestExecutions::levelNotMetExecution, questID, questID);
        WaitForLevel(true);
    }
    isBuilding_ = false;
}

void BaseStorySceneInstance::InitQuests() {
    if (const QuestExecutions* current = Record(currQuestID)) {
        // Each record before the current one is taken as finished. With records A, B and C and C
        // current, A and B run their lists, then C its initializeQuest.
        for (const QuestExecutions* record = questExecutions.data(); record != current; ++record) {
            RunAfterFinish(*record, currQuestID);
        }
        Executes(current->initializeQuest, {storyID, currQuestID});
    } else {
        // Without a record for the current quest there is no place in the list to stop at, so the
        // claimed state of each quest decides.
        RunPersistentOfClaimed();
    }
    ListenToClock(true);
    BecomeCurrent(currQuestID);
}

/// What a finished quest calls may have begun the next one already.
void BaseStorySceneInstance::BecomeCurrent(const std::string& quest) {
    if (prepared_ == quest) return;
    if (quest == currQuestID && quest != ending_ && QuestManager::Instance()->IsCompletedQuestClaimed(quest)) {
        // Done out of turn, in a save from before that was impossible.
        currQuestID = QuestManager::Instance()->GetQuestNext(quest);
        return ExecuteAfterQuest(std::string(quest), currQuestID);
    }
    // Set before the lists run, so that a call that comes back here for the same quest ends at the
    // first line. RefreshSpots and PeopleComeAndGo read it too.
    prepared_ = quest;
    const QuestExecutions* record = Record(quest);
    if (!record) return RefreshSpots();
    // Whoever quit in the middle of a talk that is all of its quest hears it again.
    if (isBuilding_ && record->task == QuestTask::Talk) QuestManager::Instance()->ResetQuestProgress(quest);
    // Read after the reset above, so a talk that was broken off counts as not started and can
    // start itself again below.
    bool isStarted = QuestManager::Instance()->IsQuestStarted(quest);
    PeopleComeAndGo();
    RefreshSpots();
    Executes(record->whileCurrent, {storyID, quest});
    // If the dialog script is at this quest, its talk isn't over yet, and the callback in
    // StartStartingCutscene calls HasBegun when it is.
    if (isStarted && (!dialogScript || dialogScript->CurrentQuestID() != quest)) HasBegun(quest);
    if (!isStarted && record->startsItself) StartQuestAndCutscene(quest);
}

/// Nobody asked the player, who goes on with what they follow of another chain.
void BaseStorySceneInstance::StartUnasked(const std::string& quest) {
    Ref<QuestManager> quests = QuestManager::Instance();
    // Copied before the quest starts, so that the marker can be set back to it afterwards. It
    // stays as it is if the followed quest is unknown, already claimed or in the same chain.
    const std::string followed = OfflineDataManager::Instance()->playerMarkedQuestID;
    quests->StartQuest(quest);
    const QuestNPC* other = quests->GetQuestNPC(followed);
    if (!other || quests->IsCompletedQuestClaimed(followed)) return;
    if (quests->GetQuestChainName(followed) != quests->GetQuestChainName(quest)) MapScreenScript::Instance()->SetMapMarkerForQuest(*other);
}

/// Those of the current quest are there at its hour.
void BaseStorySceneInstance::PeopleComeAndGo() {
    // Goes by prepared_ and not by currQuestID: while a quest waits for its level the two differ,
    // and its people must not appear yet.
    const QuestExecutions* record = Record(prepared_);
    if (!record) return;
    Ref<QuestManager> quests = QuestManager::Instance();
    quests->IsQuestAvailableTime(prepared_) ? stage_.Set(*record, isBuilding_) : stage_.Clear();
}

/// Who is in the middle of a talk may finish it; what follows looks at the hour again.
void BaseStorySceneInstance::HourChanged() {
    const QuestNPC* quest = QuestManager::Instance()->GetQuestNPC(currQuestID);
    // Nothing depends on the hour for a quest that is available all the time, and one that isn't
    // prepared yet has nobody about.
    if (!quest || quest->availableTime == QuestAvailableTime::AllTheTime || prepared_ != currQuestID) return;
    if (dialogScript && dialogScript->IsPlaying()) return;
    PeopleComeAndGo();
    RefreshSpots();
}

void BaseStorySceneInstance::OnDayStartEventCallback() {
    Run(&QuestExecutions::onDayStartExecution, currQuestID, currQuestID);
    HourChanged();
}

void BaseStorySceneInstance::OnNightStartEventCallback() {
    Run(&QuestExecutions::onNightStartExecution, currQuestID, currQuestID);
    HourChanged();
}

void BaseStorySceneInstance::HasBegun(const std::string& quest) {
    // Reached both from BecomeCurrent, for a quest that was started earlier, and from the end of
    // its first talk; whileStarted runs only for the first of them. begun_ is set before
    // RefreshSpots, which reads it.
    if (begun_ == quest) return;
    begun_ = quest;
    RefreshSpots();
    Run(&QuestExecutions::whileStarted, quest, quest);
}

/// Things to do for a quest that somebody gives are there once it has begun.
void BaseStorySceneInstance::RefreshSpots() {
    const QuestExecutions* record = Record(currQuestID);
    const QuestData* data = QuestManager::Instance()->GetQuestData(currQuestID);
    bool isGiven = record && record->giver;
    // Open only while the quest is prepared, incomplete and within its hours. One with a giver
    // must have begun too: its spots stay closed while it is merely current, and open when
    // HasBegun runs after the first talk.
    bool isOpen = prepared_ == currQuestID && data && !data->IsQuestComplete() && (!isGiven || begun_ == currQuestID) &&
                  QuestManager::Instance()->IsQuestAvailableTime(currQuestID);
    for (const Ref<QuestSpot>& spot : object()->GetAllInChildren<QuestSpot>(true)) spot->Refresh(currQuestID, isOpen);
}

void BaseStorySceneInstance::ListenToClock(bool on) {
    if (!DayNightManager::HasInstance()) return;
    Ref<DayNightManager> clock = DayNightManager::Instance();
    // Removed first, so that calling this again, as each rebuild does, doesn't leave two callbacks
    // for one event.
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
    // InitializeStory would return at once, as the story is initialized already. isBuilding_ is
    // false by now, so the quest is prepared as in play.
    InitQuests();
}

// --- quests begin and end

void BaseStorySceneInstance::StartStartingCutscene(std::string cutsceneID) {
    // What follows the first talk. It runs just the same when there is no cutscene or no dialog
    // script, so the controls come back and the quest begins in each case.
    auto begun = [this, cutsceneID] {
        arrival_.Release();
        stage_.SetTalks(false);
        const QuestExecutions* record = Record(cutsceneID);
        // The hour may have changed during the talk, when HourChanged leaves the people alone, so
        // they are looked at again here.
        if (prepared_ == cutsceneID) PeopleComeAndGo();
        Run(&QuestExecutions::startQuest, cutsceneID, cutsceneID);
        HasBegun(cutsceneID);
        QuestManager::Instance()->PlayQuestStartSFX(cutsceneID);
        // A quest that is nothing but talk is over with its first one: it gets its step, its
        // reward and its ending right away.
        if (record && record->task == QuestTask::Talk) AutoCompleteQuest(cutsceneID);
    };
    dialogScript ? dialogScript->StartStartingCutscene(cutsceneID, {.onCast = [this] { stage_.SetTalks(true); }, .onNoCutscene = begun, .onFinish = begun}) : begun();
}

void BaseStorySceneInstance::StartEndingCutscene(std::string cutsceneID) {
    // Until the callback below runs, the quest can be claimed and still be the current one.
    // BecomeCurrent reads this so as not to move on during the last talk.
    ending_ = cutsceneID;
    auto ended = [this, cutsceneID] {
        ending_.clear();
        arrival_.Release();
        stage_.SetTalks(false);
        // Moved on before anything else follows, because the rewards and lists below can lead to
        // calls that ask for the current quest. After the talk of A with B next, ExecuteAfterQuest
        // gets A and B.
        currQuestID = QuestManager::Instance()->GetQuestNext(cutsceneID);
        // Only one of these two does something: useClaimRewardScreen picks the screen, otherwise
        // TellRewards shows the popups.
        ShowRewardScreen(cutsceneID);
        TellRewards(cutsceneID);
        QuestManager::Instance()->PlayQuestFinishSFX(cutsceneID);
        ExecuteAfterQuest(cutsceneID, currQuestID);
    };
    dialogScript ? dialogScript->StartEndingCutscene(cutsceneID, {.onCast = [this] { stage_.SetTalks(true); }, .onNoCutscene = ended, .onFinish = ended}) : ended();
}

void BaseStorySceneInstance::SkipDialogue() {
    if (dialogScript) dialogScript->SkipDialogue();
}

void BaseStorySceneInstance::ChooseDialogueOption(int choice) {
    if (dialogScript) dialogScript->ChooseDialogueOption(choice);
}

static void OpenRewards(const std::string& quest) {
    const QuestNPC* definition = QuestManager::Instance()->GetQuestNPC(quest);
    if (definition && !definition->rewards.empty()) GameUIScreensManager::Instance()->OpenRewardScreen(definition->rewards);
}

void BaseStorySceneInstance::ShowRewardScreen(std::string quest) {
    const QuestNPC* definition = QuestManager::Instance()->GetQuestNPC(quest);
    if (definition && definition->useClaimRewardScreen) OpenRewards(quest);
}

/// What no screen of its own shows rises at the edge, where the player sees it: a cutscene may follow at once.
void BaseStorySceneInstance::TellRewards(const std::string& quest) {
    const QuestNPC* definition = QuestManager::Instance()->GetQuestNPC(quest);
    if (!definition || definition->useClaimRewardScreen) return;
    // The rewards are copied into the routine, which runs some frames later.
    StartRoutine(WhenFree([rewards = definition->rewards] {
        for (const RewardData& reward : rewards) {
            PopupTextManager::Instance()->itemObtainPopup->AddNotify(reward.spriteImg(), reward.GivenAmount());
        }
    }));
}

void BaseStorySceneInstance::ForceShowRewardScreen(std::string quest) {
    // Settled and saved before the screen opens, so that quitting while it is open doesn't bring
    // the finish list back. Unlike ShowRewardScreen, this one ignores useClaimRewardScreen.
    owed::Settle(quest);
    OfflineDataManager::Instance()->SaveAllData();
    OpenRewards(quest);
}

// With A finished and B within the player's level, A's finish and persistent lists run, B is
// prepared and then marked. If B's level is too high, only A's persistent list and B's levelNotMet
// list run, and the story waits. Both ids are copies, as what the lists call may change
// currQuestID meanwhile.
void BaseStorySceneInstance::ExecuteAfterQuest(std::string finished, std::string next) {
    bool mustWait = !next.empty() && !QuestManager::Instance()->IsQuestLevelRequirementMet(next);
    // Otherwise BecomeCurrent sets the stage for the next quest. After the last one next is empty
    // and has no record, so everybody leaves.
    if (mustWait || !Record(next)) stage_.Clear();
    if (!mustWait) Run(&QuestExecutions::finishQuest, finished, finished);
    Run(&QuestExecutions::persistentAfterFinishExecution, finished, finished);
    if (!mustWait) {
        SettleWhenSeen(finished);
        BecomeCurrent(next);
        return MarkNextQuestAfterEndingCutscene(finished);
    }
    // Settled at once, since no finish list ran that the player would have to see.
    owed::Settle(finished);
    Run(&QuestExecutions::levelNotMetExecution, next, next);
    // The next quest isn't prepared, so day and night mean nothing to it until InitQuests listens
    // again.
    ListenToClock(false);
    WaitForLevel(true);
}

void BaseStorySceneInstance::MarkNextQuestAfterEndingCutscene(std::string quest) {
    QuestManager::Instance()->MarkNextQuest(quest, currQuestID, true);
}

void BaseStorySceneInstance::Show(OneTimePopUpTypeEnum popUp, std::function<void()> onClosed) {
    StartRoutine(WhenFree([popUp, onClosed = std::move(onClosed)] { OneTimePopUpManagers::Instance()->TryShowPopUp(popUp, onClosed, {}, true); }));
}

// Calls then after 0.4 seconds without a break in which the player is free. Three free frames of
// 0.15 seconds add up to 0.45 and end the wait; a busy one after the second sets the count back to
// 0. It waits at least one frame, so then never runs within the call that started it.
Routine BaseStorySceneInstance::WhenFree(std::function<void()> then) {
    constexpr float kBreath = 0.4f;  // seconds
    for (float free = 0; free < kBreath;) {
        co_await NextFrame();
        const bool isBusy = PlayerHold::IsHeld(kHud | kWalk | kLook) || GameUIScreensManager::Instance()->IsScreenOpen() ||
                            SceneLoadManager::IsInLoading();
        free = isBusy ? 0 : free + Time::Delta();
    }
    then();
}

void BaseStorySceneInstance::SettleWhenSeen(const std::string& quest) {
    // The marker goes only when the player is free again. Until then it stays in the list, and
    // RunAfterFinish replays what they may have missed. The id is captured by value, as the
    // reference may be gone by that time.
    StartRoutine(WhenFree([quest] {
        owed::Settle(quest);
        OfflineDataManager::Instance()->SaveAllData();
    }));
}

void BaseStorySceneInstance::OnQuestProgressedBySleepingListener(std::string quest) {
    if (quest == currQuestID) StartEndingCutscene(quest);
}

void BaseStorySceneInstance::QuestClaimedListener(std::string quest) {
    // The claimed quest may be the one this story was waiting for.
    if (!isInitialized) return TryToBegin();
    if (!Record(quest)) return;
    // Whoever claims the next quest has got past what followed the earlier ones, so only the
    // newest stays owed. It is added at the claim, before the last talk, so quitting during that
    // talk keeps it owed.
    owed::SettleAll(questExecutions);
    owed::Add(quest);
}

bool BaseStorySceneInstance::IsEndedByDeed(const std::string& quest) const {
    const QuestExecutions* record = quest == currQuestID ? Record(quest) : nullptr;
    // Either the task is a deed, or the quest started by itself and has no giver. Others are not
    // ended by QuestFinishedListener.
    return record && (record->task == QuestTask::Deed || (record->startsItself && !record->giver));
}

void BaseStorySceneInstance::QuestFinishedListener(std::string quest) {
    if (!IsEndedByDeed(quest)) return;
    // Claimed before its ending starts, as in AutoCompleteQuest, because the ending looks up the
    // next quest and carries on from there.
    QuestManager::Instance()->ClaimCompletedQuest(quest);
    StartEndingCutscene(quest);
}

void BaseStorySceneInstance::RollBackTo(std::string questID) {
    Ref<QuestManager> quests = QuestManager::Instance();
    const QuestDataHolder* chain = quests->GetQuestDataHolder(quests->GetQuestChainName(questID));
    if (!chain) return;
    std::string marked = OfflineDataManager::Instance()->playerMarkedQuestID;
    bool isUndone = false, isMarkUndone = false;
    // From questID on, each started quest is undone. In a chain A, B, C, D rolled back to B, A
    // keeps its state and B, C and D are reset. If the player's marker was on C, it moves to B,
    // even if C had not been started.
    for (const QuestData& quest : chain->QuestDatas) {
        isUndone |= quest.QuestID == questID;
        isMarkUndone |= isUndone && quest.QuestID == marked;
        if (!isUndone || !quest.IsQuestStarted()) continue;
        // An undone quest must not owe its finish list, or the next load would replay it.
        owed::Settle(quest.QuestID);
        quests->ResetQuestProgress(quest.QuestID);
    }
    OfflineDataManager::Instance()->MarkSaveIsRequired();
    if (isMarkUndone) quests->MarkNextQuest(marked, questID, true);
    isInitialized = false;
    // Called directly, because TryToBegin could send the story back again through backTo.
    InitializeStory(questID);
}

void BaseStorySceneInstance::Retry(const std::string& questID) {
    const QuestExecutions* record = Record(questID);
    RollBackTo(record && !record->backTo.empty() ? record->backTo : questID);
}

Ref<Object> BaseStorySceneInstance::GoalOf(const std::string& questID) {
    // No goal while the quest still waits for its level, although it is the current one already.
    bool isOpen = questID == currQuestID && QuestManager::Instance()->IsQuestLevelRequirementMet(questID);
    const QuestExecutions* record = isOpen ? Record(questID) : nullptr;
    return record ? stage_.Goal(*record) : nullptr;
}

// --- for data

void BaseStorySceneInstance::AddQuestProgress(std::string questID) { QuestManager::Instance()->AddQuestProgress(questID, 1); }

void BaseStorySceneInstance::AutoCompleteQuest(std::string questID) {
    Ref<QuestManager> quests = QuestManager::Instance();
    if (quests->IsCompletedQuestClaimed(questID)) return;  // nobody is rewarded twice
    quests->AddQuestProgress(questID, 1);
    // The step above may have completed the quest, and QuestFinishedListener may have claimed it
    // and started its ending. Going on would do both twice.
    if (quests->IsCompletedQuestClaimed(questID)) return;  // by the deed itself
    quests->ClaimCompletedQuest(questID);
    StartEndingCutscene(questID);
}

void BaseStorySceneInstance::StartAndAutoCompleteQuest(std::string questID) {
    // Checked before the start, so that a rewarded quest isn't started again.
    if (QuestManager::Instance()->IsCompletedQuestClaimed(questID)) return;
    StartUnasked(questID);
    AutoCompleteQuest(questID);
}

void BaseStorySceneInstance::StartQuestAndCutscene(std::string questID) {
    StartUnasked(questID);
    StartStartingCutscene(questID);
    OfflineDataManager::Instance()->MarkSaveIsRequired();
}

void BaseStorySceneInstance::ResetQuestProgress(std::string questID) {
    QuestManager::Instance()->ResetQuestProgress(questID);
    OfflineDataManager::Instance()->MarkSaveIsRequired();
}

void BaseStorySceneInstance::EnterPlace(std::string questID, bool endsIt) {
    if (questID != currQuestID || QuestManager::Instance()->IsCompletedQuestClaimed(questID)) return;  // not its turn
    if (MotorcycleManager::HasInstance() && MotorcycleManager::Instance()->IsPlayerInMotor()) {
        constexpr float kGettingOff = 0.6f;  // seconds
        MotorcycleManager::Instance()->ForceInteractPlayerOutsideMotor();
        // Comes back through the whole method, so whether it is still the quest's turn is checked
        // again once the player is off the motorcycle.
        Tween::Later(object(), kGettingOff, [=, this] { EnterPlace(questID, endsIt); });
        return;
    }
    // The callbacks of both cutscenes release this, so whichever way is taken below, the controls
    // come back after its talk.
    arrival_ = PlayerHold(this, kWalk | kLook);
    endsIt ? StartAndAutoCompleteQuest(questID) : StartQuestAndCutscene(questID);
}
