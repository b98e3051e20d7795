#include "story/QuestSpot.h"

#include "quests/QuestManager.h"
#include "story/BaseStorySceneInstance.h"

DESCRIBE(QuestSpot) {
    FIELDS(quest, stays, begins, onDone);
    OPERATIONS(Use, Enter);
}

void QuestSpot::Refresh(const std::string& current, bool isOpen) {
    bool isUsedUp = begins && QuestManager::Instance()->IsQuestStarted(quest);
    object()->SetActive(isOpen && quest == current && !isUsedUp);
}

void QuestSpot::Use() {
    if (begins) return Enter();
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
    if (begins) Story()->TriggerEnterBeginQuest(quest);
    else isGiven ? Story()->AddQuestProgress(quest) : Story()->TriggerEnterStartQuest(quest);
    onDone();
}
