// What befalls the venue, in the real town, and how the player gets over it.
#include "core/language/UITextLanguage.h"
#include "engine/render/Light.h"
#include "events/DayNightManager.h"
#include "events/EventChanceSpawnStains.h"
#include "events/EventManager.h"
#include "events/OnTriggerInteractSleep.h"
#include "events/obstacles/EventObstacleInternetMati.h"
#include "events/obstacles/EventObstacleMatiListrik.h"
#include "events/obstacles/EventObstacleThief.h"
#include "events/obstacles/NPCThief.h"
#include "interaction/PickablesScript.h"
#include "interaction/tools/Gunting.h"
#include "interaction/tools/StainTargetInteractBroom.h"
#include "persistence/OfflineDataManager.h"
#include "player/PlayerHold.h"
#include "player/PlayerScript.h"
#include "ui/OneTimePopUpManagers.h"
#include "ui/PopupTextManager.h"
#include "ui/Told.h"
#include "venue/VenueWorld.h"
#include "venue/customers/CustomerCanvasScript.h"
#include "venue_services/arcade/CoinArcadeMachineScript.h"
#include "venue_services/staff/StaffListrik.h"
#include "venue_services/staff/StaffManager.h"

namespace {

// Gives the tests a way to set off an event by its type and shortcuts to the venue and its stain
// spawner. The shortcuts ask for the current instance at each call, so they still work after
// SaveAndComeBack, whereas an event kept in a variable has to be looked up again.
class VenueTroublesTest : public VenueWorld {
  protected:
    template <class T>
    Ref<T> Happens() {
        // Executes the event directly, so the trouble begins inside this call, and then closes
        // whatever screen it opened in the half second given to it. A test that opens the tablet
        // afterwards thus starts without that screen in front.
        Ref<T> event = EventManager::Find<T>();
        EventManager::Instance()->ExecuteEvent(event);
        // Its explanation the first time.
        Run(0.5f);
        GameUIScreensManager::Instance()->CloseCurrOpenedScreen();
        return event;
    }
    Ref<LanoraManager> venue() { return LanoraManager::Instance(); }
    Ref<EventChanceSpawnStains> stains() { return venue()->spawnStainManager; }
};

TEST_F(VenueTroublesTest, ATechnicianCalledOnTheTabletBringsTheInternetBack) {
    Happens<EventObstacleInternetMati>();
    EXPECT_TRUE(venue()->isInternetDown);
    SaveAndComeBack();
    EXPECT_TRUE(venue()->isInternetDown);

    // Goes the player's way through the tablet. The tap on Call is left unchecked, because the
    // same steps also serve for calls that must come to nothing: one without enough money and one
    // while a technician is already on his way.
    auto call = [&] {
        GameUIScreensManager::Instance()->OpenTablet(true);
        Run(0.5f);
        EXPECT_TRUE(Ui::Tap(Find("Internet app")));
        Run(0.5f);
        Ui::Tap(Find("Internet window")->Find("Content/Call"));
        GameUIScreensManager::Instance()->CloseCurrOpenedScreen();
        Run(0.5f);
    };
    Ref<EventObstacleInternetMati> outage = EventManager::Find<EventObstacleInternetMati>();
    // Ten is too little for the fee and a thousand is enough. The fee isn't written down here but
    // read from the balance: if 1000 falls to 800, paid is 200.
    GameManager::Instance()->SetMoneyLp(10);
    call();
    EXPECT_FALSE(outage->IsTechnicianCalled());
    GameManager::Instance()->SetMoneyLp(1000);
    call();
    EXPECT_TRUE(outage->IsTechnicianCalled());
    float paid = 1000 - Money();
    EXPECT_GT(paid, 0);
    // A second charge would double the difference, so the balance must still give the same paid
    // amount after this call.
    call();
    EXPECT_EQ(1000 - Money(), paid) << "one is enough";

    SaveAndComeBack();
    outage = EventManager::Find<EventObstacleInternetMati>();
    EXPECT_TRUE(outage->IsTechnicianCalled()) << "he was paid";

    // The repair and the end of the event are two moments. The internet returns first while the
    // event is still listed as active, and once the list is empty the event must have forgotten
    // its technician, so that the next outage needs a new call.
    ASSERT_TRUE(RunUntil([&] { return !venue()->isInternetDown; }, 120));
    EXPECT_EQ(EventManager::Instance()->ActiveEvents().size(), 1u) << "he is still there";
    EXPECT_TRUE(RunUntil([&] { return EventManager::Instance()->ActiveEvents().empty(); }, 120));
    EXPECT_FALSE(outage->IsTechnicianCalled());
}

TEST_F(VenueTroublesTest, TheScissorsMendTheFuseBox) {
    Ref<EventObstacleMatiListrik> cut = Happens<EventObstacleMatiListrik>();
    EXPECT_TRUE(venue()->IsBlackOut());
    EXPECT_FALSE(Find("Ceiling Lamp 1")->IsActive());
    EXPECT_FALSE(Find("Venue")->FindDeep("Kitchen/Lamp")->IsActiveSelf());
    // Goes through the lamps one by one and looks at each one's own switch, not at that of its
    // parents, so a single lamp forgotten by the blackout fails here and is named by its path.
    for (const Ref<Light>& lamp : Find("Lanora")->GetAllInChildren<Light>(true)) {
        EXPECT_FALSE(lamp->object()->IsActiveSelf()) << lamp->object()->PathName();
    }
    Run(0.1f);
    EXPECT_FALSE(Find("Desk")->Find("Screen")->IsActive());
    SaveAndComeBack();
    cut = EventManager::Find<EventObstacleMatiListrik>();
    EXPECT_TRUE(venue()->IsBlackOut());

    int left = 0, gone = 0;
    // The counter is added to the event found after the reload. It stays on that event for the
    // second blackout below.
    cut->onCustomerLeave.Add(cut.Get(), [&] { ++gone; });
    // Each call takes one from the box, so left ends up as the number of cuts needed: with a
    // circuitHealth of 5 the fifth call brings the light back and left is 5. The limit of 100 ends
    // the loop if the box can't be mended.
    for (; venue()->IsBlackOut() && left < 100; ++left) cut->circuitBoxInteract->Interacted(1);
    EXPECT_EQ(left, cut->circuitHealth);
    EXPECT_TRUE(Find("Ceiling Lamp 1")->IsActive());
    EXPECT_FALSE(cut->circuitBoxInteract->object()->IsActive());
    EXPECT_TRUE(EventManager::Instance()->ActiveEvents().empty());
    // Waits one second longer than the customers' patience. The repair must have stopped that
    // countdown too, or they would walk out of a lit venue.
    Run(cut->customerPatienceDuration + 1);
    EXPECT_EQ(gone, 0);

    // The same event a second time, now without a repair: the countdown runs out once, and that
    // must not end the blackout.
    EventManager::Instance()->ExecuteEvent(cut);
    Run(cut->customerPatienceDuration + 1);
    EXPECT_EQ(gone, 1);
    EXPECT_TRUE(venue()->IsBlackOut()) << "the customers left, the power didn't come back";
}

/// With a single PC, left alone in the dark.
TEST_F(VenueTroublesTest, BillingTellsWhyNobodyComesAndGuestsReturnAfterTheRepair) {
    // Marks the explanation of the blackout as already shown, so that it doesn't come between the
    // test and the tablet.
    OfflineDataManager::Instance()->oneTimePopUpShown = {int(OneTimePopUpTypeEnum::MatiLampu)};
    Ref<LanoraTableScript> pc = BuildPC();
    WaitForCustomer(pc);
    pc->AcceptBilling();
    Ref<EventObstacleMatiListrik> cut = Happens<EventObstacleMatiListrik>();
    // Returns the string ID that the first billing row shows while it is empty, or "plays" when it
    // isn't. With one PC built, the first row of the first tab is the one that matters. The tablet
    // is closed again, so that the next call starts from the same state.
    auto reason = [&] {
        GameUIScreensManager::Instance()->OpenTablet(true);
        Run(0.5f);
        EXPECT_TRUE(Ui::Tap(Find("Billing app")));
        Run(0.5f);
        const BillingUIGrid& row = *venue()->billingScreen->tabs[0].rows.at(0);
        std::string text = row.BillingKosongParent->IsActive() ? row.FreeText->StringID() : "plays";
        GameUIScreensManager::Instance()->CloseCurrOpenedScreen();
        Run(0.5f);
        return text;
    };
    EXPECT_EQ(reason(), "plays") << "the guest still waits for the light";
    // The row turns empty when the guest gives up, not when the light goes out, hence the wait for
    // his patience to end before the blackout is read as the reason.
    ASSERT_TRUE(RunUntil([&] { return !pc->Customer(); }, cut->customerPatienceDuration + 5));
    EXPECT_EQ(reason(), "billing-blackout");
    // Mends the power directly, without the fuse box. The reason must change at once from the
    // blackout to a free seat, and a new guest must then come.
    cut->BlackOutFixed();
    EXPECT_EQ(reason(), "billing-free");
    EXPECT_TRUE(WaitForCustomer(pc));
}

TEST_F(VenueTroublesTest, GuestsGrumbleUntilAllWorksAgain) {
    Ref<LanoraTableScript> pc = BuildPC();
    Ref<CustomerScript> guest = WaitForCustomer(pc);
    ASSERT_TRUE(guest);
    // Reads the sign over the guest's head. It depends on two troubles, the internet and the
    // power, and the steps below end them in both orders, so that mending one can't hide the sign
    // while the other lasts.
    auto grumbles = [&] { return guest->canvas->frustrated->IsActiveSelf(); };
    venue()->MatiInternet();
    EXPECT_TRUE(grumbles());
    pc->AcceptBilling();
    EXPECT_TRUE(grumbles());
    venue()->MatiListrik();
    EXPECT_EQ(pc->State(), PCState::MatiListrik);
    // The internet is back but the power is still out, so he goes on grumbling.
    venue()->FixMatiInternet();
    EXPECT_TRUE(grumbles());
    venue()->MatiInternet();
    // Now the other way round: power returns while the internet is down. The PC goes back to InUse
    // and not to an empty seat, since the billing accepted before the blackout still counts.
    venue()->FixMatiListrik();
    EXPECT_EQ(pc->State(), PCState::InUse);
    EXPECT_TRUE(grumbles());
    venue()->FixMatiInternet();
    EXPECT_FALSE(grumbles());
}

TEST_F(VenueTroublesTest, AnElectricianWithPaidTimeKeepsThePowerOn) {
    Ref<StaffManager> staff = StaffManager::Instance();
    staff->UnlockStaff(StaffTypeEnum::Listrik, true);
    Ref<StaffListrik> electrician = staff->GetUnlockedStaff<StaffListrik>(StaffTypeEnum::Listrik);
    ASSERT_TRUE(electrician);
    // With the electrician at hand the event is executed all the same, but it must leave neither
    // darkness nor an active event behind.
    Happens<EventObstacleMatiListrik>();
    EXPECT_FALSE(venue()->IsBlackOut());
    EXPECT_TRUE(EventManager::Instance()->ActiveEvents().empty());
    // Uses up his time without dismissing him. The same event now gets through, which shows that
    // the remaining time protects the venue and not the mere fact that he was unlocked.
    electrician->staffRemainingDur = 0;
    Happens<EventObstacleMatiListrik>();
    EXPECT_TRUE(venue()->IsBlackOut());
}

TEST_F(VenueTroublesTest, StainsStayUntilTheyAreSwept) {
    EXPECT_EQ(stains()->GetObjActiveAmount(), 0);
    EXPECT_FALSE(stains()->IsDirty());
    Ref<Object> guest = world().CreateFrom(
        R"({"name": "Guest", "tag": "Customer", "layer": 8, "RigidBody": {"isKinematic": true}, "BoxCollider": {}})");
    // At full chance, the zero after the first Execute can't be bad luck: it comes from the guest
    // not having been inside yet.
    stains()->spawnChance = 100;
    stains()->Execute(guest);
    EXPECT_EQ(stains()->GetObjActiveAmount(), 0) << "it never was inside";
    guest->SetPosition(Find("Venue")->ToWorld({2, 1, -4}));
    // Gives the physics time to notice that the guest now stands in the venue, which the spawner
    // needs before it lets him leave stains.
    Run(0.2f);
    // One stain need not be enough to count as dirty, so he goes on until IsDirty says so. The
    // limit keeps a spawner that does nothing from hanging the test.
    for (int i = 0; i < 100 && !stains()->IsDirty(); ++i) stains()->Execute(guest);
    EXPECT_TRUE(stains()->IsDirty());
    int amount = stains()->GetObjActiveAmount();
    EXPECT_EQ(int(stains()->ActiveStains().size()), amount);

    SaveAndComeBack();
    EXPECT_EQ(stains()->GetObjActiveAmount(), amount);
    int swept = 0;
    // Added after the reload, to the spawner that is in the world now.
    stains()->onTrashRemoved.Add(stains().Get(), [&](Ref<Object>) { ++swept; });
    Ref<Object> stain = stains()->ActiveStains().front();
    stain->Get<StainTargetInteractBroom>()->Interacted({});
    EXPECT_EQ(swept, 1);
    EXPECT_EQ(stains()->GetObjActiveAmount(), amount - 1);
    // Brings back all stains, the swept one among them, and the same object is swept again. If
    // spawning added a second listener to a used stain, swept would jump from 1 to 3 instead of 2.
    stains()->SpawnAllLantaiKotor();
    stain->Get<StainTargetInteractBroom>()->Interacted({});
    EXPECT_EQ(swept, 2) << "told once each time";
    EXPECT_LT(stains()->GetActivePercentage(), 1);
}

TEST_F(VenueTroublesTest, AStainUnderATableIsNoneToSweepForAQuest) {
    QuestManager::Instance()->StartQuest("mobile-2");
    ASSERT_TRUE(RunUntil([&] { return !stains()->ActiveStains().empty(); }, 20));
    // Put takes a place relative to the venue, so the stain's world position is converted first.
    // The table then covers the stain, and the quest has to bring another one that the broom can
    // reach.
    Put("pc-table", Find("Venue")->ToLocal(stains()->ActiveStains().front()->Position()));
    EXPECT_TRUE(RunUntil([&] { return stains()->ActiveStains().size() > 1; }, 20));
}

TEST_F(VenueTroublesTest, InBedNightPassesAndSoDoesTheDay) {
    Ref<DayNightManager> clock = DayNightManager::Instance();
    Ref<OnTriggerInteractSleep> bed = Find("Home")->Find("Bed")->Get<OnTriggerInteractSleep>();
    int slept = 0;
    GameManager::Instance()->OnPlayerSleep.Add(bed.Get(), [&] { ++slept; });
    // Sets the clock late in the evening and lets one frame pass, so that the clock has worked out
    // its state before the day is noted.
    clock->timeOfDay = 23;
    Frame();
    DayID day = clock->dayID;
    bed->Execute();
    EXPECT_FALSE(PlayerScript::Instance()->CanMove());
    ASSERT_TRUE(RunUntil([] { return PlayerScript::Instance()->CanMove(); }, 10));
    EXPECT_EQ(clock->currTimeDay, TimeDay::Day);
    EXPECT_NEAR(clock->timeOfDay, clock->dayStartsNightEnds, 0.1f);
    // Sleeping through the night moves on to the next weekday, and the seventh is followed by the
    // first: from 6 it goes to (6 + 1) % 7 = 0.
    EXPECT_EQ(int(clock->dayID), (int(day) + 1) % 7);
    EXPECT_EQ(slept, 1);
    // In daylight the same bed leads to the night of the same day, so the weekday must not move
    // again.
    bed->Execute();
    ASSERT_TRUE(RunUntil([] { return PlayerScript::Instance()->CanMove(); }, 10));
    EXPECT_EQ(clock->currTimeDay, TimeDay::Night);
    EXPECT_EQ(int(clock->dayID), (int(day) + 1) % 7);
    // Moves the bed out of the home. Execute must then refuse before it takes the player's
    // movement away, or he would stand frozen in the street.
    bed->object()->SetPosition({0, 0.5f, 0});
    bed->Execute();
    EXPECT_TRUE(PlayerScript::Instance()->CanMove()) << "nobody sleeps in the street";
}

TEST_F(VenueTroublesTest, WhoLeavesTheTownTakesNoNoticeAlong) {
    // The popup manager can still be asked after the main menu has replaced the town, so a notice
    // that isn't withdrawn on leaving would stay on the screen there.
    auto isTold = [] { return PopupTextManager::Instance()->leftPopup->IsNotifyExist(PermanentNotifyID::NotifyBlackOut); };
    Happens<EventObstacleMatiListrik>();
    EXPECT_TRUE(isTold());
    world().LoadScene("MainMenu");
    Run(0.5f);
    EXPECT_FALSE(isTold());
}

// Starts each test with a thief on his way and a lucky cat in the hall for him to take. Tests that
// need other prey destroy the cat first.
class ThiefTest : public VenueTroublesTest {
  protected:
    void SetUp() override {
        VenueTroublesTest::SetUp();
        Ref<Object> hall = Find("Venue");
        // The cat hangs under "Placed Things", where the tests also look for loot that has been
        // dropped, and it is there before the event starts.
        world().Copy(Asset<Template>("furniture/lucky-cat"), hall->ToWorld({1, 0.12f, -5}), hall->Rotation(),
                     Find("Placed Things"));
        Happens<EventObstacleThief>();
        thief = world().FindFirst<NPCThief>();
        ASSERT_TRUE(thief);
    }
    bool Steals() {
        // WalkToSpawn is the way back, so reaching it means that he has finished in the venue. He
        // may come back with empty hands, and therefore the result depends on something hanging
        // under his "Loot" object.
        if (!RunUntil([&] { return thief->State() == ObstacleNPCState::WalkToSpawn; }, 120)) return false;
        loot = thief->object()->Find("Loot")->ChildCount() ? thief->object()->Find("Loot")->Child(0) : nullptr;
        return bool(loot);
    }
    // Both references turn false once their object is destroyed, and the tests use this to see
    // that the thief has gone or that the loot has gone with him.
    Ref<Object> loot;
    Ref<NPCThief> thief;
};

TEST_F(ThiefTest, WhoGetsAwayKeepsTheLoot) {
    ASSERT_TRUE(Steals());
    EXPECT_TRUE(RunUntil([&] { return !thief; }, 120));
    EXPECT_FALSE(loot);
    EXPECT_TRUE(EventManager::Instance()->ActiveEvents().empty());
}

TEST_F(ThiefTest, WhoQuitsMayStillStopHimLater) {
    Find("Lucky Cat")->Destroy();
    Ref<Object> hall = Find("Venue");
    Ref<Object> machine =
        world().Copy(Asset<Template>("arcade/machine-volcano"), hall->ToWorld({1, 0.12f, -5}),
                     hall->Rotation(), Find("Placed Things"));
    // Twelve coins in the machine, so that the end of the test can tell whether its contents
    // survived the theft, the reload and the blow.
    machine->Get<CoinArcadeMachineScript>()->SetItemProperties("12");
    ASSERT_TRUE(Steals());
    Run(1);
    SaveAndComeBack();
    // The thief from before the break is gone with the old world, so the reference is filled anew
    // as soon as one is found. The loot is fetched again below for the same reason.
    EXPECT_TRUE(RunUntil([&] { return bool(thief = world().FindFirst<NPCThief>()); }, 10));
    ASSERT_TRUE(thief);
    EXPECT_TRUE(LanoraManager::IsInVenue(thief->object()->Position())) << "he has the whole way before him";
    EXPECT_TRUE(WasToldThat("popup-thief-has"));
    loot = thief->Loot() ? thief->Loot()->object() : nullptr;
    ASSERT_TRUE(loot);
    thief->Punched(false);
    EXPECT_TRUE(loot->IsChildOf(Find("Placed Things").Get()));
    EXPECT_EQ(loot->Get<CoinArcadeMachineScript>()->CoinStored(), 12);
    // Saves once more after the rescue. If the theft stayed in the save, the thief would return or
    // the machine would be missing, and if both the loot and the placed thing were saved, there
    // would be two.
    SaveAndComeBack();
    Run(2);
    EXPECT_FALSE(world().FindFirst<NPCThief>());
    EXPECT_EQ(world().FindAll<CoinArcadeMachineScript>().size(), 1u) << "neither gone nor doubled";
}

TEST_F(ThiefTest, HeWaitsWhileThePlayerIsAway) {
    // Holds the player as a conversation would. A minute passes, and the thief must not have got
    // as far as his way back, since the player couldn't have stopped him.
    PlayerHold talk(venue().Get(), kDuty);
    Run(60);
    EXPECT_NE(thief->State(), ObstacleNPCState::WalkToSpawn);
    talk.Release();
    ASSERT_TRUE(Steals());
    // The second hold begins when he already carries the loot, so it tests the escape and not the
    // theft.
    talk = PlayerHold(venue().Get(), kDuty);
    Run(60);
    EXPECT_TRUE(thief && loot) << "nor does he get away";
}

TEST_F(ThiefTest, NeitherAGuestNorASmallVenueLosesAChairToHim) {
    Find("Lucky Cat")->Destroy();
    Ref<LanoraTableScript> pc = BuildPC({1, 0.1f, -5});
    // The venue's sole PC isn't touched, and the event has to end by itself with nothing stolen.
    // It must be over before it can be started again below.
    EXPECT_TRUE(RunUntil([&] { return EventManager::Instance()->ActiveEvents().empty(); }, 120));
    EXPECT_TRUE(pc->IsMade()) << "it is the only one";
    // Three more PCs make four, and billing is accepted on them. Now he may take something, but no
    // more than one station may be left incomplete.
    for (float x : {-2, 4, 6}) BuildPC({x, 0.1f, -5});
    for (const auto& station : venue()->Stations(StationKind::PC)) station->AcceptBilling();
    EventManager::Instance()->StartEvent("obstacle-thief");
    ASSERT_TRUE(RunUntil([&] { return EventManager::Instance()->ActiveEvents().empty(); }, 200));
    EXPECT_EQ(venue()->Incomplete().size(), 1u) << "of four he took one";
}

TEST_F(ThiefTest, ANinjaIsSeenOnlyWhileHeSteals) {
    // Sends the ordinary thief away and waits until he is gone, since FindFirst could otherwise
    // return him instead of the ninja.
    thief->Punched(false);
    ASSERT_TRUE(RunUntil([&] { return !thief; }, 12));
    EventManager::Instance()->StartEvent("obstacle-ninja-thief");
    thief = world().FindFirst<NPCThief>();
    ASSERT_TRUE(thief);
    // The model and the hit box go together: while he can't be seen he can't be hit either, and
    // both come on when he starts stealing.
    EXPECT_FALSE(thief->npcModel->IsActive());
    EXPECT_FALSE(thief->hitBoxCollider->IsEnabled());
    ASSERT_TRUE(RunUntil([&] { return thief->State() == ObstacleNPCState::StealingItem; }, 60));
    EXPECT_TRUE(thief->npcModel->IsActive());
    EXPECT_TRUE(thief->hitBoxCollider->IsEnabled());
    ASSERT_TRUE(Steals());
    thief->Punched(false);
    EXPECT_TRUE(loot->IsChildOf(Find("Placed Things").Get()));
}

TEST_F(ThiefTest, ABlowMakesHimDropIt) {
    ASSERT_TRUE(Steals());
    EXPECT_TRUE(WasToldThat("popup-thief-has"));
    thief->Punched(false);
    EXPECT_FALSE(WasToldThat("popup-thief-has"));
    EXPECT_TRUE(loot->IsChildOf(Find("Placed Things").Get()));
    // The event ends with the blow, though the thief himself needs some seconds more to disappear.
    // The loot has to outlive him.
    EXPECT_TRUE(EventManager::Instance()->ActiveEvents().empty());
    // Time for the loot to fall and settle. It must then be something the player can pick up, and
    // must not have dropped through the floor.
    Run(2);
    EXPECT_EQ(loot->Layer(), layer::kPickable);
    EXPECT_GT(loot->Position().y, 0);
    EXPECT_TRUE(RunUntil([&] { return !thief; }, 12));
    EXPECT_TRUE(loot);
}

}  // namespace
