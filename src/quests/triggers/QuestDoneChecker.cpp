/*
 * Switches objects on when the listed quests have all been claimed, and off otherwise; it doesn't
 * listen for claims, so a later one counts only at the next call.
 */
#include "quests/triggers/QuestDoneChecker.h"

#include "core/GameManager.h"
#include "quests/QuestManager.h"

DESCRIBE(QuestDoneChecker) {
    FIELDS(checkOnStart, questToCheckIsCompleted, gameobjectsToActivate);
    OPERATIONS(CheckQuestsCompleted);
}

void QuestDoneChecker::OnStarted() {
    if (checkOnStart) GameManager::WaitUntilInitialize(this, [this] { CheckQuestsCompleted(); });
}

void QuestDoneChecker::CheckQuestsCompleted() {
    // An empty list counts as done and switches the objects on.
    bool isDone = std::ranges::all_of(questToCheckIsCompleted, [](const std::string& id) {
        return QuestManager::Instance()->IsCompletedQuestClaimed(id);
    });
    for (const Ref<Object>& object : gameobjectsToActivate) {
        if (object) object->SetActive(isDone);
    }
}
