/*
 * Fills the relationship tab: the chosen friend's name and icon, a bar with numbered marks, and a
 * list of buffs. SelectQuestChain sets these from the chain and then lets the base class build the
 * quest cards. Marks and rows are fixed sets of widgets: those without data are hidden, and data
 * beyond their number isn't shown.
 */
#include "quests/log/RelationshipQuestPanel.h"

#include "core/TextFormat.h"
#include "core/language/UITextLanguage.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "quests/QuestNPC.h"

DESCRIBE(RelationshipQuestFriendshipBar) {
    FIELDS(friendshipBar, buffIconsOnBar, colorFilled, colorUnFilled);
}
DESCRIBE(RelationshipQuestBuffListGrid) {
    FIELDS(lvlText, buffText);
}
DESCRIBE(RelationshipQuestPanel) {
    FIELDS(npcNameText, npcIconImage, friendshipBar, buffListGrid, friendPanel);
}

void RelationshipQuestPanel::SelectQuestChain(const Asset<QuestNPCHolder>& holder) {
    friendPanel->SetActive(true);
    npcNameText->SetStringID(holder->questChainStringID);
    npcIconImage->SetSprite(holder->questChainIcon);
    friendshipBar->SetUI(*holder);
    std::vector<std::vector<QuestStatBuff>> buffs = holder->GetBuffList();
    for (size_t i = 0; i < buffListGrid.size(); ++i) {
        // With five rows and three entries, rows 0 to 2 are filled and the last two hidden.
        buffListGrid[i]->object()->SetActive(i < buffs.size());
        if (i < buffs.size()) buffListGrid[i]->SetUI(int(i), buffs[i]);
    }
    // The base class remembers the choice and replaces the quest cards; without this call those of
    // the earlier friend would stay.
    QuestJournalMainSideQuestPanel::SelectQuestChain(holder);
}

void RelationshipQuestFriendshipBar::SetUI(const QuestNPCHolder& holder) {
    float reached = holder.GetChainCompletionPercentage();
    friendshipBar->SetValue(reached);
    std::vector<float> positions = holder.GetBuffPositions();
    for (size_t i = 0; i < buffIconsOnBar.size(); ++i) {
        const Ref<Object>& mark = buffIconsOnBar[i];
        mark->SetActive(i < positions.size());
        if (i >= positions.size()) continue;
        // Completion and positions have to be on the same scale. Reaching a position exactly
        // counts: at 0.5 a mark at 0.5 is filled, one at 0.75 isn't.
        bool isReached = reached >= positions[i];
        // Both anchors are the same point, so the position is also how far along the mark sits:
        // 0.25 is a quarter of the way.
        mark->Get<Rect>()->SetAnchors({positions[i], 0.5f}, {positions[i], 0.5f});
        mark->Child(0)->SetActive(!isReached);
        mark->Child(1)->SetActive(isReached);
        Ref<Text> number = mark->GetInChildren<Text>(true);
        number->text = std::to_string(i + 1);
        number->color = isReached ? colorFilled : colorUnFilled;
    }
}

void RelationshipQuestBuffListGrid::SetUI(int idx, const std::vector<QuestStatBuff>& buffs) {
    // Rows count from 0 and levels from 1, so row 0 shows level 1, matching the mark numbered 1 on
    // the bar.
    TextFormat::ShowLevel(lvlText, idx + 1);
    // Only the first buff of a level is shown, and the list must not be empty.
    const QuestStatBuff& buff = buffs.front();
    bool isPoint = buff.valueType == QuestStatBuffValueType::Point;
    // Percentages are written as such: with points alone the line would say nothing.
    std::string value = fmt::format("{}{}", buff.value, isPoint ? "" : "%");
    switch (buff.type) {
        case QuestStatBuffTypeEnum::InventorySlot:
            buffText->SetStringIDText("relationship-quest-log-buff-inventory", {"%point%", value});
            break;
        case QuestStatBuffTypeEnum::MaxHP: buffText->SetStringIDText("relationship-quest-log-buff-hp", {"%point%", value}); break;
        // Other types use the enumerator's name as the string ID and pass no value, so that text
        // has to say everything itself.
        default: buffText->SetStringIDText(EnumName(buff.type), std::vector<SubstituteText>());
    }
}
