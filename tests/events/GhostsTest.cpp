// Ghosts in the venue, and a kid as bad as they, in the real town.
#include "core/LevelXPManager.h"
#include "events/EventManager.h"
#include "events/obstacles/EventObstacleGenderuwo.h"
#include "events/obstacles/EventObstaclePocong.h"
#include "events/obstacles/NPCBocilKematian.h"
#include "events/obstacles/NPCGhost.h"
#include "ui/PopupTextManager.h"
#include "quests/QuestManager.h"
#include "venue/VenueWorld.h"
#include "venue/customers/CustomerSpawnerScript.h"
#include "venue_services/RatingManager.h"
#include "venue_services/staff/StaffManager.h"
#include "venue_services/staff/StaffUsirHantu.h"

namespace {

// Plays whole visits of ghosts in the real venue: an event is started by its id, then the test
// waits until the ghost reaches a state and looks at guests, money and the running events. Waits
// have limits in seconds of the game, so a ghost that gets stuck fails the test instead of hanging
// it.
class GhostsTest : public VenueWorld {
  protected:
    // Returns null if the event ended without a ghost. Since it takes the first ghost in the
    // world, the one before must be gone already.
    Ref<NPCGhost> Comes(const std::string& kind) {
        EventManager::Instance()->StartEvent("event-obstacle-" + kind);
        return world().FindFirst<NPCGhost>();
    }
    // The wait also stops when the ghost vanishes, for its Ref then turns null; the last check
    // makes that a failure, as does running out of time.
    bool Reaches(const Ref<NPCGhost>& ghost, ObstacleNPCState state) {
        return RunUntil([&] { return !ghost || ghost->State() == state; }, 60) && ghost;
    }
    // A guest sits down but doesn't play until billing is accepted; ghosts that look for a player
    // need both steps.
    Ref<CustomerScript> PlayingGuest(const Ref<LanoraTableScript>& pc) {
        Ref<CustomerScript> guest = WaitForCustomer(pc);
        pc->AcceptBilling();
        return guest;
    }
    bool IsRunning() { return !EventManager::Instance()->ActiveEvents().empty(); }
    bool IsPocongTold() { return PopupTextManager::Instance()->leftPopup->IsNotifyExist(PermanentNotifyID::NotifyPocong); }
};

TEST_F(GhostsTest, APocongHauntsItsPlaceUntilItIsDrivenOut) {
    Ref<NPCGhost> ghost = Comes("pocong");
    ASSERT_TRUE(Reaches(ghost, ObstacleNPCState::DoingAction));
    EXPECT_FALSE(IsPocongTold());
    // On arrival the ghost first acts, and the notice appears only once it has settled into Idle.
    ASSERT_TRUE(Reaches(ghost, ObstacleNPCState::Idle));
    EXPECT_TRUE(IsPocongTold());

    SaveAndComeBack();
    // The world is built anew by loading, so references from before are of no use and the ghost
    // must be looked up again.
    ghost = world().FindFirst<NPCGhost>();
    ASSERT_TRUE(ghost);
    Vec3 place = EventManager::Find<EventObstaclePocong>()->Destination->Position();
    EXPECT_LT(Distance(ghost->object()->Position(), place), 1) << "it is there already";
    ASSERT_TRUE(Reaches(ghost, ObstacleNPCState::Idle));

    Ref<LanoraTableScript> pc = BuildPC();
    ASSERT_TRUE(RunUntil([&] { return bool(pc->Customer()); }, 60));
    Ref<CustomerScript> guest = pc->Customer();
    // One unit from the ghost is within its haunted area, so the guest must turn to leave within a
    // second.
    guest->object()->SetPosition(place + Vec3(1, 0, 0));
    ASSERT_TRUE(RunUntil([&] { return guest->State() == CustomerState::WalkToDespawn; }, 1));

    ghost->Punched(false);
    EXPECT_FALSE(IsPocongTold());
    EXPECT_FALSE(ghost->hauntedArea->IsActive());
    // Driving it out removes the notice and the haunted area at once, but the event lasts until
    // the body has disappeared.
    EXPECT_TRUE(IsRunning()) << "it still lies there";
    EXPECT_TRUE(RunUntil([&] { return !ghost; }, 12));
    EXPECT_FALSE(IsRunning());
}

TEST_F(GhostsTest, GuestsGoRoundAPocongAndPayBeforeTheyFlee) {
    Ref<NPCGhost> ghost = Comes("pocong");
    ASSERT_TRUE(Reaches(ghost, ObstacleNPCState::Idle));
    Ref<LanoraTableScript> pc = BuildPC({7.4f, 0.1f, -7.8f});  // behind it, seen from the door
    Ref<CustomerScript> guest = WaitForCustomer(pc);
    ASSERT_TRUE(guest);
    guest->percentageChanceKabur = 0;
    pc->AcceptBilling();
    ASSERT_TRUE(RunUntil([&] { return guest->State() == CustomerState::WalkToTempatBayar; }, 300));
    // Puts the guest right onto the ghost on the way to pay, so that it is frightened out of that
    // state. Accepting the payment afterwards must still bring money.
    guest->object()->SetPosition(ghost->object()->Position());
    ASSERT_TRUE(RunUntil([&] { return guest->State() != CustomerState::WalkToTempatBayar; }, 30));
    float money = Money();
    guest->OnInteractAcceptBayar();
    EXPECT_GT(Money(), money);
}

/// All night long, while nobody drives it out.
TEST_F(GhostsTest, GuestsPayEveryHourAlthoughAPocongHaunts) {
    Ref<LanoraManager> venue = LanoraManager::Instance();
    // Four columns in two rows make eight stations, enough for guests to come and go without a
    // gap.
    for (float x : {-6.f, -3.f, 0.f, 3.f}) {
        for (float z : {-4.f, -7.f}) BuildPC({x, 0.1f, z});
    }
    ASSERT_TRUE(Reaches(Comes("pocong"), ObstacleNPCState::Idle));
    int paid = 0;
    venue->OnCustomerPaid.Add(venue.Get(), [&](const Ref<CustomerScript>&) { ++paid; });
    // Plays the owner: once a second it accepts billing at the stations and payment from the
    // guests. Both lists are copied first, so the loops hold even if accepting changes the
    // originals; an emptied station is skipped.
    auto serve = [&](int seconds) {
        for (int second = 0; second < seconds; ++second) {
            Run(1);
            for (const auto& pc : std::vector(venue->Stations(StationKind::PC))) {
                if (pc) pc->AcceptBilling();
            }
            for (const auto& guest : std::vector(CustomerSpawnerScript::Instance()->currentlySpawnedCustomers)) guest->OnInteractAcceptBayar();
        }
    };
    constexpr int kHour = 60;  // seconds
    serve(3 * kHour);          // until the first have played
    for (int hour = 1; hour <= 4; ++hour) {
        // What was paid before is dropped, so every hour must bring a payment of its own.
        paid = 0;
        serve(kHour);
        EXPECT_GT(paid, 0) << hour;
    }
}

TEST_F(GhostsTest, AGenderuwoDrivesEverybodyOutUnlessHeIsStopped) {
    Ref<LanoraTableScript> pc = BuildPC();
    Ref<CustomerScript> guest = PlayingGuest(pc);
    Ref<NPCGhost> ghost = Comes("genderuwo");
    ASSERT_TRUE(Reaches(ghost, ObstacleNPCState::DoingAction));
    ghost->Punched(false);
    ASSERT_TRUE(RunUntil([&] { return !ghost; }, 12));
    // Stopped during his action, he leaves the guest in the seat.
    EXPECT_EQ(pc->Customer(), guest);

    ghost = Comes("genderuwo");
    // Nobody stops him this time. The seat is empty and the event over as soon as he starts to
    // vanish; the body follows within three seconds.
    ASSERT_TRUE(Reaches(ghost, ObstacleNPCState::Despawning));
    EXPECT_FALSE(pc->Customer());
    EXPECT_FALSE(IsRunning());
    EXPECT_TRUE(RunUntil([&] { return !ghost; }, 3));
}

TEST_F(GhostsTest, AKuntilanakScaresOneGuestAndTheVenueIsLikedLess) {
    Comes("kuntilanak");
    // Without a playing guest there is no one to scare, so the event ends as soon as it is
    // started.
    EXPECT_FALSE(IsRunning()) << "nobody plays";
    Ref<LanoraTableScript> pc = BuildPC();
    Ref<CustomerScript> guest = PlayingGuest(pc);
    // Gives the rating something to lose; the value is noted before the ghost comes, so exactly
    // one reduction must show.
    RatingManager::Instance()->AddXP(50, false);
    float liked = RatingManager::Instance()->totalXP;
    Ref<NPCGhost> ghost = Comes("kuntilanak");
    ASSERT_TRUE(Reaches(ghost, ObstacleNPCState::Despawning));
    EXPECT_EQ(guest->State(), CustomerState::WalkToDespawn);
    EXPECT_EQ(RatingManager::Instance()->totalXP, liked - RatingManager::Instance()->xpReductionCustomerDitakutinHantu);
    EXPECT_FALSE(IsRunning());

    guest = PlayingGuest(pc);
    ghost = Comes("kuntilanak");
    ASSERT_TRUE(Reaches(ghost, ObstacleNPCState::DoingAction));
    // The guest leaves while she is at work. With her target gone she must give up almost at once.
    guest->BikinExit(-1, false, true, 0);
    Run(0.1f);
    EXPECT_EQ(ghost->State(), ObstacleNPCState::Despawning) << "nobody left to scare";

    // Earlier quests are skipped first so that this one can start. While it runs she carries on
    // without a guest, or the quest could never be finished.
    QuestManager::Instance()->SkipBefore("nala-2");
    QuestManager::Instance()->StartQuest("nala-2");
    guest = PlayingGuest(pc);
    ghost = Comes("kuntilanak");
    guest->BikinExit(-1, false, true, 0);
    EXPECT_TRUE(Reaches(ghost, ObstacleNPCState::DoingAction)) << "but a quest waits for her";
}

TEST_F(GhostsTest, AfterABreakAKuntilanakIsGoneAndComesAgainInItsTime) {
    PlayingGuest(BuildPC());
    ASSERT_TRUE(Comes("kuntilanak"));
    SaveAndComeBack();
    // Guests are back at their stations before the check, so the event isn't missing merely for
    // want of a player. The haunting was dropped on loading, yet the same event can be started
    // again.
    ASSERT_TRUE(RunUntil([&] { return bool(LanoraManager::Instance()->GetUsedPCTable(0, true)); }));
    Run(1);
    EXPECT_FALSE(IsRunning());
    Ref<NPCGhost> ghost = Comes("kuntilanak");
    EXPECT_TRUE(Reaches(ghost, ObstacleNPCState::DoingAction));
}

TEST_F(GhostsTest, OnlyTheStaffGetTheMoneyBackFromATuyul) {
    // The theft takes 50 of 500. A punch by the player ends the event but leaves 450, while damage
    // by the staff brings back the 50.
    for (bool byStaff : {false, true}) {
        GameManager::Instance()->SetMoneyLp(500);
        Ref<NPCGhost> ghost = Comes("tuyul");
        ASSERT_TRUE(Reaches(ghost, ObstacleNPCState::WalkToSpawn));
        EXPECT_EQ(Money(), 450);
        // The flags are already saved as done while the thief is still on the way out, so loading
        // at this point doesn't start the theft again.
        EXPECT_NE(EventManager::Instance()->SaveActiveEvents().at(0).find("|True|True|True"), std::string::npos)
            << "whoever loads the game is not robbed again";
        // Both branches of the operator must have the same type, so the result of Punched is cast
        // away.
        byStaff ? ghost->TakeDamage(999) : (void)ghost->Punched(false);
        EXPECT_EQ(Money(), byStaff ? 500 : 450);
        EXPECT_FALSE(IsRunning());
        ASSERT_TRUE(RunUntil([&] { return !ghost; }, 12));
    }
}

TEST_F(GhostsTest, TheGhostChaserDrivesThemOut) {
    // Claiming this quest unlocks the ghost chaser; the next line makes sure of it, since the loop
    // would otherwise wait for nothing.
    QuestManager::Instance()->ClaimCompletedQuest("nala-5");
    ASSERT_TRUE(StaffManager::Instance()->GetUnlockedStaff<StaffUsirHantu>(StaffTypeEnum::GhostSecurity));
    for (const char* kind : {"pocong", "tuyul", "genderuwo"}) {
        Ref<NPCGhost> ghost = Comes(kind);
        // The test itself never touches the ghost, so reaching Dead is the staff's work.
        EXPECT_TRUE(Reaches(ghost, ObstacleNPCState::Dead)) << kind;
        EXPECT_TRUE(RunUntil([&] { return !ghost; }, 12)) << kind;
    }
}

TEST_F(GhostsTest, AKidPestersOneGuestUntilItIsChasedAway) {
    Ref<LanoraTableScript> pc = BuildPC();
    Ref<CustomerScript> guest = WaitForCustomer(pc);
    EventManager::Instance()->StartEvent("obstacle-bocil-kematian");
    pc->AcceptBilling();
    // Uses EXPECT because ASSERT can't leave a lambda that returns a value. The result may
    // therefore be null, and callers check it.
    auto comes = [&] {
        Ref<BaseObstacleNPC> kid = world().FindFirst<NPCBocilKematian>();
        EXPECT_TRUE(kid && RunUntil([&] { return kid->State() == ObstacleNPCState::AnnoyCustomer; }, 60));
        return kid;
    };
    ASSERT_TRUE(comes());
    EXPECT_EQ(guest->State(), CustomerState::Annoyed);

    SaveAndComeBack();
    Ref<BaseObstacleNPC> kid = comes();
    ASSERT_TRUE(kid);
    // Loading must restore the kid once, not beside a second one from a restarted event.
    EXPECT_EQ(world().FindAll<NPCBocilKematian>().size(), 1u);
    // Station and guest come from the loaded world; the earlier references belong to the old one.
    pc = LanoraManager::Instance()->Stations(StationKind::PC).at(0);
    guest = pc->Customer();
    kid->Punched(false);
    // Chasing the kid away puts the guest back to playing at once, before the kid has left the
    // venue.
    EXPECT_EQ(guest->State(), CustomerState::OnPC);
    EXPECT_TRUE(RunUntil([&] { return !kid; }, 60));
    EXPECT_FALSE(IsRunning());
    EXPECT_EQ(pc->Customer(), guest);
}

TEST_F(GhostsTest, NewcomersAreLeftInPeace) {
    for (auto& entry : EventManager::Instance()->events) {
        // Keeps the event itself and resets the other conditions to their defaults, with a chance
        // far above any usual one. With the countdowns at zero too, nothing but the tutorial
        // should hold events back.
        entry.eventConfig = {entry.eventConfig._event, 1000};
        entry.activeCountdown = entry.timerCountdown = 0;
    }
    QuestManager::Instance()->isInTutorial = true;
    Run(180);
    EXPECT_FALSE(IsRunning());
    QuestManager::Instance()->isInTutorial = false;
    // The same setup without the flag soon starts an event, which proves that the quiet before was
    // due to the tutorial.
    EXPECT_TRUE(RunUntil([&] { return IsRunning(); }, 90));
}

}  // namespace
