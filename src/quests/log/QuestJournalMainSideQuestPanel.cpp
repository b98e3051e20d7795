/*
 * Builds and orders the two lists of a journal tab. Chain cards are made in Initialize and
 * afterwards only sorted, shown or hidden, while quest cards are destroyed and made anew whenever
 * SelectQuestChain runs. RefreshAndSortCards fills the three groups from which ChangedTabToThis
 * picks a chain, so it has to run first. The order on screen comes from the siblings: whoever
 * calls SetAsLastSibling latest ends up last.
 */
#include "quests/log/QuestJournalMainSideQuestPanel.h"

#include "engine/ui/ScrollView.h"
#include "quests/QuestManager.h"
#include "quests/QuestNPC.h"
#include "quests/log/QuestCard.h"
#include "quests/log/QuestChainCard.h"

DESCRIBE(QuestJournalMainSideQuestPanel) {
    FIELDS(questChainCardPrefab, questCardPrefab, questChainParent, questCardParent, questChainScrollRect,
           questCardScrollRect, questChainDivider);
}

// Adds to the cards already there, so a second call would show chains twice.
void QuestJournalMainSideQuestPanel::Initialize(const std::vector<Asset<QuestNPCHolder>>& chains) {
    for (const auto& chain : chains) {
        questChainCardsList.push_back(TheWorld().Copy(questChainCardPrefab, questChainParent)->Get<QuestChainCard>());
        questChainCardsList.back()->Init(chain, this);
    }
    RefreshAndSortCards();
}

void QuestJournalMainSideQuestPanel::RefreshAndSortCards() {
    activeCardGroups.clear();
    upcomingCardGroups.clear();
    completedCardGroups.clear();
    for (const Ref<QuestChainCard>& card : questChainCardsList) {
        card->RefreshCard();
        card->object()->SetActive(card->IsFirstQuestAvailable());
        // A hidden chain joins no group, so ChangedTabToThis can't pick it by default.
        if (!card->IsFirstQuestAvailable()) continue;
        // Completion is asked first, so that a chain whose last quest is claimed doesn't land
        // among the active ones because its first quest was started.
        auto& group = card->IsQuestChainCompleted() ? completedCardGroups
                      : card->IsQuestChainActive()  ? activeCardGroups
                                                    : upcomingCardGroups;
        group.push_back(card);
    }
    // Chains within the player's level come first, and each half keeps its order: A (locked), B, C
    // (locked), D becomes B, D, A, C.
    std::ranges::stable_partition(upcomingCardGroups, [](const auto& card) { return card->IsFirstQuestLevelRequirementMet(); });

    auto place = [](const std::vector<Ref<QuestChainCard>>& cards) {
        for (const auto& card : cards) card->object()->SetAsLastSibling();
    };
    auto divide = [&](size_t index, bool isShown) {
        // Indexes 0 and 1 are used, so two dividers have to be set up; with fewer, at() throws. A
        // hidden divider is moved too and so keeps its place among the siblings.
        questChainDivider.at(index)->SetActive(isShown);
        questChainDivider.at(index)->SetAsLastSibling();
    };
    place(activeCardGroups);
    divide(0, !activeCardGroups.empty() && !upcomingCardGroups.empty());
    place(upcomingCardGroups);
    divide(1, !upcomingCardGroups.empty() && !completedCardGroups.empty());
    place(completedCardGroups);
}

void QuestJournalMainSideQuestPanel::SelectQuestChain(const Asset<QuestNPCHolder>& holder) {
    selected = holder;
    for (const Ref<QuestChainCard>& card : questChainCardsList) card->SetSelectedIndicator(holder);
    for (const Ref<QuestCard>& card : questCardsList) card->object()->Destroy();
    // RefreshAllCardsTrackedIndicator walks this list, so destroyed cards must not stay in it.
    questCardsList.clear();

    using Status = QuestCardStatus;
    Ref<QuestManager> quests = QuestManager::Instance();
    std::map<Status, std::vector<Ref<QuestCard>>> groups;
    // A quest follows when a claimed quest of the same chain names it as the next one. If A leads
    // to B and B to C, claiming A makes B upcoming while C stays invisible.
    auto follows = [&](const QuestNPC& quest) {
        return std::ranges::any_of(holder->questNPCs, [&](const QuestNPC& before) {
            return before.NextQuestID == quest.QuestID && quests->IsCompletedQuestClaimed(before.QuestID);
        });
    };
    for (const QuestNPC& quest : holder->questNPCs) {
        Status status = Status::Invisible;
        // Claimed is tested before started, so a claimed quest is Inactive even if it still counts
        // as started.
        if (quests->IsCompletedQuestClaimed(quest.QuestID)) {
            status = Status::Inactive;
        } else if (quests->IsQuestStarted(quest.QuestID)) {
            status = Status::Active;
        } else if (&quest == &holder->questNPCs.front() ? quest.IsQuestsNeededCompleted() : follows(quest)) {
            // The first quest goes by its own required quests, the others by what was claimed
            // before them. The first is told by its address, so the loop must go by reference, not
            // by copy.
            status = Status::Upcoming;
        }
        questCardsList.push_back(TheWorld().Copy(questCardPrefab, questCardParent)->Get<QuestCard>());
        // AssignCard stores the ID by which UpdateStatus finds the quest, so it comes first.
        // Invisible quests get a card too, which UpdateStatus hides.
        questCardsList.back()->AssignCard(quest, holder->questChainIcon);
        questCardsList.back()->UpdateStatus(status);
        groups[status].push_back(questCardsList.back());
    }
    std::ranges::stable_partition(groups[Status::Upcoming], [&](const auto& card) {
        return quests->IsQuestLevelRequirementMet(card->QuestID());
    });
    // Active is 0, Upcoming 1 and Inactive 2, so renumbering them would reorder the list on
    // screen.
    for (const auto& [status, cards] : groups) {  // in the order of the enumeration
        for (const auto& card : cards) card->object()->SetAsLastSibling();
    }
}

void QuestJournalMainSideQuestPanel::ChangedTabToThis(bool forceRefresh) {
    RefreshAndSortCards();
    questChainScrollRect->ScrollToTop();
    questCardScrollRect->ScrollToTop();
    if (selected && !forceRefresh) return SelectQuestChain(selected);  // a quest may have ended since
    // Reached when forced or when nothing was chosen yet: the first chain of the first group that
    // has one is taken. If all three are empty, the quests at the right stay as they were.
    for (const auto* group : {&activeCardGroups, &upcomingCardGroups, &completedCardGroups}) {
        if (!group->empty()) return SelectQuestChain(group->front()->questNpcHolder);
    }
}

void QuestJournalMainSideQuestPanel::RefreshAllCardsTrackedIndicator() {
    for (const Ref<QuestCard>& card : questCardsList) card->SetTrackedIndicator();
}
