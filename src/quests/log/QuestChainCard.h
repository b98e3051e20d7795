#pragma once

#include "engine/World.h"

namespace engine {
class Image;
class Slider;
}  // namespace engine
class QuestJournalMainSideQuestPanel;
class QuestNPCHolder;
class UITextLanguage;
using namespace engine;

/// A chain in the journal. A tap shows its quests.
class QuestChainCard : public Component {
    COMPONENT(QuestChainCard, Component);

  public:
    Ref<Image> questChainIcon;
    Ref<UITextLanguage> questChainName;
    Ref<Object> iconNamePanel;
    Ref<Object> selectedIndicator;
    Ref<Object> levelLockedPanel;  ///< in place of icon and name until the player's level suffices
    Ref<UITextLanguage> levelLockedText;
    Ref<Object> chainCompletedPanel;
    Ref<Slider> friendshipBar;     ///< how much of the chain is done; may be absent
    Asset<QuestNPCHolder> questNpcHolder;

    void Init(const Asset<QuestNPCHolder>& chain, const Ref<QuestJournalMainSideQuestPanel>& itsPanel);
    void RefreshCard();
    void OnBtnClicked();
    void SetSelectedIndicator(const Asset<QuestNPCHolder>& selectedHolder);

    bool IsFirstQuestAvailable() const;  ///< else the journal doesn't tell of the chain yet
    bool IsFirstQuestLevelRequirementMet() const;
    bool IsQuestChainActive() const;
    bool IsQuestChainCompleted() const;

  private:
    Ref<QuestJournalMainSideQuestPanel> panel;
};
