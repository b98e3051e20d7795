// The journal: all quest chains in three tabs, and for the chosen chain its quests. One of them can be marked, which
// the player then follows on the HUD. The journal reads the quests and never changes them.
//     QuestJournal                    the screen: tabs
//     QuestJournalMainSideQuestPanel  a tab: chains at the left, quests at the right
//     QuestChainCard                  a chain
//     QuestCard                       a quest
#pragma once

#include "ui/OpenClosePopUp.h"

class QuestJournalMainSideQuestPanel;
class UITabButton;

class QuestJournal : public OpenClosePopUp {
    COMPONENT(QuestJournal, OpenClosePopUp);

  public:
    std::vector<Ref<UITabButton>> tabButtons;  ///< main, side and relationship quests: the order of QuestType
    Ref<QuestJournalMainSideQuestPanel> mainQuest, sideQuest, relationshipQuest;
    int TabSelected = 0;

    Ref<Object> clearMarkerBtn;  ///< there while a quest is marked

    void OpenMenu() override;
    void SwitchTab(int index);
    void ChangeTab(int tab, bool forceRefreshTab);
    void UiOpenedRefresh() { ChangeTab(TabSelected, true); }
    void SortCard();

    /// The player follows it; asked first when it can't be done at this hour.
    void SetMarker(const std::string& questID);
    void ClearMapMarker();

  protected:
    void OnCreated() override;

  private:
    using Panel = Ref<QuestJournalMainSideQuestPanel>;
    std::array<Panel, 3> Panels() const { return {mainQuest, sideQuest, relationshipQuest}; }
    void QuestChanged(std::string) { SortCard(); }
    void RefreshMarks();
};
