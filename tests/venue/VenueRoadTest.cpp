// The whole road of a customer, in the real town.
#include "persistence/OfflineDataManager.h"
#include "ui/PopupTextManager.h"
#include "venue/DigitalBankSystem.h"
#include "venue/VenueWorld.h"
#include "venue/customers/CustomerSpawnerScript.h"

namespace {

using VenueRoadTest = VenueWorld;

TEST_F(VenueRoadTest, ACustomerComesProposesPlaysAndPaysAtTheDesk) {
    Ref<LanoraTableScript> pc = BuildPC();
    ASSERT_EQ(pc->State(), PCState::Standby);
    Ref<CustomerScript> customer = WaitForCustomer(pc);
    ASSERT_TRUE(customer);
    Run(0.5f);
    // Half a second after proposing, the customer must really be in the seat and not just close to
    // the desk.
    EXPECT_LT(Distance(customer->object()->Position(), pc->GetCustPos()->Position()), 0.1f);
    customer->percentageChanceKabur = 0;
    float before = Money();
    // Goes through the screen, where the other tests call AcceptBilling directly.
    AcceptOnTheTablet(pc);
    EXPECT_EQ(pc->State(), PCState::InUse);
    ASSERT_TRUE(RunUntil([&] { return customer->State() == CustomerState::NungguBayar; }, 200))
        << EnumName(customer->State());
    // The station has already let go of the customer, so it is free for the next one while this
    // one still waits to pay.
    EXPECT_NE(pc->Customer(), customer);
    EXPECT_TRUE(LanoraManager::Instance()->isCustomersWaitingForPay());
    customer->OnInteractAcceptBayar();
    float paid = Money() - before;
    EXPECT_GT(paid, 0);
    // Accepting a second time must neither take money again nor bring the customer back among
    // those who wait.
    customer->OnInteractAcceptBayar();
    EXPECT_EQ(Money() - before, paid);
    EXPECT_FALSE(LanoraManager::Instance()->isCustomersWaitingForPay());
    // The reference turns false when the customer's object is gone, which shows that it has left
    // the town.
    EXPECT_TRUE(RunUntil([&] { return !customer; }, 60));
}

TEST_F(VenueRoadTest, TheWayToASeatAtTheWindowIsThroughTheDoor) {
    Ref<LanoraTableScript> pc = BuildPC({-2.4f, 0.1f, -1.1f});
    std::vector<Ref<Object>>& from = CustomerSpawnerScript::Instance()->spawnPoints;
    // Leaves a single spawn point, so that the way doesn't depend on chance.
    from = {from.back()};  // the end of the street from which they pass that window
    // A customer is already OnPC when it sits and proposes, so nobody has to accept the billing
    // here.
    ASSERT_TRUE(RunUntil([&] { return pc->Customer() && pc->Customer()->State() == CustomerState::OnPC; }, 120));
    EXPECT_TRUE(LanoraManager::IsInVenue(pc->Customer()->object()->Position()));
}

TEST_F(VenueRoadTest, WhoPlaysWhenTheGameIsSavedIsFoundPlayingAgain) {
    Ref<LanoraTableScript> pc = BuildPC();
    Ref<CustomerScript> customer = WaitForCustomer(pc);
    ASSERT_TRUE(customer);
    pc->AcceptBilling();
    Run(10);
    // Copied before the restart, since neither the customer nor the station can be used after it.
    std::string who = customer->customerID;
    float timer = pc->Timer(), duration = pc->BillingDuration();
    SaveAndComeBack();
    // Stations may be null for numbers that lack a complete PC, and after loading it can take a
    // moment until one is in use. It returns null until then.
    auto find = [&]() -> Ref<LanoraTableScript> {
        for (const auto& one : LanoraManager::Instance()->Stations(StationKind::PC)) {
            if (one && one->State() == PCState::InUse) return one;
        }
        return nullptr;
    };
    ASSERT_TRUE(RunUntil([&] { return bool(find()); }, 10));
    Ref<LanoraTableScript> again = find();
    EXPECT_EQ(again->Customer()->customerID, who);
    EXPECT_EQ(again->BillingDuration(), duration);
    // The timer may have moved on a little while the station was looked for.
    EXPECT_NEAR(again->Timer(), timer, 2);
    // One whole duration is more than enough for what was left, so a timer that stands still after
    // loading fails here.
    EXPECT_TRUE(RunUntil([&] { return again->State() != PCState::InUse; }, duration));
}

TEST_F(VenueRoadTest, WhoRunsOffPaysWhenCaughtOnce) {
    Ref<LanoraTableScript> pc = BuildPC();
    Ref<CustomerScript> customer = WaitForCustomer(pc);
    ASSERT_TRUE(customer);
    // A guest who is only proposing can't be punched.
    EXPECT_FALSE(customer->Punched(false));
    // Far above 100, so that running off doesn't depend on luck. It has to be set before the
    // billing is accepted.
    customer->percentageChanceKabur = 200;
    pc->AcceptBilling();
    ASSERT_TRUE(RunUntil([&] { return customer->IsRunningOff(); }, 200));
    float before = Money();
    EXPECT_TRUE(customer->Punched(false));
    float paid = Money() - before;
    EXPECT_GT(paid, 0);
    // A second punch still hits, but the debt has been settled by the first.
    EXPECT_TRUE(customer->Punched(false));
    EXPECT_EQ(Money() - before, paid);
}

TEST_F(VenueRoadTest, ClosingTurnsAwayOnlyThoseWhoAreStillComing) {
    Ref<LanoraTableScript> pc = BuildPC();
    // Reserved is the moment when the customer is on its way but not seated.
    ASSERT_TRUE(RunUntil([&] { return pc->State() == PCState::Reserved; }, 60));
    Ref<CustomerScript> customer = pc->Customer();
    LanoraManager::Instance()->SetIsLanoraOpen(false);
    // No time runs in between: closing sends the customer away and frees the station at once.
    EXPECT_EQ(customer->State(), CustomerState::WalkToDespawn);
    EXPECT_EQ(pc->State(), PCState::Standby);
    // Long enough for the customer to leave, and for a new one to come if the venue weren't really
    // closed.
    Run(60);
    EXPECT_TRUE(CustomerSpawnerScript::Instance()->currentlySpawnedCustomers.empty());
    EXPECT_EQ(pc->State(), PCState::Standby);
    LanoraManager::Instance()->SetIsLanoraOpen(true);
    ASSERT_TRUE(WaitForCustomer(pc));
    LanoraManager::Instance()->SetIsLanoraOpen(false);
    // This customer has already proposed, so closing must leave it and its offer alone.
    EXPECT_EQ(pc->State(), PCState::WaitBilling);
}

TEST_F(VenueRoadTest, TheBankTakesPaymentsUntilItIsFull) {
    Ref<DigitalBankSystem> bank = LanoraManager::Instance()->bankSystem;
    bank->ActivateBankFirstTime();
    // So little that a single payment fills the bank.
    bank->maxStoredMoney = 10;
    Ref<LanoraTableScript> pc = BuildPC();
    Ref<CustomerScript> customer = WaitForCustomer(pc);
    ASSERT_TRUE(customer);
    customer->percentageChanceKabur = 0;
    pc->AcceptBilling();
    // The customer may be gone before it is asked, so the reference is tested before HasPaid.
    ASSERT_TRUE(RunUntil([&] { return !customer || customer->HasPaid(); }, 250));
    EXPECT_TRUE(bank->IsFull());
    EXPECT_FALSE(bank->IsAvailable());
    float before = Money(), stored = bank->currStoredMoney;
    // Taking the money moves exactly what was stored into the purse.
    bank->TakeMoney();
    EXPECT_FLOAT_EQ(Money(), before + stored);
}

TEST_F(VenueRoadTest, WhoWaitsToPayIsToldOfTogetherWithTheBankThatDoesntHelp) {
    using Id = PermanentNotifyID;
    Ref<DigitalBankSystem> bank = LanoraManager::Instance()->bankSystem;
    // Collects the notices in a fixed order, so that comparing the whole list also proves that the
    // other ones are absent.
    auto told = [] {
        std::vector<Id> found;
        for (Id id : {Id::NotifyCustomerPaying, Id::NotifyBankFull, Id::NotifyBankUncharged}) {
            if (PopupTextManager::Instance()->leftPopup->IsNotifyExist(id)) found.push_back(id);
        }
        return found;
    };
    // Opens the tablet anew to see the badge as a player would. A badge that doesn't exist counts
    // as not marked.
    auto isMarked = [&] {
        GameUIScreensManager::Instance()->OpenTablet(true);
        Run(0.5f);
        bool marked = Find("Bank badge") && Find("Bank badge")->IsActive();
        GameUIScreensManager::Instance()->CloseCurrOpenedScreen();
        Run(0.5f);
        return marked;
    };
    Ref<LanoraTableScript> pc = BuildPC();
    // Brings a new customer to the same station and on until it has to pay. It can't run off, so
    // the wait ends with a guest at the desk.
    auto waits = [&] {
        Ref<CustomerScript> customer = WaitForCustomer(pc);
        customer->percentageChanceKabur = 0;
        pc->AcceptBilling();
        EXPECT_TRUE(RunUntil([&] { return customer->State() == CustomerState::NungguBayar; }, 250));
        return customer;
    };
    Ref<CustomerScript> guest = waits();
    EXPECT_EQ(told(), std::vector{Id::NotifyCustomerPaying}) << "there is no bank yet";
    EXPECT_FALSE(isMarked());
    bank->ActivateBankFirstTime();
    // Stores just the room that is left. If the bank holds 300 of 2000, that is 1700, and it is
    // exactly full.
    bank->StoreMoney(bank->maxStoredMoney - bank->currStoredMoney);
    EXPECT_TRUE(isMarked());
    // The notice about the bank takes the place of the one about the waiting customer.
    EXPECT_EQ(told(), std::vector{Id::NotifyBankFull});
    // Emptying the bank is enough: the guest who waits then pays into it without being served.
    bank->TakeMoney();
    Run(0.1f);
    EXPECT_TRUE(guest->HasPaid());
    EXPECT_EQ(told(), std::vector<Id>{});
    EXPECT_FALSE(isMarked());

    // Without time left the bank takes nothing, although it has room again. This is the second
    // reason for which a guest is left waiting.
    bank->timer = 0;
    guest = waits();
    EXPECT_EQ(told(), std::vector{Id::NotifyBankUncharged});
    EXPECT_TRUE(isMarked());
    // Enough to pay for more time, which must let the waiting guest pay just as emptying did.
    GameManager::Instance()->SetMoneyLp(10000);
    bank->PayAddDur();
    Run(0.1f);
    EXPECT_TRUE(guest->HasPaid());
    EXPECT_EQ(told(), std::vector<Id>{});
}

TEST_F(VenueRoadTest, BillingOpensWhereSomebodyWaits) {
    // Joins the names of all panels that are active, so two tabs shown at once would give a text
    // that matches neither.
    auto shown = [&] {
        GameUIScreensManager::Instance()->OpenTablet(true);
        Run(0.5f);
        EXPECT_TRUE(Ui::Tap(Find("Billing app")));
        Run(0.5f);
        std::string found;
        for (const BillingTab& tab : LanoraManager::Instance()->billingScreen->tabs) {
            if (tab.panel->IsActive()) found += tab.panel->name;
        }
        GameUIScreensManager::Instance()->CloseCurrOpenedScreen();
        Run(0.5f);
        return found;
    };
    EXPECT_EQ(shown(), "PC list");
    Ref<LanoraTableScript> arcade = Put("arcade-machine", {-2, 0.1f, -7})->Get<LanoraTableScript>();
    EXPECT_EQ(shown(), "Arcade list") << "there is nothing else";
    Ref<LanoraTableScript> pc = BuildPC();
    ASSERT_TRUE(WaitForCustomer(arcade));
    // A customer may have reached the PC by now, in which case the PC list would rightly open. The
    // check is made only while the arcade alone has somebody waiting.
    if (pc->State() != PCState::WaitBilling) EXPECT_EQ(shown(), "Arcade list");
    ASSERT_TRUE(WaitForCustomer(pc));
    // With customers at both, the PC list comes first.
    EXPECT_EQ(shown(), "PC list");
}

TEST_F(VenueRoadTest, AcceptAllIsBoughtAndAcceptsTheTabInView) {
    Ref<LanoraTableScript> first = BuildPC({2, 0.1f, -4}), second = BuildPC({5, 0.1f, -4});
    Ref<LanoraTableScript> arcade = Put("arcade-machine", {-2, 0.1f, -7})->Get<LanoraTableScript>();
    // All three have to wait before anything is accepted, otherwise an unchanged state would prove
    // nothing.
    for (const auto& station : {first, second, arcade}) ASSERT_TRUE(WaitForCustomer(station));
    Ref<GameUIScreensManager> screens = GameUIScreensManager::Instance();
    auto open = [&] {
        screens->OpenTablet(true);
        Run(0.5f);
        EXPECT_TRUE(Ui::Tap(Find("Billing app")));
        Run(0.5f);
    };
    open();
    EXPECT_FALSE(Find("Accept all")->IsActive());
    screens->CloseCurrOpenedScreen();
    Run(0.5f);
    // Unlocked while the tablet is closed, so the button is looked for on a newly opened screen.
    OfflineDataManager::Instance()->buyableUnlockedList.push_back("AcceptAllBilling");
    open();
    EXPECT_TRUE(Ui::Tap(Find("Accept all")));
    EXPECT_EQ(first->State(), PCState::InUse);
    EXPECT_EQ(second->State(), PCState::InUse);
    // The PC list is in view, so the arcade's customer has to go on waiting, and only its tab
    // keeps the mark.
    EXPECT_EQ(arcade->State(), PCState::WaitBilling);
    EXPECT_TRUE(Find("Arcade waiting")->IsActive());
    EXPECT_FALSE(Find("PC waiting")->IsActive());
}

}  // namespace
