/*
 * Chooses between two sets of objects by whether quests have been claimed. Init decides once the
 * game manager, or without one the save, is ready. While the answer is no, it is asked again after
 * each claim; the first yes ends the listening.
 */
#include "quests/triggers/QuestCompleteGameobjectActivator.h"

#include "core/GameManager.h"
#include "persistence/OfflineDataManager.h"
#include "quests/QuestManager.h"

DESCRIBE(QuestCompleteGameobjectActivator) {
    FIELDS(checkMultipleQuests, questID, checkMultipleUsingAnd, multipleQuestID, objects);
}

void QuestCompleteGameobjectActivator::OnStarted() {
    if (GameManager::HasInstance()) {
        GameManager::WaitUntilInitialize(this, [this] { Init(); });
    } else {
        StartRoutine(InitWhenSaveIsRead());
    }
}

Routine QuestCompleteGameobjectActivator::InitWhenSaveIsRead() {
    co_await Until([] { return OfflineDataManager::Instance()->hasFinishedLoadSaveFile; });
    Init();
}

void QuestCompleteGameobjectActivator::Init() {
    bool isDone = IsDone();
    objects.ActivateDeactivateObjects(isDone);
    // Without a QuestManager there is no claim to listen for, so the first answer stands.
    if (isDone || !QuestManager::HasInstance()) return;
    QuestManager::Instance()->OnQuestClaimed.Add(this, &QuestCompleteGameobjectActivator::QuestCompletedListener);
}

static bool IsClaimed(const std::string& id) {
    if (QuestManager::HasInstance()) return QuestManager::Instance()->IsCompletedQuestClaimed(id);
    const auto& saved = OfflineDataManager::Instance()->questDataList;
    auto quest = std::ranges::find(saved, id, &Quest_Data::questID);
    // A quest that the save doesn't list counts as unclaimed.
    return quest != saved.end() && quest->isClaimed;
}

bool QuestCompleteGameobjectActivator::IsDone() const {
    if (!checkMultipleQuests) return IsClaimed(questID);
    // With one of two quests claimed, "and" says no and "or" says yes. For an empty list, "and"
    // says yes and "or" no.
    return checkMultipleUsingAnd ? std::ranges::all_of(multipleQuestID, IsClaimed) : std::ranges::any_of(multipleQuestID, IsClaimed);
}

void QuestCompleteGameobjectActivator::QuestCompletedListener(std::string) {
    // The id passed in isn't used, since several quests may have to be claimed together.
    if (!IsDone()) return;
    objects.ActivateDeactivateObjects(true);
    QuestManager::Instance()->OnQuestClaimed.Remove(this, &QuestCompleteGameobjectActivator::QuestCompletedListener);
}
