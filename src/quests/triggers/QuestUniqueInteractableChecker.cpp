/*
 * Shows its objects while interactableID is not in the save's list of used ones; using it hides
 * them at once and adds the id, so the next OnEnabled hides them too.
 */
#include "quests/triggers/QuestUniqueInteractableChecker.h"

#include "core/GameManager.h"
#include "persistence/OfflineDataManager.h"

DESCRIBE(QuestUniqueInteractableChecker) {
    FIELDS(interactableID, objectsToActivate);
    OPERATIONS(InteractAndDisableGameobjects);
}

void QuestUniqueInteractableChecker::OnEnabled() {
    // The list is looked at only once the game is initialized.
    GameManager::WaitUntilInitialize(this, [this] {
        const auto& used = OfflineDataManager::Instance()->uniqueQuestInteractableList;
        Show(std::ranges::find(used, interactableID) == used.end());
    });
}

void QuestUniqueInteractableChecker::InteractAndDisableGameobjects() {
    Show(false);
    OfflineDataManager::Instance()->uniqueQuestInteractableList.push_back(interactableID);
}

void QuestUniqueInteractableChecker::Show(bool isShown) {
    for (const Ref<Object>& object : objectsToActivate) {
        if (object) object->SetActive(isShown);
    }
}
