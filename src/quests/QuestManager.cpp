#include "quests/QuestManager.h"

#include <algorithm>

#include "persistence/OfflineDataManager.h"

DESCRIBE(QuestManager) {}

bool QuestManager::IsCompletedQuestClaimed(const std::string& id) const {
    const auto& quests = OfflineDataManager::Instance()->questDataList;
    return std::any_of(quests.begin(), quests.end(),
                       [&](const Quest_Data& quest) { return quest.questID == id && quest.isClaimed; });
}
