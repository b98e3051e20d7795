// Stations as a player lives with them: what carries a computer stands still, and each keeps its number.
#include "engine/physics/RigidBody.h"
#include "persistence/OfflineDataManager.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerScript.h"
#include "ui/OneTimePopUpTypeEnum.h"
#include "ui/Told.h"
#include "core/language/UITextLanguage.h"
#include "venue/VenueWorld.h"

using StandingStationsTest = VenueWorld;

TEST_F(StandingStationsTest, ADeskStaysUnderItsComputerAlsoAfterLoading) {
    BuildPC();
    Put("pc-table", {2, 0.1f, -2.85f}, 180);  // a spare one, nearer to the chair
    // One that lacks a chair takes none from the one that is being set up opposite.
    BuildPC({-3, 0.1f, -4})->Parts(PCPartTypeEnum::PcChair).FirstBest()->object()->Destroy();
    // The set opposite has its own chair but no tower, so it is incomplete too. Its chair stands
    // between the two tables and must not be given to the one at -4.
    Put("pc-table", {-3, 0.1f, -2.4f}, 180);
    Put("pc-monitor", {-3, 0.86f, -2.4f}, 180);
    Put("pc-chair", {-3, 0.1f, -3.1f}, 180);
    for (float x : {0.f, 1.31f, 2.62f}) {  // a row with its towers on the floor, each nearer to the next desk
        BuildPC({x, 0.1f, -6.5f})->Parts(PCPartTypeEnum::PcTower).FirstBest()->object()->Destroy();
        // The tower is 0.67 from its own desk but only 0.64 from the next one, 1.31 further on.
        // Going by the nearest desk alone would shift the towers along the row.
        Put("pc-tower", {x + 0.67f, 0.1f, -6.5f});
    }
    Put("pc-table", {3.93f, 0.1f, -6.5f});  // being set up, and nearer to the last tower
    Put("pc-monitor", {3.93f, 0.86f, -6.5f});
    SaveAndComeBack();
    Run(1);
    std::vector<Ref<LanoraTableScript>> pcs = LanoraManager::Instance()->Stations(StationKind::PC);
    // Incomplete stations leave a null in the list, which keeps their place in the numbering.
    std::erase(pcs, nullptr);  // the numbers of those that lack something
    // The first PC and the three of the row. The one without a chair and those being set up don't
    // count.
    ASSERT_EQ(pcs.size(), 4u);
    Ref<LanoraTableScript> pc = pcs[0];
    EXPECT_TRUE(pc->Get<RigidBody>()->IsKinematic());
}

TEST_F(StandingStationsTest, BillingTellsWhyNobodyComes) {
    OfflineDataManager::Instance()->oneTimePopUpShown = {int(OneTimePopUpTypeEnum::PCRusak)};  // its page would lie over the tablet
    Ref<LanoraTableScript> first = BuildPC({5, 0.1f, -4}), second = BuildPC({2, 0.1f, -4});
    // Opens the billing list afresh and returns the number and the reasons shown for the station,
    // or an empty text if it isn't among the incomplete ones. The tablet is closed again, so that
    // each call starts alike.
    auto row = [this](const Ref<LanoraTableScript>& station) -> std::string {
        GameUIScreensManager::Instance()->OpenTablet(true);
        Run(0.5f);
        Ui::Tap(Find("Billing app"));
        Run(0.5f);
        std::string said;
        for (const auto& one : LanoraManager::Instance()->billingScreen->tabs[0].incomplete) {
            if (one->setup == station) said = one->PCNumberText->Label()->text + " " + one->FreeText->Label()->text;
        }
        GameUIScreensManager::Instance()->CloseCurrOpenedScreen();
        Run(0.5f);
        return said;
    };
    EXPECT_EQ(row(first), "");
    Put("console-table", {-1, 0.1f, -4})->Get<PickablesScript>()->Thrown();
    EXPECT_TRUE(WasToldThat("popup-thrown-no-guests"));
    first->Parts(PCPartTypeEnum::PcTower).FirstBest()->SetRusak();
    EXPECT_EQ(row(first), "PC #1 Broken: computer");
    Ref<PCPartScript> chair = first->Parts(PCPartTypeEnum::PcChair).FirstBest();
    // Reports the chair as gone without moving it. The text then has to name both troubles at
    // once.
    first->PCPartExitTrigger(chair);
    EXPECT_EQ(row(first), "PC #1 Broken: computer  Missing: chair");
    EXPECT_EQ(row(second), "");
    // Built while the first is incomplete, when its number might look free.
    BuildPC({-1, 0.1f, -4});
    EXPECT_EQ(row(first).substr(0, 5), "PC #1") << "nobody takes its number";
    // Picking up the table ends the station, so it is no longer listed, not even as incomplete.
    first->TablePickedUp();
    EXPECT_EQ(row(first), "");
}

TEST_F(StandingStationsTest, BillingShowsFirstWhoWaits) {
    std::vector<Ref<LanoraTableScript>> pcs;
    for (float x : {5.f, 2.f, -1.f}) pcs.push_back(BuildPC({x, 0.1f, -4}));
    Ref<Object> list = LanoraManager::Instance()->billingScreen->tabs[0].billingGridParent;
    // The order of the children is the order in which the rows are shown.
    auto at = [&](int place) { return list->Child(place)->Get<BillingUIGrid>()->setup; };
    std::vector<Ref<LanoraTableScript>> waiting;  // as they came
    ASSERT_TRUE(RunUntil([&] {
        for (const auto& pc : pcs) {
            // Each station is noted once, at the check that first finds it waiting. Two found in
            // the same check are taken in the order of pcs.
            if (pc->State() == PCState::WaitBilling && std::ranges::find(waiting, pc) == waiting.end()) waiting.push_back(pc);
        }
        return waiting.size() == pcs.size();
    }, 120));
    for (int i = 0; i < 3; ++i) EXPECT_EQ(at(i), waiting[size_t(i)]) << i;
    waiting[0]->AcceptBilling();
    // No time runs after the acceptance, so the list has to be sorted again at once.
    EXPECT_EQ(at(0), waiting[1]) << "the next one stands where the last one was accepted";
    for (const auto& pc : {waiting[1], waiting[2]}) pc->AcceptBilling();
    // With nobody waiting, the order of arrival no longer counts.
    for (int i = 0; i < 3; ++i) EXPECT_EQ(at(i), pcs[size_t(i)]) << "by their numbers";
}

TEST_F(StandingStationsTest, TheOthersKeepTheirNumbersWhenOneIsTakenApart) {
    Ref<LanoraTableScript> first = BuildPC({5, 0.1f, -4}), second = BuildPC({2, 0.1f, -4}), third = BuildPC({-1, 0.1f, -4});
    Ref<LanoraManager> venue = LanoraManager::Instance();
    first->TablePickedUp();
    // Counted from 0, while the screen counts from 1: this is the station shown as PC #2. The
    // first leaves a gap and nobody moves up.
    EXPECT_EQ(venue->GetPCNum(second), 1);
    EXPECT_EQ(venue->GetPCNum(third), 2);
}

TEST_F(StandingStationsTest, NobodyIsAcceptedInTheDark) {
    Ref<LanoraTableScript> pc = BuildPC();
    WaitForCustomer(pc);
    // Looked up at each call, so that no row is kept while the screen changes.
    auto offer = [&] { return LanoraManager::Instance()->billingScreen->tabs[0].rows[0]->BillingOptionsParent; };
    GameUIScreensManager::Instance()->OpenTablet(true);
    Run(0.5f);
    EXPECT_TRUE(offer()->IsActiveSelf());
    // The tablet stays open through the blackout and the repair, so the offer has to go and return
    // on an open screen.
    LanoraManager::Instance()->MatiListrik();
    Run(0.2f);
    EXPECT_FALSE(offer()->IsActiveSelf());
    LanoraManager::Instance()->FixMatiListrik();
    Run(0.2f);
    EXPECT_TRUE(offer()->IsActiveSelf());
}
