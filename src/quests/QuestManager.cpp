#include "quests/QuestManager.h"

#include <algorithm>

#include "persistence/OfflineDataManager.h"

DESCRIBE(QuestStatBuff) {
    FIELDS(type, valueType, value);
}
DESCRIBE(QuestManager) {}

static constexpr int kSteps = 1;  ///< of a quest that says nothing else

bool QuestManager::IsQuestComplete(const std::string& id) const {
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

void QuestManager::SkipTutorial() {
    static constexpr const char* kTutorial[] = {
        "Story0-1", "Story0-2", "Story0-3",   "Story0-4", "Story0-5",  "Story0-6",  "Story0-6.5", "Story0-7",
        "Story0-7.5", "Story0-8", "Story0-9", "Story0-10", "Story0-11", "Story0-12", "Story0-13", "Story0-14"};
    isInTutorial = false;
    auto& quests = OfflineDataManager::Instance()->questDataList;
    for (const char* id : kTutorial) {
        auto quest = std::ranges::find(quests, id, &Quest_Data::questID);
        if (quest == quests.end()) quest = quests.insert(quest, {id});
        quest->currProgress = 1;
        quest->isClaimed = true;
    }
}

void QuestManager::SkipAllQuests() {
    isInTutorial = false;
    for (Quest_Data& quest : OfflineDataManager::Instance()->questDataList) {
        quest.currProgress = std::max(quest.currProgress, kSteps);
        quest.isClaimed = true;
    }
}

void QuestManager::AddProgressInTurn(const std::string& before, const std::string& quest) {
    if (IsCompletedQuestClaimed(before) && !IsCompletedQuestClaimed(quest)) AddQuestProgress(quest, 1);
}
