/*
 * Keeps the operator's station list in step with the venue: a tab has one list of rows for
 * registered stations and another for those that lack a part. CreatePC and RemoveListBillingPC
 * maintain the first, while ShowIncomplete matches the second to the venue on each update.
 * Stations report through SetBillingState and SetBillingProposal, which find the row by its setup.
 * A state change also reorders the rows on screen and refreshes the tab's mark and the app's
 * badge.
 */
#include "venue/BillingUIScreen.h"

#include "core/animation/AnimationOpenClose.h"
#include "core/language/UITextLanguage.h"
#include "core/GameManager.h"
#include "engine/ui/Text.h"
#include "persistence/OfflineDataManager.h"
#include "quests/QuestManager.h"
#include "story/TutorialUIBlockerScript.h"
#include "ui/GameUIScreensManager.h"
#include "ui/PopupTextManager.h"
#include "ui/store/UnlockEnum.h"
#include "ui/widgets/UITabButton.h"
#include "venue/LanoraManager.h"
#include "venue/customers/CustomerScript.h"
#include "venue/stations/LanoraTableScript.h"

DESCRIBE(BillingTab) { FIELDS(button, redInfo, panel, billingGridParent); }
DESCRIBE(BillingUIBillingInfoGrid) { FIELDS(partEnum, line, priceText); }
DESCRIBE(BillingUIScreen) {
    FIELDS(tabs, UIBillingUIGrid, billingInfoPopup, billingInfoPopupTitle, billingInfoGrid, billingInfoPriceText,
           acceptAllButton, appBadge, OnBillingAvailable);
    OPERATIONS(OnClickSwitchTab, AcceptAllBilling, ClosePopupBillingInfo, OpenMenu, CloseUI);
}

void BillingUIScreen::ShowTitle(UITextLanguage& label, const LanoraTableScript& setup) {
    // Indexed by Kind(), so the names must stand in the order of StationKind. The number shown
    // starts from one: registeredAs 0 gives #1.
    static constexpr const char* kNames[kStationKinds] = {"billing-pc", "billing-console", "billing-vr", "billing-arcade", "billing-phone"};
    label.SetStringIDText(kNames[size_t(setup.Kind())], std::vector<SubstituteText>(), "", fmt::format(" #{}", setup.registeredAs + 1));
}

BillingTab* BillingUIScreen::TabOf(const Ref<LanoraTableScript>& setup) {
    // Null for a null station and for a kind that has no tab, so callers test the result. The
    // pointer leads into tabs and holds only until that vector is resized.
    return setup && size_t(setup->Kind()) < tabs.size() ? &tabs[size_t(setup->Kind())] : nullptr;
}

Ref<BillingUIGrid> BillingUIScreen::RowOf(const Ref<LanoraTableScript>& setup) {
    BillingTab* tab = TabOf(setup);
    if (!tab) return nullptr;
    for (const Ref<BillingUIGrid>& row : tab->rows) {
        if (row && row->setup == setup) return row;
    }
    return nullptr;
}

// --- the window

void BillingUIScreen::OpenMenu() {
    if (QuestManager::IsTutorialRunning() && !QuestManager::Instance()->IsCompletedQuestClaimed("Story0-9")) {
        return PopupTextManager::Instance()->Refuse("finish-tutorial-first");
    }
    if (!LanoraManager::IsInScene()) return PopupTextManager::Instance()->Refuse("cant-interact-here");
    OpenClosePopUp::OpenMenu();
    // Forgets the last tab, so that the switch below sets every panel even if it picks that same
    // tab again.
    TabSelected = -1;
    OnClickSwitchTab(MostUsefulTab());
    GameUIScreensManager::Instance()->HighlightBetween("Story0-9", "Story0-10",
                                                       TutorialUIBlockerIDEnum::Q10HighlightAccBillingBtn);
}

/// Where somebody waits; else of a kind that the venue has.
int BillingUIScreen::MostUsefulTab() const {
    // Tabs are tried from the front: with offers waiting in tabs 1 and 3, the window opens on 1.
    // With no offer and no rows at all it falls back to 0.
    auto waits = std::ranges::find_if(tabs, [](const BillingTab& tab) { return tab.HasProposal(); });
    if (waits != tabs.end()) return int(waits - tabs.begin());
    auto filled = std::ranges::find_if(
        tabs, [](const BillingTab& tab) { return !tab.rows.empty() || !tab.incomplete.empty(); });
    return filled == tabs.end() ? 0 : int(filled - tabs.begin());
}

void BillingUIScreen::CloseMenu() {
    OpenClosePopUp::CloseMenu();
    GameUIScreensManager::Instance()->HighlightBetween("Story0-10", "Story0-11", TutorialUIBlockerIDEnum::Q6ExitPcOpBtn);
}

/// It may be bought while the window waits behind the store.
void BillingUIScreen::OnStarted() {
    GameManager::InEveryGame(this, [this] {
        GameManager::Instance()->onUnlockPurchased.Add(this, [this](const std::string&) { OnEnabled(); });
    });
}

void BillingUIScreen::OnEnabled() {
    bool owned = OfflineDataManager::Instance()->IsUnlockBought(EnumName(UnlockEnum::AcceptAllBilling));
    if (acceptAllButton) acceptAllButton->SetActive(owned);
}

void BillingUIScreen::OnClickSwitchTab(int index) {
    if (index < 0 || index >= int(tabs.size())) return;
    for (size_t i = 0; i < tabs.size(); ++i) {
        // TabSelected still holds the former tab throughout the loop. A click on the tab already
        // open leaves the panels alone.
        if (TabSelected != index) tabs[i].panel->SetActive(int(i) == index);
        if (int(i) != index) tabs[i].button->TabUnSelected();
    }
    TabSelected = index;
    tabs[size_t(index)].button->TabSelected();
}

void BillingUIScreen::AcceptAllBilling() {
    for (const BillingTab& tab : tabs) {
        // Walks a copy, because accepting runs click handlers, and a row added or removed by one
        // would invalidate an iterator into tab.rows.
        for (const Ref<BillingUIGrid>& row : std::vector(tab.rows)) {
            if (row) row->AcceptBilling();
        }
    }
}

void BillingUIScreen::OnUpdate() {
    for (const BillingTab& tab : tabs) {
        for (const Ref<BillingUIGrid>& row : tab.rows) {
            if (row) row->UpdateBilling();
        }
    }
    // Incomplete rows get no UpdateBilling, which could replace their list of lacking parts with a
    // reason why nobody comes.
    ShowIncomplete();
}

/// Why nobody comes to play there.
void BillingUIScreen::ShowIncomplete() {
    if (!LanoraManager::HasInstance()) return;
    const std::vector<Ref<LanoraTableScript>>& stations = LanoraManager::Instance()->Incomplete();
    for (BillingTab& tab : tabs) {
        // Rows of stations no longer listed go first, null ones with them, so the search below can
        // read row->setup without a test.
        std::erase_if(tab.incomplete, [&](const Ref<BillingUIGrid>& row) {
            bool stays = row && row->setup && std::ranges::find(stations, row->setup) != stations.end();
            if (row && !stays) row->object()->Destroy();
            return !stays;
        });
    }
    for (const Ref<LanoraTableScript>& station : stations) {
        BillingTab* tab = TabOf(station);
        if (!tab) continue;
        auto found = std::ranges::find_if(tab->incomplete, [&](const auto& row) { return row->setup == station; });
        Ref<BillingUIGrid> row;
        if (found != tab->incomplete.end()) {
            row = *found;
        } else {
            row = tab->incomplete.emplace_back(AddRow(*tab, station));
            Arrange(*tab);
        }
        row->ShowWhatItLacks();
    }
}

// --- rows

/// Among forty stations nobody looks for the guest who waits: these stand first, the next one where the last was accepted.
void BillingUIScreen::Arrange(const BillingTab& tab) {
    // The first number is the group: 0 waits, 1 lacks a part, 2 is the rest. The second orders the
    // rows within it.
    std::vector<std::pair<std::array<int, 2>, Ref<Object>>> order;
    for (const Ref<BillingUIGrid>& row : tab.rows) {
        if (!row || !row->setup) continue;
        const bool waits = row->HasProposal();
        // Waiting rows sort by their present place, so a newcomer lines up behind those already
        // waiting. With stations 0, 1 and 2, an offer at 2 gives the order 2, 0, 1; a later one at
        // 0 has the key {0, 1} against {0, 0} and stays second.
        order.push_back({{waits ? 0 : 2, waits ? row->object()->SiblingIndex() : row->setup->registeredAs}, Ref<Object>(row->object())});
    }
    for (const Ref<BillingUIGrid>& row : tab.incomplete) {
        if (row && row->setup) order.push_back({{1, row->setup->registeredAs}, Ref<Object>(row->object())});
    }
    std::ranges::sort(order, {}, [](const auto& one) { return one.first; });
    for (size_t i = 0; i < order.size(); ++i) {
        // Places are filled from the front, so moving a row to i doesn't disturb those already set
        // before it.
        if (order[i].second->SiblingIndex() != int(i)) order[i].second->SetSiblingIndex(int(i));
    }
}

void BillingUIScreen::CreatePC(const Ref<LanoraTableScript>& setup) {
    BillingTab* tab = TabOf(setup);
    if (!tab) return;
    // Stations of a scene that was left leave no rows behind.
    std::erase_if(tab->rows, [](const Ref<BillingUIGrid>& row) {
        if (row && !row->setup) row->object()->Destroy();
        // Tested after Destroy, so dropping the entry counts on the reference reading null as soon
        // as its object is destroyed.
        return !row;
    });
    tab->rows.push_back(AddRow(*tab, setup));
}

Ref<BillingUIGrid> BillingUIScreen::AddRow(const BillingTab& tab, const Ref<LanoraTableScript>& setup) {
    Ref<Object> made = TheWorld().Copy(Ref<Object>(UIBillingUIGrid->object()), tab.billingGridParent);
    made->SetActive(true);
    Ref<BillingUIGrid> row = made->Get<BillingUIGrid>();
    // Has to precede UpdatePCNumber, which dereferences setup.
    row->Initialize(setup);
    row->UpdatePCNumber();
    return row;
}

void BillingUIScreen::RemoveListBillingPC(const Ref<LanoraTableScript>& setup) {
    BillingTab* tab = TabOf(setup);
    if (!tab) return;
    std::erase_if(tab->rows, [&](const Ref<BillingUIGrid>& row) {
        if (row && (row->setup == setup || !row->setup)) row->object()->Destroy();
        return !row;
    });
    // The title is made from registeredAs, so the remaining rows write theirs anew after a
    // removal.
    for (const Ref<BillingUIGrid>& row : tab->rows) row->UpdatePCNumber();
}

bool BillingTab::HasProposal() const {
    return std::ranges::any_of(rows, [](const Ref<BillingUIGrid>& row) { return row && row->HasProposal(); });
}

bool BillingUIScreen::HasProposal() const {
    return std::ranges::any_of(tabs, &BillingTab::HasProposal);
}

void BillingUIScreen::SetBillingState(const Ref<LanoraTableScript>& setup) {
    BillingTab* tab = TabOf(setup);
    if (!tab) return;
    // The row changes first: Arrange and HasProposal read the group it shows, not the station's
    // state.
    if (Ref<BillingUIGrid> row = RowOf(setup)) row->SetBillingState();
    Arrange(*tab);
    bool waits = tab->HasProposal();
    // Tells the state of the whole tab: true as long as one of its rows waits, even if this
    // station's offer is gone.
    OnBillingAvailable(setup->Kind(), waits);
    if (tab->redInfo) tab->redInfo->SetActive(waits);
    if (appBadge) appBadge->SetActive(HasProposal());
}

void BillingUIScreen::SetBillingProposal(float durationSeconds, float totalBonus, const Ref<LanoraTableScript>& setup) {
    Ref<BillingUIGrid> row = RowOf(setup);
    if (!row) return;
    float price = LanoraManager::Instance()->GetInitialBillingPrice(durationSeconds, totalBonus, setup);
    // A second of play is a minute on the game's clock, so 90 becomes 1.5 hours.
    row->SetBillingProposal(price, durationSeconds / 60);
}

// --- the breakdown of a station's bonus

/// What the customer pays for such a bonus in the end.
static std::string Paid(float bonus) { return fmt::format("{:g}", bonus * CustomerScript::kIncomeFactor); }

void BillingUIScreen::OpenPopupBillingInfo(const Ref<LanoraTableScript>& setup) {
    if (QuestManager::IsTutorialRunning() || !setup) return;
    ShowTitle(*billingInfoPopupTitle, *setup);
    // The title label serves as scratch space: the station's name is written to it, read back as
    // finished text, and then put into the full heading.
    std::string station = billingInfoPopupTitle->Label()->text;
    billingInfoPopupTitle->SetStringIDText("op-lanora-billing-info-title", SubstituteText("{pc-num}", station));
    // Hides what an earlier station left, since the loop below only switches lines on.
    for (const BillingUIBillingInfoGrid& grid : billingInfoGrid) grid.line->SetActive(false);
    std::vector<SetupPartProfitClass> profits = setup->GetSetupPartProfitList();
    if (profits.empty()) return;
    for (const SetupPartProfitClass& profit : profits) {
        auto grid = std::find_if(billingInfoGrid.begin(), billingInfoGrid.end(),
                                 [&](const auto& one) { return one.partEnum == profit.partEnum; });
        // A part without a line of its own is left out; the total is asked of the station, not
        // summed from these lines.
        if (grid == billingInfoGrid.end()) continue;
        grid->line->SetActive(true);
        grid->priceText->text = Paid(profit.billingIncrease);
    }
    billingInfoPriceText->text = Paid(setup->GetTotalBonusBilling());
    for (const auto& anim : billingInfoPopup) anim->ButtonAnimationOpen();
}

void BillingUIScreen::ClosePopupBillingInfo() {
    for (const auto& anim : billingInfoPopup) anim->ButtonAnimationClose();
}
