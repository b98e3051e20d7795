/*
 * Works out the sentence that tells the player what to do for a quest and puts it into a text.
 * With a record from StoryReferenceManager, Tell composes the task afresh and ShowQuestTask stores
 * it in the QuestManager's toldTasks. Without one, the stored task is used again as long as
 * StateOf still gives the same number. IsYetToBeGiven likewise turns to the stored task when there
 * is no record.
 */
#include "quests/log/QuestTask.h"

#include "core/language/LanguageLibraryManager.h"
#include "core/language/UITextLanguage.h"
#include "quests/NPCIconData.h"
#include "quests/QuestManager.h"
#include "quests/QuestNPC.h"
#include "quests/WhereToGet.h"
#include "quests/executions/BaseQuestExecution.h"
#include "story/StoryReferenceManager.h"
#include "world/map/MarkablePlaceListScript.h"

bool IsYetToBeGiven(const QuestNPC& quest) {
    const QuestExecutions* record = StoryReferenceManager::RecordOf(quest.QuestID);
    if (!record) {
        const auto& told = QuestManager::Instance()->toldTasks;
        auto known = told.find(quest.QuestID);
        // The stored answer may be older than the start of the quest, so the start is asked for
        // anew.
        return known != told.end() && known->second.isYetToBeGiven && !QuestManager::Instance()->IsQuestStarted(quest.QuestID);
    }
    // Only a quest with a giver can wait for one; a Talk task or a quest that starts itself
    // doesn't wait.
    return record->giver && record->task != QuestTask::Talk && !record->startsItself &&
           !QuestManager::Instance()->IsQuestStarted(quest.QuestID);
}

/// Of what is to be brought: where it is to be had, or what to do with it.
static std::string HowToBring(const QuestNPC& quest) {
    // A claimed quest isn't checked for missing items, so it gets the same text as one with
    // everything at hand.
    const bool isDone = QuestManager::Instance()->IsCompletedQuestClaimed(quest.QuestID);
    const BuildSystem::BuildItem* missing = isDone ? nullptr : MissingFor(quest);
    if (!missing) return LanguageLibraryManager::GetText("quest-hold-it");
    const WhereToGet where = WhereToGet::Of(*missing);
    // Indexed by where.way, so the table needs an entry for each of its values, in their order.
    // Values 0 and 2 share a text.
    const char* const texts[] = {"quest-get-at", "quest-get-on-tablet", "quest-get-at", "quest-get-in-kitchen"};
    return Substitute(LanguageLibraryManager::GetText(texts[size_t(where.way)]),
                      {{"{place}", where.name.empty() ? "" : LanguageLibraryManager::GetText(where.name)}});
}

/// They have what was asked for, perhaps deep in the bag.
static bool IsYetToBeHandedOver(const QuestNPC& quest, const QuestExecutions* record) {
    // The list of items must not be empty, or a quest that asks for none could pass for one whose
    // items are all there.
    return record && record->task == QuestTask::Give && !quest.objIconBuildItems.empty() && !MissingFor(quest) &&
           !QuestManager::Instance()->IsCompletedQuestClaimed(quest.QuestID);
}

/// " (Market)", or nothing in the middle of nowhere.
static std::string NearWhere(const QuestExecutions& record) {
    // The record's own place goes before the giver's. One of them has to be set, and Tell calls
    // this only when there is a giver.
    const Ref<Object>& place = record.at ? record.at : record.giver;
    const std::string name = MarkablePlaceListScript::Instance()->NameNear(place->Position());
    return name.empty() ? "" : " ({WARNA_PLACE}" + LanguageLibraryManager::GetText(name) + "{WARNA_ORIGINAL})";
}

/// How things stand; a task that was told for another state isn't said again.
static int StateOf(const QuestNPC& quest) {
    const QuestData* data = QuestManager::Instance()->GetQuestData(quest.QuestID);
    // Each answer has its own bit, so a change in one of them changes the number: started with an
    // item missing is 1 + 8 = 9, and once the item is there it is 1. Without quest data it is 0.
    return data ? data->IsQuestStarted() + 2 * data->IsQuestComplete() + 4 * data->isClaimed + 8 * (MissingFor(quest) != nullptr) : 0;
}

/// In a scene with its story.
static ToldTask Tell(const QuestNPC& quest, const QuestExecutions* record) {
    const QuestData* data = QuestManager::Instance()->GetQuestData(quest.QuestID);
    const bool isReady = data && data->IsQuestComplete() && !data->isClaimed;
    const bool waits = IsYetToBeGiven(quest);
    ToldTask task{StateOf(quest), waits, quest.questDescStringID, {}};
    Asset<NPCIconData> giver = record && record->giver ? NPCIconData::Of(record->giver->name) : Asset<NPCIconData>();
    const bool isBrought = !isReady && !waits && IsYetToBeHandedOver(quest, record);
    // With no giver to name, or none of the three cases, the quest's own description stays and
    // gets its {how} filled in.
    if (!giver || !(isReady || waits || isBrought)) {
        task.texts = {{"{how}", HowToBring(quest)}};
        return task;
    }
    // Ready goes before the others, and isBrought is already false while the quest waits to be
    // given, so what is left here is waiting.
    task.text = isReady ? "quest-go-back" : isBrought ? "quest-hand-over" : "quest-waits";
    task.texts = {{"{who}", LanguageLibraryManager::GetText(giver->nameStringID)}, {"{where}", NearWhere(*record)}};
    return task;
}

void ShowQuestTask(UITextLanguage& text, const QuestNPC& quest, std::vector<SubstituteText> texts) {
    auto& told = QuestManager::Instance()->toldTasks;
    const QuestExecutions* record = StoryReferenceManager::RecordOf(quest.QuestID);
    auto known = told.find(quest.QuestID);
    // A task stored at state 9 is dropped once the state is 1; Tell then has no record and falls
    // back to the quest's description.
    const bool isTold = !record && known != told.end() && known->second.state == StateOf(quest);
    const ToldTask task = isTold ? known->second : Tell(quest, record);
    // A task composed without a record names no giver, so storing it would overwrite one that
    // does.
    if (record) told[quest.QuestID] = task;
    std::vector<SubstituteText> own = task.texts;  // first, since they have colours themselves
    own.insert(own.end(), texts.begin(), texts.end());
    text.SetStringIDText(task.text, std::move(own));
}
