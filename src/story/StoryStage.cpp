#include "story/StoryStage.h"

#include "interaction/building/BuildItem.h"
#include "interaction/generic/OnTriggerGiveItem.h"
#include "interaction/generic/OnTriggerPayMoney.h"
#include "quests/QuestManager.h"
#include "quests/QuestNPC.h"
#include "quests/dialogue/QuestDialogScript.h"
#include "quests/npc/NPCControllerScript.h"
#include "quests/npc/NPCQuestScript.h"
#include "quests/npc/NPCQuestUtility.h"
#include "story/StoryReferenceManager.h"

std::vector<Ref<NPCQuestScript>> StoryStage::People() const { return story_.GetAllInChildren<NPCQuestScript>(true); }

static void PeopleWillChange() {
    if (StoryReferenceManager::HasInstance()) StoryReferenceManager::Instance()->PeopleWillChange();
}

void StoryStage::Clear() {
    PeopleWillChange();
    for (const Ref<NPCQuestScript>& npc : People()) npc->object()->SetActive(false);
}

void StoryStage::Set(const QuestExecutions& quest, bool isStarted) {
    PeopleWillChange();
    std::vector<Ref<Object>> present;
    if (Ref<QuestDialogScript> talks = story_.Get<QuestDialogScript>()) present = talks->WhoStarts(quest.questID);
    for (const StandsAt& person : quest.people) present.push_back(person.who);
    present.push_back(quest.giver);
    for (const Ref<NPCQuestScript>& npc : People()) {
        bool isPresent = std::ranges::find(present, Ref<Object>(npc->object())) != present.end();
        npc->object()->SetActive(isPresent);
        if (isPresent) npc->OfferNothing();
    }
    for (const StandsAt& person : quest.people) Place(person);
    if (quest.giver) {
        Place({quest.giver, quest.at});
        Offer(quest, isStarted);
    }
}

void StoryStage::Place(const StandsAt& person) const {
    if (!person.who) return;
    person.who->SetActive(true);
    if (!person.at) return;
    if (Ref<NPCControllerScript> npc = person.who->Get<NPCControllerScript>()) {
        npc->TeleportNPC(person.at, {});
    } else {
        person.who->SetPose(person.at->Position(), person.at->Rotation());
    }
}

void StoryStage::Offer(const QuestExecutions& quest, bool isStarted) const {
    Ref<NPCQuestScript> giver = quest.giver->Get<NPCQuestScript>();
    if (!giver) return;
    const NPCQuestUtility& parts = *giver->questUtility;
    if (isStarted && quest.task == QuestTask::Give && parts.giveItemInteraction) {
        parts.giveItemInteraction->requiredItems = QuestManager::Instance()->GetQuestNPC(quest.questID)->objIconBuildItems;
        giver->RefreshCurrOngoingQuestGiveItem();
    } else if (isStarted && quest.task == QuestTask::Pay && parts.payMoneyInteraction) {
        parts.payMoneyInteraction->payNeeded = quest.price;
        giver->RefreshCurrOngoingQuestPayMoney();
    } else {
        giver->RefreshCurrQuest();
    }
}

Ref<Object> StoryStage::Goal(const QuestExecutions& quest) const {
    const QuestData* data = QuestManager::Instance()->GetQuestData(quest.questID);
    bool isUnderWay = data && data->IsQuestStarted() && !data->IsQuestComplete();
    return quest.target && (isUnderWay || !quest.giver) ? quest.target : quest.giver;
}
