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
    return record && record->giver && record->task != QuestTask::Talk && !record->startsItself &&
           !QuestManager::Instance()->IsQuestStarted(quest.QuestID);
}

/// Of what is to be brought: where it is to be had, or what to do with it.
static std::string HowToBring(const QuestNPC& quest) {
    const bool isDone = QuestManager::Instance()->IsCompletedQuestClaimed(quest.QuestID);
    const BuildSystem::BuildItem* missing = isDone ? nullptr : MissingFor(quest);
    if (!missing) return LanguageLibraryManager::GetText("quest-hold-it");
    const WhereToGet where = WhereToGet::Of(*missing);
    const char* const texts[] = {"quest-get-at", "quest-get-on-tablet", "quest-get-at", "quest-get-in-kitchen"};
    return Substitute(LanguageLibraryManager::GetText(texts[size_t(where.way)]),
                      {{"{place}", where.name.empty() ? "" : LanguageLibraryManager::GetText(where.name)}});
}

/// They have what was asked for, perhaps deep in the bag.
static bool IsYetToBeHandedOver(const QuestNPC& quest, const QuestExecutions* record) {
    return record && record->task == QuestTask::Give && !quest.objIconBuildItems.empty() && !MissingFor(quest) &&
           !QuestManager::Instance()->IsCompletedQuestClaimed(quest.QuestID);
}

/// " (Market)", or nothing in the middle of nowhere.
static std::string NearWhere(const QuestExecutions& record) {
    const Ref<Object>& place = record.at ? record.at : record.giver;
    const std::string name = MarkablePlaceListScript::Instance()->NameNear(place->Position());
    return name.empty() ? "" : " ({WARNA_PLACE}" + LanguageLibraryManager::GetText(name) + "{WARNA_ORIGINAL})";
}

void ShowQuestTask(UITextLanguage& text, const QuestNPC& quest, std::vector<SubstituteText> texts) {
    const QuestExecutions* record = StoryReferenceManager::RecordOf(quest.QuestID);
    const QuestData* data = QuestManager::Instance()->GetQuestData(quest.QuestID);
    const bool isReady = data && data->IsQuestComplete() && !data->isClaimed;
    Asset<NPCIconData> giver = record && record->giver ? NPCIconData::Of(record->giver->name) : Asset<NPCIconData>();
    std::vector<SubstituteText> own;  // first, since they have colours themselves
    const bool isYetToBeGiven = IsYetToBeGiven(quest), isBrought = !isReady && !isYetToBeGiven && IsYetToBeHandedOver(quest, record);
    if (!giver || !(isReady || isYetToBeGiven || isBrought)) {
        own = {{"{how}", HowToBring(quest)}};
        own.insert(own.end(), texts.begin(), texts.end());
        text.SetStringIDText(quest.questDescStringID, std::move(own));
        return;
    }
    own = {{"{who}", LanguageLibraryManager::GetText(giver->nameStringID)}, {"{where}", NearWhere(*record)}};
    own.insert(own.end(), texts.begin(), texts.end());
    text.SetStringIDText(isReady ? "quest-go-back" : isBrought ? "quest-hand-over" : "quest-waits", std::move(own));
}
