#include "quests/QuestManager.h"

#include <algorithm>

#include "persistence/OfflineDataManager.h"

DESCRIBE(QuestStatBuff) {
    FIELDS(type, valueType, value);
}
DESCRIBE(QuestManager) {}

bool QuestManager::IsQuestComplete(const std::string& id) const {
    constexpr int kSteps = 1;  // of a quest that says nothing else
    const auto& quests = OfflineDataManager::Instance()->questDataList;
    return std::any_of(quests.begin(), quests.end(), [&](const Quest_Data& quest) {
        return quest.questID == id && (quest.isClaimed || quest.currProgress >= kSteps);
    });
}

std::vector<QuestStatBuff> QuestManager::GetStatBuff(QuestStatBuffTypeEnum type) const {
    std::vector<QuestStatBuff> found;
    std::ranges::copy_if(totalStatBuff, std::back_inserter(found), [type](const QuestStatBuff& buff) { return buff.type == type; });
    return found;
}

bool QuestManager::IsCompletedQuestClaimed(const std::string& id) const {
    const auto& quests = OfflineDataManager::Instance()->questDataList;
    return std::any_of(quests.begin(), quests.end(),
                       [&](const Quest_Data& quest) { return quest.questID == id && quest.isClaimed; });
}

void QuestManager::AddQuestProgress(const std::string& id, int val) {
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    for (Quest_Data& quest : hub->questDataList) {
        if (quest.questID != id || quest.currProgress < 0 || quest.isClaimed) continue;
        quest.currProgress += val;
        hub->MarkSaveIsRequired();
    }
}

void QuestManager::AddProgressInTurn(const std::string& before, const std::string& quest) {
    if (IsCompletedQuestClaimed(before) && !IsCompletedQuestClaimed(quest)) AddQuestProgress(quest, 1);
}
