#include "quests/QuestNPC.h"

#include "core/GameManager.h"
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
    FIELDS(QuestID, MaxProgress, objIconType, objIconBuildItems, customIconQuest, questNameStringID, questDescStringID,
           hideProgress, questProgressedBySleeping, isPlayStartQuestSFX, isPlayFinishQuestSFX, minLevelRequirement,
           availableTime, showQuestOnQuestLog, showDetailsOnUpcomingQuest, questType, showOnQuestLogWhenTheseQuestsDone,
           hideBasedOnLanoraRoomUnlocked, showOnQuestLogWhenThisRoomUnlocked, hideBasedOnGender,
           showOnQuestLogIfPlayerGender, showOnlyOnSpecificPlatform, useClaimRewardScreen, rewards, statBuffOnComplete,
           markableType, markableList, NextQuestID);
}
DESCRIBE(QuestNPCHolder) {
    FIELDS(questChainStringID, questChainIcon, questNPCs);
}

/// The clock's phase comes first: it turns a moment after the time has passed the boundary.
bool QuestNPC::IsQuestAvailableTime() const {
    if (availableTime == QuestAvailableTime::AllTheTime) return true;
    if (!DayNightManager::HasInstance()) return false;
    const DayNightManager& clock = *DayNightManager::Instance();
    bool isByDay = clock.timeOfDay >= clock.dayStartsNightEnds && clock.timeOfDay < clock.nightStartsDayEnds;
    if (availableTime == QuestAvailableTime::DaytimeOnly) return clock.currTimeDay == TimeDay::Day || isByDay;
    return clock.currTimeDay == TimeDay::Night || !isByDay;
}

bool QuestNPC::IsQuestsNeededCompleted() const {
    return std::ranges::all_of(showOnQuestLogWhenTheseQuestsDone, [](const std::string& id) {
        return id.empty() || QuestManager::Instance()->IsCompletedQuestClaimed(id);
    });
}

bool QuestNPC::IsRequiredRoomUnlocked() const {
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
    if (!chain || chain->QuestDatas.empty()) return 0;
    return float(std::ranges::count_if(chain->QuestDatas, &QuestData::isClaimed)) / float(chain->QuestDatas.size());
}

std::vector<float> QuestNPCHolder::GetBuffPositions() const {
    std::vector<float> positions;
    for (size_t i = 0; i < questNPCs.size(); ++i) {
        if (!questNPCs[i].statBuffOnComplete.empty()) positions.push_back(float(i + 1) / float(questNPCs.size()));
    }
    return positions;
}

std::vector<std::vector<QuestStatBuff>> QuestNPCHolder::GetBuffList() const {
    std::vector<std::vector<QuestStatBuff>> buffs;
    for (const QuestNPC& quest : questNPCs) {
        if (!quest.statBuffOnComplete.empty()) buffs.push_back(quest.statBuffOnComplete);
    }
    return buffs;
}
