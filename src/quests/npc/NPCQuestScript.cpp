/*
 * Leads the player through a chain of quests, looking up the current one in QuestManager from
 * startingQuestID whenever it is needed. InteractQuestNPC takes the talk and, by the state of that
 * quest, starts it, asks for what is wanted or claims the reward. The two Progress methods count
 * what was handed over and open the talk again once the quest is complete. The Refresh methods set
 * the parts in NPCQuestUtility anew from the quest's state. A story, when there is one, plays its
 * cutscenes after the start and after the claim.
 */
#include "quests/npc/NPCQuestScript.h"

#include "core/GameManager.h"
#include "core/sound/AudioManager.h"
#include "engine/Tween.h"
#include "interaction/generic/OnTriggerGiveItem.h"
#include "interaction/generic/OnTriggerPayMoney.h"
#include "quests/QuestManager.h"
#include "quests/QuestNPC.h"
#include "quests/npc/NPCQuestUtility.h"
#include "story/BaseStorySceneInstance.h"
#include "story/StoryReferenceManager.h"
#include "ui/PopupTextManager.h"

DESCRIBE(NPCQuestScript) {
    FIELDS(storyID, startingQuestID, questUtility, onFinishQuest);
    OPERATIONS(InteractQuestNPC, ProgressQuestGiveItem, ProgressQuestPayMoney, ThankWhenComplete, RefreshCurrQuest,
               RefreshCurrOngoingQuestGiveItem, RefreshCurrOngoingQuestPayMoney);
}

// Null without a storyID, so callers skip the cutscene with one test.
static Ref<BaseStorySceneInstance> Story(const std::string& id) {
    return id.empty() ? nullptr : StoryReferenceManager::Instance()->GetStoryInstance(id);
}

void NPCQuestScript::OnStarted() {
    GameManager::WaitUntilInitialize(this, [this] { Initialize(); });
}

std::string NPCQuestScript::GetCurrQuestID() const {
    const QuestData* quest = QuestManager::Instance()->GetQuestDataOngoingProgress(startingQuestID);
    return quest ? quest->QuestID : "";
}

bool NPCQuestScript::IsQuestStarted() const { return QuestManager::Instance()->IsQuestStarted(GetCurrQuestID()); }

void NPCQuestScript::Initialize() {
    if (startingQuestID.empty()) return;  // somebody with quests only while a story has them
    std::string quest = GetCurrQuestID();
    if (quest.empty()) {
        questUtility->HideAll();
        // Raised at each start of a scene with the chain done. Claiming the last quest doesn't
        // raise it.
        onFinishQuest();
    } else if (storyID.empty()) {
        questUtility->SetInteractionTrigger(true);
        questUtility->ShowQuest(IsQuestStarted() ? quest : "");
    }
    // With a story, talk and sign were left alone above; it gets the current quest instead, or an
    // empty id when the chain is done.
    if (!storyID.empty()) StoryReferenceManager::Instance()->SetStoryInitialize(storyID, quest);
}

void NPCQuestScript::Serve(const std::string& story, const std::string& firstQuest) {
    storyID = story;
    startingQuestID = firstQuest;
    // Clears what was shown for the former chain. Nothing is offered for the new one until a
    // Refresh method is called.
    OfferNothing();
}

// --- talk

void NPCQuestScript::InteractQuestNPC() {
    std::string quest = GetCurrQuestID();
    Ref<QuestManager> quests = QuestManager::Instance();
    if (quest.empty()) return;
    if (quests->IsQuestStarted(quest)) {
        // Has to come before the hand-over, or a complete quest would ask for more instead of
        // giving its reward.
        if (quests->IsQuestComplete(quest)) return Claim(quest);
        Ref<OnTriggerGiveItem> give = questUtility->giveItemInteraction;
        Ref<OnTriggerPayMoney> pay = questUtility->payMoneyInteraction;
        // Only what is switched on is asked for. With neither active, talking during a quest does
        // nothing.
        if (give && give->object()->IsActive()) give->CheckAndGiveItem();
        if (pay && pay->object()->IsActive()) pay->CheckAndPayMoney();
        return;
    }
    if (!quests->IsQuestLevelRequirementMet(quest)) {
        return PopupTextManager::Instance()->AddTextToQueue({"quest_level_not_met"}, "Left Popup Text");
    }
    AudioManager::Instance()->PlaySFX("Quest Interact");
    // Started first, so that the sign and the cutscene find the quest under way.
    quests->StartQuest(quest);
    questUtility->ShowQuest(quest);
    if (auto story = Story(storyID)) story->StartStartingCutscene(quest);
}

// Works with the id passed in, not with GetCurrQuestID, whose answer can change once the reward is
// claimed.
void NPCQuestScript::Claim(const std::string& quest) {
    QuestManager::Instance()->ClaimCompletedQuest(quest);
    if (QuestManager::Instance()->GetQuestNext(quest).empty()) {
        questUtility->HideAll();
    } else {
        questUtility->ShowQuest("");
    }
    // Last: a story without a cutscene goes on at once, and has the last word on who can be talked to.
    if (auto story = Story(storyID)) story->StartEndingCutscene(quest);
}

// --- items and money

void NPCQuestScript::ProgressQuestGiveItem() {
    if (!IsQuestStarted()) return;
    std::string quest = GetCurrQuestID();
    // One item per call. When a quest wants three, the first two calls keep the give-item object
    // on and talk off, and the third swaps them.
    QuestManager::Instance()->AddQuestProgress(quest, 1);
    RefreshCurrQuest();
    AudioManager::Instance()->PlaySFX("GiveItemQuest");
    bool isComplete = QuestManager::Instance()->IsQuestComplete(quest);
    questUtility->SetActiveGiveItemInteraction(!isComplete);
    questUtility->SetInteractionTrigger(isComplete);
}

void NPCQuestScript::ProgressQuestPayMoney() {
    if (!IsQuestStarted()) return;
    AudioManager::Instance()->PlaySFX("PayMoneyQuest");
    std::string quest = GetCurrQuestID();
    // Adds the whole MaxProgress at once: a quest with 5 gets 5 from a single payment. That is why
    // talk opens below without asking whether the quest is complete.
    QuestManager::Instance()->AddQuestProgress(quest, QuestManager::Instance()->GetQuestNPC(quest)->MaxProgress);
    questUtility->SetActivePayMoneyInteraction(false);
    questUtility->SetInteractionTrigger(true);
}

/// A moment later: what was brought is still in the hand.
void NPCQuestScript::ThankWhenComplete() {
    Tween::Later(object(), 0.05f, [this] {
        // Looked up when the delay is over, so it is the quest current by then that gets tested.
        std::string quest = GetCurrQuestID();
        if (QuestManager::Instance()->IsQuestComplete(quest)) Claim(quest);
    });
}

// --- what can be done now

void NPCQuestScript::OfferNothing() {
    // Otherwise QuestCompleteListener could switch talk and sign back on for somebody who should
    // offer nothing.
    QuestManager::Instance()->OnQuestFinish.RemoveAll(this);
    questUtility->HideAll();
    questUtility->SetActiveGiveItemInteraction(false);
    questUtility->SetActivePayMoneyInteraction(false);
}

void NPCQuestScript::RefreshCurrQuest() {
    std::string quest = GetCurrQuestID();
    Ref<QuestManager> quests = QuestManager::Instance();
    // Taken off first, so that refreshing twice leaves one subscription, and a finished chain or a
    // complete quest leaves none.
    quests->OnQuestFinish.Remove(this, &NPCQuestScript::QuestCompleteListener);
    if (quest.empty()) return questUtility->HideAll();
    bool isStarted = quests->IsQuestStarted(quest), isComplete = quests->IsQuestComplete(quest);
    // Talk is open at both ends of a quest, to begin it and to take the reward, and closed in
    // between.
    questUtility->SetInteractionTrigger(!isStarted || isComplete);
    questUtility->SetQuestCanvas(true);
    // The id of a started quest goes in even when it is complete: the sign checks that itself and
    // shows its finished marker.
    questUtility->ShowQuest(isStarted ? quest : "");
    if (!isComplete) quests->OnQuestFinish.Add(this, &NPCQuestScript::QuestCompleteListener);
}

void NPCQuestScript::QuestCompleteListener(std::string qID) {
    if (qID != GetCurrQuestID()) return;
    questUtility->SetInteractionTrigger(true);
    questUtility->SetQuestCanvas(true);
    questUtility->ShowQuest("");
    QuestManager::Instance()->OnQuestFinish.Remove(this, &NPCQuestScript::QuestCompleteListener);
}

// Either talk or the chosen hand-over is on: the hand-over until the quest is complete, talk after
// that. The other kind of hand-over is left as it was. Whether the quest was started isn't
// checked, so call this for one under way.
void NPCQuestScript::RefreshHandOver(bool isItem) {
    std::string quest = GetCurrQuestID();
    if (quest.empty()) return questUtility->HideAll();
    bool isComplete = QuestManager::Instance()->IsQuestComplete(quest);
    questUtility->SetInteractionTrigger(isComplete);
    isItem ? questUtility->SetActiveGiveItemInteraction(!isComplete) : questUtility->SetActivePayMoneyInteraction(!isComplete);
    questUtility->SetQuestCanvas(true);
    questUtility->ShowQuest(quest);
}
