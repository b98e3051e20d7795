#include "story/QuestSpot.h"

#include "quests/QuestManager.h"
#include "story/BaseStorySceneInstance.h"

DESCRIBE(QuestSpot) {
    FIELDS(quest, stays, onDone);
    OPERATIONS(Use, Enter);
}

void QuestSpot::Refresh(const std::string& current, bool isOpen) { object()->SetActive(isOpen && quest == current); }

void QuestSpot::Use() {
    if (!QuestManager::Instance()->IsQuestAvailableTime(quest)) return;
    if (!stays) object()->SetActive(false);
    bool isGiven = QuestManager::Instance()->IsQuestStarted(quest);
    isGiven ? Story()->AddQuestProgress(quest) : Story()->StartAndAutoCompleteQuest(quest);
    onDone();
}

void QuestSpot::Enter() {
    if (!QuestManager::Instance()->IsQuestAvailableTime(quest)) return;
    if (!stays) object()->SetActive(false);
    bool isGiven = QuestManager::Instance()->IsQuestStarted(quest);
    isGiven ? Story()->AddQuestProgress(quest) : Story()->TriggerEnterStartQuest(quest);
    onDone();
}
