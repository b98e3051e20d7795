/*
 * Keeps the map's mark on a worthwhile quest. Claims, starts, new levels and the change of day and
 * night only raise isNew_; OnUpdate does the choosing later, when the screen allows it. It prefers
 * the successor of the quest just followed, then the best current quest of all chains, and leaves
 * a mark alone that IsFree doesn't release. marked_ tells the guide's own marks from the player's.
 */
#include "quests/QuestGuide.h"

#include "core/GameManager.h"
#include "events/DayNightManager.h"
#include "persistence/OfflineDataManager.h"
#include "player/PlayerHold.h"
#include "quests/QuestManager.h"
#include "quests/QuestNPC.h"
#include "quests/executions/BaseQuestExecution.h"
#include "story/StoryReferenceManager.h"
#include "world/map/MapScreenScript.h"

DESCRIBE(QuestGuide) {}

void QuestGuide::OnStarted() {
    GameManager::WaitUntilInitialize(this, [this] { Begin(); });
}

/// What the save says is followed by then.
void QuestGuide::Begin() {
    if (!QuestManager::HasInstance()) return;
    isNew_ = true;
    Ref<QuestManager> quests = QuestManager::Instance();
    quests->OnQuestClaimed.Add(this, &QuestGuide::QuestClaimed);
    quests->OnQuestStart.Add(this, &QuestGuide::QuestStarted);
    quests->OnNewQuestLevelReached.Add(this, &QuestGuide::LookAgainAfter);
    if (!DayNightManager::HasInstance()) return;
    DayNightManager::Instance()->OnDayStartEvent.Add(this, &QuestGuide::LookAgain);
    DayNightManager::Instance()->OnNightStartEvent.Add(this, &QuestGuide::LookAgain);
}

/// Lower is better; none when it isn't to be had for another reason than the level.
static std::optional<int> Delay(const QuestNPC& first, const QuestNPC& quest) {
    // What is open now gets 0, what waits for its hour 1, and a quest for level 5 that is still
    // locked 15. The conditions for the whole chain are read from its first quest, level and hour
    // from the current one.
    constexpr int kAtAnotherHour = 1, kAtAnotherLevel = 10;
    if (!first.showQuestOnQuestLog || !first.IsQuestsNeededCompleted() || !first.IsRequiredRoomUnlocked() ||
        !first.IsGenderPlayerSuitable() || quest.markableType == QuestMarkableTypeEnum::NotMarkable) {
        return std::nullopt;
    }
    if (!QuestManager::Instance()->IsQuestLevelRequirementMet(quest.QuestID)) return kAtAnotherLevel + quest.minLevelRequirement;
    return quest.IsQuestAvailableTime() ? 0 : kAtAnotherHour;
}

/// Of equals the main story, then the first in the journal's order.
static const QuestNPC* Best() {
    Ref<QuestManager> quests = QuestManager::Instance();
    const QuestNPC* best = nullptr;
    int least = std::numeric_limits<int>::max();
    for (const Asset<QuestNPCHolder>& chain : quests->QuestNPCHolderList()) {
        const QuestNPC& first = chain->questNPCs.front();
        const QuestData* current = quests->GetQuestDataOngoingProgress(first.QuestID);
        const QuestNPC* quest = current ? quests->GetQuestNPC(current->QuestID) : nullptr;
        std::optional<int> delay = quest ? Delay(first, *quest) : std::nullopt;
        if (!delay) continue;
        // Doubling leaves room for the tie-break: a side quest open now has rank 1 and beats a
        // main quest at another hour with 2, while a main quest open now has 0.
        const int rank = 2 * *delay + (first.questType == QuestType::MainQuest ? 0 : 1);
        if (rank >= least) continue;
        least = rank;
        best = quest;
    }
    return best;
}

/// A chain that begins by itself takes the mark, though nobody chose it: the main story may take it from there.
void QuestGuide::QuestStarted(std::string quest) {
    const QuestExecutions* record = StoryReferenceManager::RecordOf(quest);
    const QuestDataHolder* chain = QuestManager::Instance()->GetQuestDataHolder(QuestManager::Instance()->GetQuestChainName(quest));
    if (!record || !record->startsItself || !chain || chain->QuestDatas.front().QuestID != quest) return;
    // The mark counts as the guide's own, so IsFree can release it while the quest has no
    // progress.
    marked_ = begunByItself_ = quest;
    LookAgain();
}

/// Before its mark is taken away.
void QuestGuide::QuestClaimed(std::string quest) {
    // Kept for the next OnUpdate, because by then the mark that shows what was followed is gone.
    if (OfflineDataManager::Instance()->playerMarkedQuestID == quest) next_ = QuestManager::Instance()->GetQuestNext(quest);
    LookAgain();
}

static const QuestNPC* Following(const std::string& next) {
    Ref<QuestManager> quests = QuestManager::Instance();
    const QuestNPC* quest = quests->GetQuestNPC(next);
    // The hour isn't looked at: a successor for another time of day is still preferred to Best.
    bool isOpen = quest && quest->markableType != QuestMarkableTypeEnum::NotMarkable && !quests->IsCompletedQuestClaimed(next);
    return isOpen && quests->IsQuestLevelRequirementMet(next) ? quest : nullptr;
}

bool QuestGuide::IsFree() const {
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    // A marked place without a quest also counts as the player's choice.
    if (hub->playerMarkedQuestID.empty()) return hub->playerMarkerSceneNameLocation.empty();
    const QuestData* quest = QuestManager::Instance()->GetQuestData(hub->playerMarkedQuestID);
    return hub->playerMarkedQuestID == marked_ && quest && quest->CurrentProgress <= 0;
}

void QuestGuide::OnUpdate() {
    // isNew_ stays raised through these returns, so the choice is put off and not lost.
    if (!isNew_ || PlayerHold::IsHeld(kHud) || !MapScreenScript::HasInstance()) return;
    if (QuestManager::IsTutorialRunning()) return;
    isNew_ = false;
    // Emptied even if it isn't used, so a successor is considered in one look only.
    const QuestNPC* following = Following(std::exchange(next_, ""));
    const QuestNPC* best = !IsFree() ? nullptr : following ? following : Best();
    if (!best || best->QuestID == OfflineDataManager::Instance()->playerMarkedQuestID) return;
    const bool isBegun = !begunByItself_.empty() && begunByItself_ == OfflineDataManager::Instance()->playerMarkedQuestID;
    // A chain that began by itself gives its mark up to the main story alone.
    if (isBegun && best->questType != QuestType::MainQuest) return;
    marked_ = best->QuestID;
    MapScreenScript::Instance()->SetMapMarkerForQuest(*best);
}
