/*
 * Runs the journal screen: it spreads the quest chains over three panels, switches between them
 * and moves the player's mark. OnCreated gives each panel its chains and subscribes to the quest
 * events, which from then on sort the chain lists again. Setting and clearing the mark both end in
 * RefreshMarks, which brings the clear button and the quest cards in line with
 * playerMarkedQuestID.
 */
#include "quests/log/QuestJournal.h"

#include "persistence/OfflineDataManager.h"
#include "quests/QuestManager.h"
#include "quests/QuestNPC.h"
#include "quests/log/QuestJournalMainSideQuestPanel.h"
#include "ui/UIUtilityManager.h"
#include "ui/widgets/UITabButton.h"
#include "world/map/MapScreenScript.h"

DESCRIBE(QuestJournal) {
    FIELDS(tabButtons, mainQuest, sideQuest, relationshipQuest, clearMarkerBtn);
    OPERATIONS(SwitchTab, ClearMapMarker);
}

void QuestJournal::OnCreated() {
    Ref<QuestManager> quests = QuestManager::Instance();
    for (QuestType type : {QuestType::MainQuest, QuestType::SideQuest, QuestType::RelationshipQuest}) {
        std::vector<Asset<QuestNPCHolder>> chains;
        // The first quest's type decides the tab for the whole chain, so a chain must not be
        // empty.
        std::ranges::copy_if(quests->QuestNPCHolderList(), std::back_inserter(chains),
                             [type](const auto& chain) { return chain->questNPCs.front().questType == type; });
        // The value of the type is the index, so QuestType and Panels() must keep the same order.
        Panels()[size_t(type)]->Initialize(chains);
    }
    for (auto* event : {&quests->OnQuestStart, &quests->OnAddProgress, &quests->OnQuestClaimed}) {
        event->Add(this, &QuestJournal::QuestChanged);
    }
    for (const Ref<UITabButton>& button : tabButtons) button->TabUnSelected();
    // The index is the one already stored, so this lights the button but doesn't call ChangeTab;
    // OpenMenu does that.
    SwitchTab(TabSelected);
}

void QuestJournal::OpenMenu() {
    OpenClosePopUp::OpenMenu();
    RefreshMarks();
    // The forced refresh goes back to the tab's first chain instead of the one chosen last time.
    UiOpenedRefresh();
}

void QuestJournal::SwitchTab(int index) {
    if (index < 0 || index >= int(tabButtons.size())) return;
    tabButtons[size_t(TabSelected)]->TabUnSelected();
    // The exchange stores the new index and returns the old one: going from 0 to 2 it returns 0,
    // so the panels change. A tap on the open tab leaves its panel and scroll position alone.
    if (std::exchange(TabSelected, index) != index) ChangeTab(index, false);
    tabButtons[size_t(index)]->TabSelected();
}

void QuestJournal::ChangeTab(int tab, bool forceRefreshTab) {
    Panel chosen = Panels().at(size_t(tab));
    for (const Panel& panel : Panels()) panel->object()->SetActive(panel == chosen);
    chosen->ChangedTabToThis(forceRefreshTab);
}

void QuestJournal::SortCard() {
    for (const Panel& panel : Panels()) panel->RefreshAndSortCards();
}

// --- marking

void QuestJournal::SetMarker(const std::string& questID) {
    const QuestNPC* quest = QuestManager::Instance()->GetQuestNPC(questID);
    if (!quest) return;
    // Captured by value, since the window may call it after SetMarker has returned, when a
    // reference to the local pointer would dangle.
    auto follow = [this, quest] {
        MapScreenScript::Instance()->SetMapMarkerForQuest(*quest);
        RefreshMarks();
    };
    // At the right hour the mark is set at once. Otherwise it waits for the yes button, and until
    // then the earlier mark stays.
    if (quest->IsQuestAvailableTime()) return follow();
    const bool isForNight = quest->availableTime == QuestAvailableTime::NighttimeOnly;
    Ref<UIUtilityManager> windows = UIUtilityManager::Instance();
    windows->ShowPopUpWindow2Btns({.titleStringID = quest->questNameStringID,
                                   .titleColor = windows->popUpNoticeTitleColor,
                                   .contentStringID = isForNight ? "quest-only-at-night" : "quest-only-by-day",
                                   .OnYesBtnClicked = follow,
                                   .yesBtnStringID = "journal-follow",
                                   .lockInputAndPauseGame = true});
}

void QuestJournal::ClearMapMarker() {
    MapScreenScript::Instance()->ClearMapMarker();
    RefreshMarks();
}

void QuestJournal::RefreshMarks() {
    clearMarkerBtn->SetActive(!OfflineDataManager::Instance()->playerMarkedQuestID.empty());
    // All three panels are told, since the card that gains or loses the mark may be in a hidden
    // tab.
    for (const Panel& panel : Panels()) panel->RefreshAllCardsTrackedIndicator();
}
