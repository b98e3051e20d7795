#pragma once

#include "engine/World.h"

namespace engine {
class ScrollView;
}
class QuestCard;
class QuestChainCard;
class QuestNPCHolder;
using namespace engine;

/// A tab of the journal: its chains at the left, the quests of the chosen one at the right.
class QuestJournalMainSideQuestPanel : public Component {
    COMPONENT(QuestJournalMainSideQuestPanel, Component);

  public:
    Asset<Template> questChainCardPrefab, questCardPrefab;
    Ref<Object> questChainParent, questCardParent;
    Ref<ScrollView> questChainScrollRect, questCardScrollRect;
    std::vector<Ref<Object>> questChainDivider;  ///< between active and upcoming chains, and before completed ones

    void Initialize(const std::vector<Asset<QuestNPCHolder>>& chains);
    /// Active chains, then upcoming ones, then completed ones; the others are hidden.
    void RefreshAndSortCards();
    virtual void SelectQuestChain(const Asset<QuestNPCHolder>& holder);
    void ChangedTabToThis(bool forceRefresh);
    void RefreshAllCardsTrackedIndicator();

  private:
    std::vector<Ref<QuestChainCard>> questChainCardsList;  ///< in the order of the chains
    std::vector<Ref<QuestCard>> questCardsList;            ///< of the chosen chain
    Asset<QuestNPCHolder> selected;  ///< the chain whose quests are shown
    std::vector<Ref<QuestChainCard>> activeCardGroups, upcomingCardGroups, completedCardGroups;
};
