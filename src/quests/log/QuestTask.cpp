#include "quests/log/QuestTask.h"

#include "core/language/LanguageLibraryManager.h"
#include "core/language/UITextLanguage.h"
#include "quests/NPCIconData.h"
#include "quests/QuestManager.h"
#include "quests/QuestNPC.h"
#include "story/StoryReferenceManager.h"

static Asset<NPCIconData> WhoWaits(const std::string& questID) {
    const QuestData* data = QuestManager::Instance()->GetQuestData(questID);
    if (!data || !data->IsQuestComplete() || data->isClaimed) return {};
    Ref<Object> giver = StoryReferenceManager::GiverOf(questID);
    return giver ? NPCIconData::Of(giver->name) : Asset<NPCIconData>();
}

void ShowQuestTask(UITextLanguage& text, const QuestNPC& quest, std::vector<SubstituteText> texts) {
    Asset<NPCIconData> waiting = WhoWaits(quest.QuestID);
    if (!waiting) {
        text.SetStringIDText(quest.questDescStringID, std::move(texts));
        return;
    }
    texts.push_back({"{who}", LanguageLibraryManager::GetText(waiting->nameStringID)});
    text.SetStringIDText("quest-go-back", std::move(texts));
}
