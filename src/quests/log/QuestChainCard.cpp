/*
 * Shows one quest chain in the list of a journal tab and answers the questions by which the panel
 * sorts it. Init has to come first, since the other methods read the chain or the panel that it
 * stores. Availability, level and start are judged by the chain's first quest, completion by its
 * last, so a chain needs at least one quest.
 */
#include "quests/log/QuestChainCard.h"

#include "core/language/UITextLanguage.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "quests/QuestManager.h"
#include "quests/QuestNPC.h"
#include "quests/log/QuestJournalMainSideQuestPanel.h"

DESCRIBE(QuestChainCard) {
    FIELDS(questChainIcon, questChainName, iconNamePanel, selectedIndicator, levelLockedPanel, levelLockedText,
           chainCompletedPanel, friendshipBar);
    OPERATIONS(OnBtnClicked);
}

void QuestChainCard::Init(const Asset<QuestNPCHolder>& chain, const Ref<QuestJournalMainSideQuestPanel>& itsPanel) {
    questNpcHolder = chain;
    panel = itsPanel;
    questChainIcon->object()->SetActive(bool(chain->questChainIcon));
    questChainIcon->SetSprite(chain->questChainIcon);
    questChainName->SetStringID(chain->questChainStringID);
}

// The first quest's level alone locks the chain; a higher level needed further on is left to that
// quest's own card.
void QuestChainCard::RefreshCard() {
    bool isLocked = !IsFirstQuestLevelRequirementMet();
    levelLockedPanel->SetActive(isLocked);
    iconNamePanel->SetActive(!isLocked);
    levelLockedText->SetStringIDText(
        "questlog-level-locked", {"{lvl}", std::to_string(questNpcHolder->questNPCs.front().minLevelRequirement)});
    chainCompletedPanel->SetActive(IsQuestChainCompleted());
    if (friendshipBar) friendshipBar->SetValue(questNpcHolder->GetChainCompletionPercentage());
}

// SelectQuestChain is virtual, so on the relationship tab this also fills the friend's part of the
// panel.
void QuestChainCard::OnBtnClicked() { panel->SelectQuestChain(questNpcHolder); }

// The panel passes the chosen chain to all its cards, which also puts out the indicator of the
// earlier choice.
void QuestChainCard::SetSelectedIndicator(const Asset<QuestNPCHolder>& selectedHolder) {
    selectedIndicator->SetActive(questNpcHolder == selectedHolder);
}

bool QuestChainCard::IsFirstQuestAvailable() const {
    const QuestNPC& first = questNpcHolder->questNPCs.front();
    // A first quest for which the manager has no data counts as not available.
    return first.showQuestOnQuestLog && QuestManager::Instance()->GetQuestData(first.QuestID) &&
           first.IsQuestsNeededCompleted() && first.IsRequiredRoomUnlocked() && first.IsGenderPlayerSuitable() &&
           first.IsShowOnThisPlatform();
}

bool QuestChainCard::IsFirstQuestLevelRequirementMet() const {
    return QuestManager::Instance()->IsQuestLevelRequirementMet(questNpcHolder->questNPCs.front().QuestID);
}

// The panel asks for completion before this, so a finished chain is sorted right whatever the
// answer here.
bool QuestChainCard::IsQuestChainActive() const {
    return QuestManager::Instance()->IsQuestStarted(questNpcHolder->questNPCs.front().QuestID);
}

// Only the last quest is asked about; the ones before it aren't looked at.
bool QuestChainCard::IsQuestChainCompleted() const {
    return QuestManager::Instance()->IsCompletedQuestClaimed(questNpcHolder->questNPCs.back().QuestID);
}
