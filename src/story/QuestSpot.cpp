#include "story/QuestSpot.h"

#include "core/sound/AudioManager.h"
#include "player/PlayerHold.h"
#include "quests/QuestManager.h"
#include "story/BaseStorySceneInstance.h"
#include "ui/UIUtilityManager.h"

DESCRIBE(QuestSpot) {
    FIELDS(quest, stays, begins, workSound, onDone);
    OPERATIONS(Use, Enter);
}

Ref<BaseStorySceneInstance> QuestSpot::Story() const { return object()->GetInParents<BaseStorySceneInstance>(); }

void QuestSpot::Refresh(const std::string& current, bool isOpen) {
    bool isUsedUp = begins && QuestManager::Instance()->IsQuestStarted(quest);
    object()->SetActive(isOpen && quest == current && !isUsedUp);
}

void QuestSpot::Use() {
    if (begins) return Enter();
    if (!QuestManager::Instance()->IsQuestAvailableTime(quest)) return;
    if (workSound.empty()) return Done();
    AudioManager::Instance()->PlaySFX(workSound);
    UIUtilityManager::Instance()->FadeTransition({.onFadeInDone = [spot = Ref(this)] { if (spot && spot->object()->IsActive()) spot->Done(); },
                                                  .fadeInDur = 0.5f,
                                                  .fadeOutStartDelay = 1,
                                                  .fadeOutDur = 1,
                                                  .holds = kWalk | kLook | kAct});
}

void QuestSpot::Done() {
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
