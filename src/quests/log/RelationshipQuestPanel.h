// The tab of the friends: a chain for each, a bar that grows with its quests, and what the friendship gives for good.
#pragma once

#include "engine/render/Palette.h"
#include "quests/QuestStatBuff.h"
#include "quests/log/QuestJournalMainSideQuestPanel.h"

namespace engine {
class Image;
class Slider;
class Text;
}  // namespace engine
class UITextLanguage;

/// How far the friendship is, with a mark where it gives something.
class RelationshipQuestFriendshipBar : public Component {
    COMPONENT(RelationshipQuestFriendshipBar, Component);

  public:
    Ref<Slider> friendshipBar;
    std::vector<Ref<Object>> buffIconsOnBar;  ///< on the bar; each with two children, for ahead and reached, and a Text
    Paint colorFilled, colorUnFilled;         ///< of their numbers

    void SetUI(const QuestNPCHolder& holder);
};

/// One of the things that it gives.
class RelationshipQuestBuffListGrid : public Component {
    COMPONENT(RelationshipQuestBuffListGrid, Component);

  public:
    Ref<Text> lvlText;
    Ref<UITextLanguage> buffText;

    void SetUI(int idx, const std::vector<QuestStatBuff>& buffs);
};

class RelationshipQuestPanel : public QuestJournalMainSideQuestPanel {
    COMPONENT(RelationshipQuestPanel, QuestJournalMainSideQuestPanel);

  public:
    Ref<UITextLanguage> npcNameText;
    Ref<Image> npcIconImage;
    Ref<RelationshipQuestFriendshipBar> friendshipBar;
    std::vector<Ref<RelationshipQuestBuffListGrid>> buffListGrid;
    Ref<Object> friendPanel;  ///< holds all these; hidden until a friend is chosen

    void SelectQuestChain(const Asset<QuestNPCHolder>& holder) override;
};
