/*
 * Keeps the player's progress in all quests and decides what follows from it. The chains of
 * QuestNPC records say what the quests are, while QuestDatas holds their state, built once from
 * the save and written back to it. A quest goes from not started through progress to complete and
 * is then claimed; each step is announced by an event, and other code reacts to those. Claiming
 * pays the rewards, clears the mark, renews the stat buffs and saves. The current quest of a chain
 * isn't stored but found by following NextQuestID past the claimed ones.
 */
#include "quests/QuestManager.h"

#include "core/GameManager.h"
#include "core/LevelXPManager.h"
#include "core/language/TextColors.h"
#include "core/sound/AudioManager.h"
#include "interaction/building/BuildItem.h"
#include "persistence/OfflineDataManager.h"
#include "quests/QuestNPC.h"
#include "world/achievements/AchievementManager.h"
#include "world/map/MapScreenScript.h"

DESCRIBE(QuestManager) {
    FIELDS(_questNPCHolderList, questLogItemColor, questLogNPCColor, questLogNormalColor, questLogImportantColor,
           questLogPlaceColor, questLogLpColor, questLogCrystalColor, questHUDItemColor, questHUDNPCColor,
           questHUDNormalColor, questHUDImportantColor, questHUDPlaceColor, questHUDLpColor, questHUDCrystalColor);
    FIELDS(OnQuestStart, OnAddProgress, OnQuestFinish, OnQuestClaimed, OnQuestCompletedBySleeping,
           OnNewQuestLevelReached);
    OPERATIONS(StartQuest, ClaimCompletedQuest, ResetQuestProgress, DeedDone);
}

void QuestManager::InitializeAwake() {
    // Chains assigned in the data take precedence; otherwise all that exist are used.
    if (_questNPCHolderList.empty()) _questNPCHolderList = QuestNPCHolder::FindAll();
    LevelXPManager::Instance()->OnLevelUp.Add(this, &QuestManager::LeveledUpCheckQuest);
}

// When false, a game with an empty save starts with the tutorial already done.
bool QuestManager::newGamesAreTaught = true;

// --- the save

void QuestManager::LoadQuestData(const std::vector<Quest_Data>& saved) {
    // Only the first load counts; a second one would append every chain to QuestDatas again.
    if (std::exchange(hasLoadedSave, true)) return;
    for (const auto& chain : _questNPCHolderList) {
        QuestDataHolder& holder = QuestDatas.emplace_back();
        holder.questChain = chain->questChainStringID;
        for (const QuestNPC& quest : chain->questNPCs) {
            // An ID that appears twice keeps its first record, so that each quest has one state.
            if (GetQuestData(quest.QuestID)) continue;
            QuestData& data = holder.QuestDatas.emplace_back(quest.QuestID, -1, quest.MaxProgress);
            auto known = std::ranges::find(saved, quest.QuestID, &Quest_Data::questID);
            // A quest that the save doesn't know yet stays at -1, not started.
            if (known == saved.end()) continue;
            data.CurrentProgress = known->currProgress;
            data.isClaimed = known->isClaimed;
        }
    }
    // Who began before there was a tutorial knows the venue.
    bool isKnown = std::ranges::find(saved, "first-day-1", &Quest_Data::questID) != saved.end();
    if (isKnown || (saved.empty() && !newGamesAreTaught)) MarkTutorialDone();
    // After MarkTutorialDone, so that buffs of the tutorial's quests are included.
    CalculateTotalStatBuff();
    // Came into the story after some players were past it.
    if (QuestData* late = Find("Story1-9"); late && IsCompletedQuestClaimed("Story1-16")) late->isClaimed = true;
    GameManager::WaitUntilInitialize(this, [this] { CatchUp(); });
}

void QuestManager::SaveQuestData() const {
    // Before loading, QuestDatas is empty, and saving it would wipe the list in the save.
    if (!hasLoadedSave) return;
    auto& saved = OfflineDataManager::Instance()->questDataList;
    // The list is rebuilt from the chains, so saved entries whose quest no longer exists are
    // dropped here.
    saved.clear();
    for (const QuestDataHolder& chain : QuestDatas) {
        for (const QuestData& quest : chain.QuestDatas) {
            saved.push_back({quest.QuestID, quest.CurrentProgress, quest.isClaimed});
        }
    }
}

void QuestManager::CatchUp() {
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    int friendships = 0;
    for (const auto& chain : _questNPCHolderList) {
        const QuestNPC& last = chain->questNPCs.back();
        // A friendship counts when the last quest of its chain is claimed; the condition adds 0 or
        // 1.
        friendships += last.questType == QuestType::RelationshipQuest && IsCompletedQuestClaimed(last.QuestID);
    }
    if (friendships > 0) {
        Ref<AchievementManager> achievements = AchievementManager::Instance();
        // Only the difference is added: with 3 friendships and 1 already counted it is 2. Later
        // runs find nothing missing and add nothing.
        int missing = friendships - achievements->GetCurrAchievementProgress("achievementMaxRelationship3");
        if (missing > 0) achievements->AddAchievementProgress(AchievementGroup::MaxRelationship, missing);
    }
    constexpr const char* kChecked = "CheckRewardCoinQArcade";
    if (hub->HasMarker(kChecked)) return;
    // Set before the quest is looked at, so the check isn't repeated even when that quest is
    // unclaimed.
    hub->AddMarker(kChecked);
    if (!IsCompletedQuestClaimed("arcade-dlc-mobile-7")) return;
    hub->AddMarker("ShowClaimBtnCoinQArcade");
    hub->SaveAllData();
}

// --- the way of a quest

/// Unless it has begun.
void QuestManager::Begin(QuestData& data) {
    if (data.IsQuestStarted()) return;
    // From -1 to 0, the lowest progress that counts as started.
    data.AddProgress(1);
    OnQuestStart(data.QuestID);
}

// May be called again for a quest that has begun: the start isn't announced twice, but the mark is
// set or cleared anew.
void QuestManager::StartQuest(const std::string& id) {
    QuestData* data = Find(id);
    const QuestNPC* quest = GetQuestNPC(id);
    if (!data || !quest) return;
    Begin(*data);
    // A quest with hidden progress must not be marked, so a mark it already has is removed.
    if (quest->hideProgress) {
        CheckClearQuestMarker(*quest, true);
    } else if (quest->markableType != QuestMarkableTypeEnum::NotMarkable && quest->IsQuestAvailableTime()) {
        MapScreenScript::Instance()->SetMapMarkerForQuest(*quest);
    }
}

void QuestManager::AddQuestProgress(const std::string& id, int val) {
    ChangeProgress(id, val, true);
}

void QuestManager::SetQuestProgressValue(const std::string& id, int val) {
    ChangeProgress(id, val, false);
}

// Both ways of changing progress end here. Quests that are unknown, not started, complete or
// claimed are left alone, so a goal is reached and announced once. The value isn't capped: 2 of 3
// plus 5 gives 7, which is complete as well.
void QuestManager::ChangeProgress(const std::string& id, int val, bool isAdded) {
    QuestData* data = Find(id);
    if (!data || !data->IsQuestStarted() || data->IsQuestComplete() || data->isClaimed) return;
    data->CurrentProgress = isAdded ? data->CurrentProgress + val : val;
    // Listeners to OnQuestFinish hear of it before those to OnAddProgress, and both find the new
    // value in place. Smaller steps don't ask for a save.
    if (data->IsQuestComplete()) {
        OnQuestFinish(id);
        OfflineDataManager::Instance()->MarkSaveIsRequired();
    }
    OnAddProgress(id);
}

void QuestManager::ReportDeed(const std::string& deed, int times) {
    if (!HasInstance()) return;
    Ref<QuestManager> quests = Instance();
    std::vector<std::string> counting;  // first, since a quest that ends may begin the next one
    for (const auto& chain : quests->_questNPCHolderList) {
        const QuestData* current = quests->GetQuestDataOngoingProgress(chain->questNPCs.front().QuestID);
        const QuestNPC* quest = current ? quests->GetQuestNPC(current->QuestID) : nullptr;
        // Only the current quest of each chain can count a deed. One that hasn't been started is
        // listed too, but AddQuestProgress then ignores it.
        if (quest && std::ranges::find(quest->counts, deed) != quest->counts.end()) counting.push_back(quest->QuestID);
    }
    for (const std::string& quest : counting) quests->AddQuestProgress(quest, times);
}

// Callers see to it that the quest is complete and not yet claimed, since neither is checked here.
void QuestManager::ClaimCompletedQuest(const std::string& id) {
    QuestData* data = Find(id);
    const QuestNPC* quest = GetQuestNPC(id);
    if (!data || !quest) return;
    // Set before the event, because listeners ask whether this quest is claimed and which one
    // comes next.
    data->isClaimed = true;
    OnQuestClaimed(id);
    for (const RewardData& reward : quest->Rewards()) reward.ReceiveReward(false);
    // After the event: QuestGuide compares the mark with the claimed quest to learn what the
    // player was following.
    CheckClearQuestMarker(*quest, true);
    // Needs isClaimed to be set, as only claimed quests give buffs.
    CheckAndCalculateStatBuff(*quest);
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    switch (quest->questType) {
        case QuestType::MainQuest: ++hub->mainQuestCompleted; break;
        case QuestType::SideQuest: ++hub->sideQuestCompleted; break;
        case QuestType::RelationshipQuest:
            // A friendship is counted once, with the quest that has no successor.
            if (quest->NextQuestID.empty()) {
                AchievementManager::Instance()->AddAchievementProgress(AchievementGroup::MaxRelationship, 1);
            }
    }
    // Comes last, so that the claim, the rewards and the counters are saved together.
    hub->SaveAllData(true);
}

// Only the quest's own record is reset. Rewards, counters and the buff total aren't touched.
void QuestManager::ResetQuestProgress(const std::string& id) {
    QuestData* data = Find(id);
    if (!data) return;
    data->CurrentProgress = -1;
    data->isClaimed = false;
}

void QuestManager::CompleteCurrentSleepQuests() {
    for (size_t i = 0; i < QuestDatas.size(); ++i) {
        // A chain whose last quest is claimed is over. The check for an empty one also protects
        // front() and back().
        if (QuestDatas[i].QuestDatas.empty() || QuestDatas[i].QuestDatas.back().isClaimed) continue;
        const QuestData* current = GetQuestDataOngoingProgress(QuestDatas[i].QuestDatas.front().QuestID);
        const QuestNPC* quest = current ? GetQuestNPC(current->QuestID) : nullptr;
        if (!quest || !quest->questProgressedBySleeping) continue;
        // StartQuest would move the mark as well, therefore only Begin is used.
        Begin(*Find(quest->QuestID));  // the player goes on with what they follow
        // Adding the whole maximum completes the quest from any started state: 1 of 3 becomes 4.
        AddQuestProgress(quest->QuestID, quest->MaxProgress);
        // Skipped when reaching the goal has already led to a claim.
        if (!IsCompletedQuestClaimed(quest->QuestID)) ClaimCompletedQuest(quest->QuestID);
        // If the player followed this quest, claiming has just cleared its mark, and the successor
        // takes it over. A mark on another quest stays.
        MarkNextQuest(quest->QuestID, quest->NextQuestID, false);
        OnQuestCompletedBySleeping(quest->QuestID);
    }
}

void QuestManager::LeveledUpCheckQuest(int playerLevel) {
    for (const auto& chain : _questNPCHolderList) {
        for (const QuestNPC& quest : chain->questNPCs) {
            // Exactly this level, so quests that were opened by earlier levels aren't reported
            // again.
            if (quest.minLevelRequirement == playerLevel) OnNewQuestLevelReached(quest.QuestID);
        }
    }
}

// Changes the records alone: no events and no rewards. It does nothing before the chains have been
// loaded.
void QuestManager::MarkTutorialDone() {
    QuestDataHolder* chapter = nullptr;
    for (QuestDataHolder& chain : QuestDatas) {
        if (chain.questChain == "quest-story0") chapter = &chain;
    }
    if (!chapter) return;
    for (QuestData& quest : chapter->QuestDatas) {
        quest.CurrentProgress = quest.maxProgress;
        quest.isClaimed = true;
    }
}

void QuestManager::SkipTutorial() {
    isInTutorial = false;
    MarkTutorialDone();
    // MarkTutorialDone pays nothing, so the rewards of this one quest are given here.
    for (const RewardData& reward : GetQuestRewards("Story0-14")) reward.ReceiveReward(false);
    MapScreenScript::Instance()->ClearMapMarker();
}

// Puts the game where the quest with this ID is next: the earlier ones of its chain are claimed,
// it and the later ones are not started. The quests its chain waits for are then claimed in the
// same way, along with what comes before them.
void QuestManager::SkipBefore(const std::string& id) {
    const QuestNPC* first = nullptr;
    for (QuestDataHolder& chain : QuestDatas) {
        if (!chain.GetQuestData(id)) continue;
        first = GetQuestNPC(chain.QuestDatas.front().QuestID);
        bool isBefore = true;
        for (QuestData& quest : chain.QuestDatas) {
            // Once false it stays false. With A, B, C and the ID of B, A is claimed, while B and C
            // go back to -1.
            isBefore &= quest.QuestID != id;
            quest.isClaimed = isBefore;
            quest.CurrentProgress = isBefore ? quest.maxProgress : -1;
        }
    }
    if (!first) return;
    for (const std::string& needed : first->showOnQuestLogWhenTheseQuestsDone) {
        // What is claimed already needs no further work, which also ends the recursion on that
        // path.
        if (IsCompletedQuestClaimed(needed)) continue;
        QuestData* quest = Find(needed);
        if (!quest) {
            log::Error("\"{}\" waits for \"{}\", which doesn't exist", first->QuestID, needed);
            continue;
        }
        SkipBefore(needed);
        // Must follow the recursive call, which resets the needed quest itself to unclaimed.
        quest->isClaimed = true;
    }
}

// Sets the records only; nothing is announced, paid or saved here.
void QuestManager::SkipAllQuests() {
    for (QuestDataHolder& chain : QuestDatas) {
        for (QuestData& quest : chain.QuestDatas) {
            quest.isClaimed = true;
            quest.CurrentProgress = quest.maxProgress;
        }
    }
    isInTutorial = false;
}

// --- questions

const QuestNPC* QuestManager::GetQuestNPC(const std::string& id) const {
    // The pointer leads into the chain's own list, so it must not be kept beyond changes to that
    // list. Null when no chain has the ID.
    for (const auto& chain : _questNPCHolderList) {
        auto quest = std::ranges::find(chain->questNPCs, id, &QuestNPC::QuestID);
        if (quest != chain->questNPCs.end()) return &*quest;
    }
    return nullptr;
}

const QuestData* QuestDataHolder::GetQuestData(const std::string& id) const {
    auto quest = std::ranges::find(QuestDatas, id, &QuestData::QuestID);
    return quest == QuestDatas.end() ? nullptr : &*quest;
}

const QuestData* QuestManager::GetQuestData(const std::string& id) const {
    // Also used while QuestDatas is being filled, to recognize IDs that are already there.
    for (const QuestDataHolder& chain : QuestDatas) {
        if (const QuestData* quest = chain.GetQuestData(id)) return quest;
    }
    return nullptr;
}

QuestData* QuestManager::Find(const std::string& id) {
    // Lets the lookup be written once. Find isn't const itself, so the records it reaches may be
    // changed.
    return const_cast<QuestData*>(GetQuestData(id));
}

const QuestDataHolder* QuestManager::GetQuestDataHolder(const std::string& questChainId) const {
    auto chain = std::ranges::find(QuestDatas, questChainId, &QuestDataHolder::questChain);
    return chain == QuestDatas.end() ? nullptr : &*chain;
}

std::vector<QuestData> QuestManager::GetAllQuestDatas() const {
    std::vector<QuestData> all;
    for (const QuestDataHolder& chain : QuestDatas) all.insert(all.end(), chain.QuestDatas.begin(), chain.QuestDatas.end());
    return all;
}

std::string QuestManager::GetQuestChainName(const std::string& id) const {
    for (const auto& chain : _questNPCHolderList) {
        if (std::ranges::find(chain->questNPCs, id, &QuestNPC::QuestID) != chain->questNPCs.end()) return chain->questChainStringID;
    }
    return "";
}

// Gives the first unclaimed quest from this one on, or null when the chain has ended or the ID is
// unknown. With A and B claimed and C open, asking for A gives C. The quest it gives may be not
// started or already complete, so callers check that themselves.
const QuestData* QuestManager::GetQuestDataOngoingProgress(const std::string& id) const {
    // A chain whose quests name each other in a circle ends where it began.
    std::string at = id;
    // No path without a repetition is longer than the number of all quests, so a circle of claimed
    // quests runs out of steps and gives null.
    for (size_t steps = GetAllQuestDatas().size(); steps > 0; --steps) {
        const QuestData* data = GetQuestData(at);
        if (!data || !data->isClaimed) return data;
        std::string next = GetQuestNext(at);
        // A quest that names itself as the next stays current, and its record is returned although
        // it is claimed.
        if (next == at) return data;
        if (next.empty()) return nullptr;
        at = next;
    }
    return nullptr;
}

std::string QuestManager::GetQuestNext(const std::string& id) const {
    const QuestNPC* quest = GetQuestNPC(id);
    return quest ? quest->NextQuestID : "";
}

bool QuestManager::IsAwaited(const std::string& eventID) {
    if (!HasInstance()) return false;
    Ref<QuestManager> all = Instance();
    return std::ranges::any_of(all->_questNPCHolderList, [&](const auto& chain) {
        return std::ranges::any_of(chain->questNPCs, [&](const QuestNPC& quest) {
            // Every started quest is asked, not only the current one of each chain.
            return quest.awaits == eventID && all->IsQuestStarted(quest.QuestID) && !all->IsQuestComplete(quest.QuestID) &&
                   !all->IsCompletedQuestClaimed(quest.QuestID);
        });
    });
}

bool QuestManager::IsItemNeeded(const std::string& itemID) const {
    // During the tutorial every item counts as needed.
    if (isInTutorial) return true;
    for (const auto& chain : _questNPCHolderList) {
        for (const QuestNPC& quest : chain->questNPCs) {
            // A quest that is complete but unclaimed still needs its items.
            if (!IsQuestStarted(quest.QuestID) || IsCompletedQuestClaimed(quest.QuestID)) continue;
            if (std::ranges::any_of(quest.objIconBuildItems, [&](const auto& item) { return item->ItemID() == itemID; })) return true;
        }
    }
    return false;
}

// An unknown ID is answered with no, here and in the other yes-or-no questions below.
bool QuestManager::IsQuestStarted(const std::string& id) const {
    const QuestData* data = GetQuestData(id);
    return data && data->IsQuestStarted();
}

bool QuestManager::IsQuestComplete(const std::string& id) const {
    const QuestData* data = GetQuestData(id);
    return data && data->IsQuestComplete();
}

bool QuestManager::IsCompletedQuestClaimed(const std::string& id) const {
    const QuestData* data = GetQuestData(id);
    return data && data->isClaimed;
}

bool QuestManager::IsQuestLevelRequirementMet(const std::string& id) const {
    const QuestNPC* quest = GetQuestNPC(id);
    return quest && LevelXPManager::Instance()->IsRequiredLevelMet(quest->minLevelRequirement);
}

bool QuestManager::IsQuestAvailableTime(const std::string& id) const {
    const QuestNPC* quest = GetQuestNPC(id);
    return quest && quest->IsQuestAvailableTime();
}

bool QuestManager::IsHideQuestProgress(const std::string& id) const {
    const QuestNPC* quest = GetQuestNPC(id);
    return quest && quest->hideProgress;
}

bool QuestManager::IsQuestPlayStartSFX(const std::string& id) const {
    const QuestNPC* quest = GetQuestNPC(id);
    return quest && quest->isPlayStartQuestSFX;
}

bool QuestManager::IsQuestPlayFinishSFX(const std::string& id) const {
    const QuestNPC* quest = GetQuestNPC(id);
    // No finish sound for quests that open the reward screen.
    return quest && quest->isPlayFinishQuestSFX && !quest->useClaimRewardScreen;
}

bool QuestManager::IsQuestProgressedBySleeping(const std::string& id) const {
    const QuestNPC* quest = GetQuestNPC(id);
    return quest && quest->questProgressedBySleeping;
}

std::vector<Asset<Sprite>> QuestManager::GetQuestIcon(const std::string& id) const {
    const QuestNPC* quest = GetQuestNPC(id);
    return quest ? quest->GetQuestIcons() : std::vector<Asset<Sprite>>();
}

// Returns the rewards without giving them; paying is up to ClaimCompletedQuest or the caller.
std::vector<RewardData> QuestManager::GetQuestRewards(const std::string& questID) const {
    const QuestNPC* quest = GetQuestNPC(questID);
    return quest ? quest->Rewards() : std::vector<RewardData>();
}

std::string QuestManager::GetQuestDescriptionsStringID(const std::string& id) const {
    const QuestNPC* quest = GetQuestNPC(id);
    return quest ? quest->questDescStringID : "";
}

void QuestManager::PlayQuestStartSFX(const std::string& questID) const {
    if (IsQuestPlayStartSFX(questID)) AudioManager::Instance()->PlaySFX("Quest Mulai");
}

void QuestManager::PlayQuestFinishSFX(const std::string& questID) const {
    if (IsQuestPlayFinishSFX(questID)) AudioManager::Instance()->PlaySFX("Quest Finish");
}

// --- the mark

bool QuestManager::CheckClearQuestMarker(const std::string& id, bool clearEvenIfAllTheTime) const {
    const QuestNPC* quest = GetQuestNPC(id);
    return quest && CheckClearQuestMarker(*quest, clearEvenIfAllTheTime);
}

// Removes the mark only if it is on this quest, and returns whether it did. With
// clearEvenIfAllTheTime false, the mark stays as long as the quest can be had at the present hour.
bool QuestManager::CheckClearQuestMarker(const QuestNPC& questNPC, bool clearEvenIfAllTheTime) const {
    if (OfflineDataManager::Instance()->playerMarkedQuestID != questNPC.QuestID) return false;
    if (!clearEvenIfAllTheTime && questNPC.IsQuestAvailableTime()) return false;
    MapScreenScript::Instance()->ClearMapMarker();
    return true;
}

void QuestManager::CheckClearAllQuestMarker() const {
    if (OfflineDataManager::Instance()->playerMarkedQuestID.empty()) return;
    for (const QuestDataHolder& chain : QuestDatas) {
        if (chain.QuestDatas.empty()) continue;
        const QuestData* current = GetQuestDataOngoingProgress(chain.QuestDatas.front().QuestID);
        // There is one mark at most, so the search ends with the first that is cleared.
        if (current && CheckClearQuestMarker(current->QuestID, false)) return;
    }
}

// Hands the mark on from a quest to its successor. Without a successor it is cleared only on
// request, and a successor that isn't markable leaves the mark as it is.
void QuestManager::MarkNextQuest(const std::string& prevQuestID, const std::string& nextQuestID,
                                 bool clearIfNextQuestIsEmpty) const {
    if (nextQuestID.empty()) {
        if (clearIfNextQuestIsEmpty) CheckClearQuestMarker(prevQuestID, true);
        return;
    }
    const std::string& marked = OfflineDataManager::Instance()->playerMarkedQuestID;
    // An empty mark is accepted too, because ClaimCompletedQuest clears it before this is called.
    if (!GetQuestNPC(prevQuestID) || (!marked.empty() && marked != prevQuestID)) return;
    const QuestNPC* next = GetQuestNPC(nextQuestID);
    if (next && next->markableType != QuestMarkableTypeEnum::NotMarkable) MapScreenScript::Instance()->SetMapMarkerForQuest(*next);
}

// --- what claimed quests give for good

void QuestManager::CalculateTotalStatBuff() {
    totalStatBuff.clear();
    for (const QuestDataHolder& chain : QuestDatas) {
        const std::vector<QuestStatBuff>* last = nullptr;
        for (const QuestData& data : chain.QuestDatas) {
            // Counting stops at the first unclaimed quest, even if a later one is claimed.
            if (!data.isClaimed) break;
            const QuestNPC* quest = GetQuestNPC(data.QuestID);
            if (quest && !quest->statBuffOnComplete.empty()) last = &quest->statBuffOnComplete;
        }
        if (!last) continue;
        for (const QuestStatBuff& buff : *last) {
            auto total = std::ranges::find_if(totalStatBuff, [&](const QuestStatBuff& known) {
                return known.type == buff.type && known.valueType == buff.valueType;
            });
            total == totalStatBuff.end() ? totalStatBuff.push_back(buff) : void(total->value += buff.value);
        }
    }
}

void QuestManager::CheckAndCalculateStatBuff(const QuestNPC& npc) {
    if (npc.statBuffOnComplete.empty()) return;
    // Everything is added up anew since a later quest replaces its chain's earlier buffs: adding
    // 10 to a previous 5 would give 15 instead of 10.
    CalculateTotalStatBuff();
    // Announced after the total is complete, so listeners can read it with GetStatBuff.
    for (const QuestStatBuff& buff : npc.statBuffOnComplete) OnTotalStatBuffChanged(buff.type);
}

void QuestManager::CheckAndCalculateStatBuff(const std::string& questID) {
    if (const QuestNPC* quest = GetQuestNPC(questID)) CheckAndCalculateStatBuff(*quest);
}

std::vector<QuestStatBuff> QuestManager::GetStatBuff(QuestStatBuffTypeEnum type) const {
    std::vector<QuestStatBuff> found;
    // There can be several of one type, one for each value type.
    std::ranges::copy_if(totalStatBuff, std::back_inserter(found), [type](const QuestStatBuff& buff) { return buff.type == type; });
    return found;
}

// --- for texts

static std::vector<SubstituteText> Texts(const TextColors& colors, Color itemNames, const QuestNPC& quest) {
    std::vector<SubstituteText> texts = colors.Substitutions();
    // The item names differ with each quest, so they are added here, behind the tag of their
    // color.
    texts.push_back({"{NAMA_ITEM}", TextColors::Tag(itemNames) + quest.GetItemNamesString()});
    return texts;
}

std::vector<SubstituteText> QuestManager::QuestLogTexts(const QuestNPC& quest) const {
    // The colors are matched by position and must keep the order that TextColors expects. The item
    // color is passed once more for the item names.
    return Texts({questLogItemColor, questLogNPCColor, questLogNormalColor, questLogImportantColor, questLogPlaceColor,
                  questLogLpColor, questLogCrystalColor}, questLogItemColor, quest);
}

std::vector<SubstituteText> QuestManager::QuestHUDTexts(const QuestNPC& quest) const {
    return Texts({questHUDItemColor, questHUDNPCColor, questHUDNormalColor, questHUDImportantColor, questHUDPlaceColor,
                  questHUDLpColor, questHUDCrystalColor}, questHUDItemColor, quest);
}

void QuestManager::LoadFrom(OfflineDataManager& hub) { LoadQuestData(hub.questDataList); }

// The parameter isn't used: SaveQuestData writes to the instance of OfflineDataManager.
void QuestManager::SaveTo(OfflineDataManager&) { SaveQuestData(); }
