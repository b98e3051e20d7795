/*
 * Turns chain files into complete quest data and answers questions about a single quest or chain.
 * FindAll loads and sorts the chains, and OnLoaded fills what a file left out from the chain and
 * the neighbouring quests. The conditions for showing or doing a quest ask the managers at each
 * call, so their answers change during play while the data stays as loaded. Progress isn't kept
 * here: it comes from QuestManager, found by the chain's string id.
 */
#include "quests/QuestNPC.h"

#include "core/GameManager.h"
#include "core/LevelXPManager.h"
#include "core/language/LanguageLibraryManager.h"
#include "events/DayNightManager.h"
#include "interaction/building/BuildItem.h"
#include "persistence/OfflineDataManager.h"
#include "quests/QuestManager.h"
#include "venue_services/LanoraUpgradeManager.h"

DESCRIBE(QuestStatBuff) {
    FIELDS(type, valueType, value);
}
DESCRIBE(QuestMarkableContainer) {
    FIELDS(sceneLocation, markableTargetIDEnum);
}
DESCRIBE(QuestNPC) {
    FIELDS(QuestID, MaxProgress, counts, awaits, objIconType, objIconBuildItems, customIconQuest, questNameStringID, questDescStringID,
           hideProgress, questProgressedBySleeping, isPlayStartQuestSFX, isPlayFinishQuestSFX, minLevelRequirement,
           availableTime, showQuestOnQuestLog, showDetailsOnUpcomingQuest, questType, showOnQuestLogWhenTheseQuestsDone,
           hideBasedOnLanoraRoomUnlocked, showOnQuestLogWhenThisRoomUnlocked, hideBasedOnGender,
           showOnQuestLogIfPlayerGender, showOnlyOnSpecificPlatform, useClaimRewardScreen, rewards, usualRewards, statBuffOnComplete,
           markableType, markableList, NextQuestID);
}
DESCRIBE(QuestNPCHolder) {
    FIELDS(questChainStringID, questChainIcon, questNPCs, questType, usualXP, usualLp, journalPlace);
}

std::vector<Asset<QuestNPCHolder>> QuestNPCHolder::FindAll() {
    std::vector<Asset<QuestNPCHolder>> chains;
    for (const std::string& path : Assets::List("quests", ".json")) {
        // The listing also reaches this subfolder, whose files aren't to be loaded as chains.
        if (path.starts_with("quests/people/")) continue;
        if (auto chain = Assets::Load<QuestNPCHolder>(path)) chains.push_back(chain);
    }
    // The kind decides first, then the place: a main chain at 100 still comes before a side chain
    // at 1. Chains equal in both keep the order of the listing.
    std::ranges::stable_sort(chains, {}, [](const Asset<QuestNPCHolder>& chain) {
        return std::pair(chain->questType, chain->journalPlace);
    });
    return chains;
}

/// On top of what it gives of that kind already.
void QuestNPC::AddReward(RewardTypeEnum type, float amount) {
    // With usualRewards at 0 both usual amounts are 0, and no empty reward entry is made.
    if (amount <= 0) return;
    auto same = std::ranges::find(rewards, type, &RewardData::RewardType);
    // Inserting may move the vector's storage, so the iterator is taken anew from insert. A quest
    // that already gives 50 Lp and gets 20 more ends with one entry of 70.
    if (same == rewards.end()) same = rewards.insert(same, RewardData({0, 9999}, type, 0));
    same->RewardAmount += amount;
}

void QuestNPCHolder::OnLoaded() {
    // Without a slash rfind gives npos, and npos + 1 wraps to 0, so the whole path is used.
    if (questChainStringID.empty()) questChainStringID = TextKey("quest-" + path.substr(path.rfind('/') + 1));
    for (size_t i = 0; i < questNPCs.size(); ++i) {
        QuestNPC& quest = questNPCs[i];
        if (quest.questNameStringID.empty()) quest.questNameStringID = TextKey("quest-" + quest.QuestID);
        // Needs the name's key, so it comes after it: "napos-17" gets "quest-napos-17" and then
        // "quest-napos-17-desc". A name key set in the file carries over to the description too.
        if (quest.questDescStringID.empty()) quest.questDescStringID = TextKey(quest.questNameStringID + "-desc");
        if (quest.NextQuestID.empty() && i + 1 < questNPCs.size()) quest.NextQuestID = questNPCs[i + 1].QuestID;
        // MainQuest is also the value of a quest that sets no type, so it can't be told apart:
        // inside a side chain such a quest becomes a side quest.
        if (quest.questType == QuestType::MainQuest) quest.questType = questType;
        if (quest.objIconType == QuestObjectiveIconType::None) {
            if (!quest.objIconBuildItems.empty()) quest.objIconType = QuestObjectiveIconType::Items;
            // Comes second and so wins when a quest has both items and icons of its own.
            if (!quest.customIconQuest.empty()) quest.objIconType = QuestObjectiveIconType::CustomIcons;
        }
        // Adds to what the file lists: usual Lp of 20 with usualRewards 1.5 gives 30 more. A
        // second pass over the same data would add it again.
        quest.AddReward(RewardTypeEnum::Lp, float(usualLp) * quest.usualRewards);
        quest.AddReward(RewardTypeEnum::XP, float(usualXP) * quest.usualRewards / LevelXPManager::kUsualFactor);
    }
}

/// The clock's phase comes first: it turns a moment after the time has passed the boundary.
bool IsNow(QuestAvailableTime time) {
    if (time == QuestAvailableTime::AllTheTime) return true;
    // Without a clock only quests for all the time can be done.
    if (!DayNightManager::HasInstance()) return false;
    const DayNightManager& clock = *DayNightManager::Instance();
    // The start of the day belongs to it, its end doesn't: at exactly nightStartsDayEnds it is
    // night.
    bool isByDay = clock.timeOfDay >= clock.dayStartsNightEnds && clock.timeOfDay < clock.nightStartsDayEnds;
    // Phase or time is enough, so around a boundary both kinds pass: when the time is past
    // nightStartsDayEnds but the phase is still Day, day quests and night quests are both
    // available.
    if (time == QuestAvailableTime::DaytimeOnly) return clock.currTimeDay == TimeDay::Day || isByDay;
    return clock.currTimeDay == TimeDay::Night || !isByDay;
}

bool QuestNPC::IsQuestAvailableTime() const { return IsNow(availableTime); }

bool QuestNPC::IsQuestsNeededCompleted() const {
    // Claimed is asked for, not just complete. An empty list holds, and empty ids are passed over.
    return std::ranges::all_of(showOnQuestLogWhenTheseQuestsDone, [](const std::string& id) {
        return id.empty() || QuestManager::Instance()->IsCompletedQuestClaimed(id);
    });
}

bool QuestNPC::IsRequiredRoomUnlocked() const {
    // The upgrade manager is only asked when the quest depends on a room.
    return !hideBasedOnLanoraRoomUnlocked ||
           LanoraUpgradeManager::Instance()->IsRoomUnlocked(showOnQuestLogWhenThisRoomUnlocked);
}

bool QuestNPC::IsGenderPlayerSuitable() const {
    return !hideBasedOnGender || OfflineDataManager::Instance()->gender == int(showOnQuestLogIfPlayerGender);
}

std::vector<Asset<Sprite>> QuestNPC::GetQuestIcons() const {
    switch (objIconType) {
        case QuestObjectiveIconType::Lp: return {GameManager::Instance()->GetSpriteCurrency(MoneyType::Lp)};
        case QuestObjectiveIconType::Crystal: return {GameManager::Instance()->GetSpriteCurrency(MoneyType::Crystal)};
        case QuestObjectiveIconType::CustomIcons: return customIconQuest;
        case QuestObjectiveIconType::Items: {
            std::vector<Asset<Sprite>> icons;
            // A missing item still gets an empty icon, so that icons and items keep the same
            // indices.
            for (const auto& item : objIconBuildItems) icons.push_back(item ? item->ItemSprite() : Asset<Sprite>());
            return icons;
        }
        case QuestObjectiveIconType::None: break;
    }
    return {};
}

std::string QuestNPC::GetItemNamesString() const {
    if (objIconType != QuestObjectiveIconType::Items || objIconBuildItems.empty() || !objIconBuildItems[0]) return "";
    std::string names;
    for (const auto& item : objIconBuildItems) {
        if (!item) continue;
        if (!names.empty()) names += ", ";
        names += LanguageLibraryManager::GetText(item->ItemNameID());
    }
    return names;
}

float QuestNPCHolder::GetChainCompletionPercentage() const {
    const QuestDataHolder* chain = QuestManager::Instance()->GetQuestDataHolder(questChainStringID);
    // A chain without progress data counts as 0, which also avoids dividing by zero.
    if (!chain || chain->QuestDatas.empty()) return 0;
    return float(std::ranges::count_if(chain->QuestDatas, &QuestData::isClaimed)) / float(chain->QuestDatas.size());
}

std::vector<float> QuestNPCHolder::GetBuffPositions() const {
    std::vector<float> positions;
    for (size_t i = 0; i < questNPCs.size(); ++i) {
        // The buff sits at the end of its quest's stretch, hence i + 1: the third of ten quests is
        // at 0.3, the last at 1.
        if (!questNPCs[i].statBuffOnComplete.empty()) positions.push_back(float(i + 1) / float(questNPCs.size()));
    }
    return positions;
}

std::vector<std::vector<QuestStatBuff>> QuestNPCHolder::GetBuffList() const {
    std::vector<std::vector<QuestStatBuff>> buffs;
    for (const QuestNPC& quest : questNPCs) {
        // The same test as in GetBuffPositions, so entry n here belongs to position n there.
        if (!quest.statBuffOnComplete.empty()) buffs.push_back(quest.statBuffOnComplete);
    }
    return buffs;
}
