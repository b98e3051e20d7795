// Those who come for mischief, in the real town: what they do when nobody stops them, and how the player does.
#include "engine/Random.h"
#include "events/BombScript.h"
#include "events/EventManager.h"
#include "events/obstacles/EventObstacleAlienThief.h"
#include "events/obstacles/EventObstacleBombPlanter.h"
#include "events/obstacles/EventObstacleHackerman.h"
#include "events/obstacles/EventObstacleMatiListrik.h"
#include "events/obstacles/EventOnlineDelivery.h"
#include "events/obstacles/NPCAlienThief.h"
#include "events/obstacles/NPCBombPlanter.h"
#include "events/obstacles/NPCOnlineDelivery.h"
#include "interaction/tools/Gunting.h"
#include "persistence/OfflineDataManager.h"
#include "player/HitFinder.h"
#include "ui/OneTimePopUpTypeEnum.h"
#include "venue/VenueWorld.h"
#include "venue/stations/PCParts.h"
#include "venue/stations/Stations.h"

namespace {

// Starts events by their ID and finds the villain each one sends. SetUp is also called by hand
// after Restart, so it has to bring a fresh world to the same starting point.
class VillainsTest : public VenueWorld {
  protected:
    void SetUp() override {
        VenueWorld::SetUp();
        using Type = OneTimePopUpTypeEnum;  // known already
        // Counts these explanations as already seen, so that none of them opens in the middle of a
        // test. The list is replaced as a whole, also after a restart.
        OfflineDataManager::Instance()->oneTimePopUpShown = {int(Type::DefuseBomb), int(Type::MatiLampu), int(Type::PCRusak)};
    }
    template <class T>
    Ref<T> Happens() {
        Ref<T> event = EventManager::Find<T>();
        EventManager::Instance()->StartEvent(event->eventID);
        return event;
    }
    template <class T>
    Ref<T> Comes(const Ref<EventBaseClass>& event) {
        // Looks for the villain below the event's own object, so it has to be called while he is
        // there, right after the event has started.
        return event->object()->GetInChildren<T>();
    }
    // Asks by ID whether the event is still in progress. This may be true after its villain has
    // gone.
    static bool Runs(const Ref<EventBaseClass>& event) { return bool(EventManager::Instance()->GetActiveEvent(event->eventID)); }
};

TEST_F(VillainsTest, TheBombOutlivesItsPlanterAndIsCutOrGoesOff) {
    Ref<PCTableScript> pc = BuildPC().As<PCTableScript>();
    Ref<PCPartTowerScript> tower = pc->GetTowerBeingUsed();
    ASSERT_TRUE(tower);
    // Both endings use the same tower, and the order matters: cutting the wires leaves it whole
    // for the second round, while an explosion breaks it.
    for (bool isCut : {true, false}) {
        SCOPED_TRACE(isCut);
        Ref<EventObstacleBombPlanter> event = Happens<EventObstacleBombPlanter>();
        Ref<NPCBombPlanter> planter = Comes<NPCBombPlanter>(event);
        ASSERT_TRUE(planter);
        ASSERT_TRUE(RunUntil([&] { return event->IsBombTicking(); }, 60));
        // Hit after the bomb was planted, he disappears, but the event has to go on as long as the
        // bomb ticks.
        planter->Punched(true);
        Run(12);
        EXPECT_FALSE(planter);
        EXPECT_TRUE(Runs(event));
        EXPECT_NE(tower->object()->Layer(), layer::kPickable) << "nobody carries a bomb about";
        if (isCut) {
            Ref<GuntingInteractable> wires = tower->object()->GetInChildren<GuntingInteractable>();
            // Aims a little above the wires. The ray starts half a unit higher and half a unit to
            // the front and goes down at 45 degrees, so it meets the point after about 0.71,
            // within its length of 1. Another collider in front of the wires would be hit first
            // and fail the check.
            Vec3 bomb = wires->object()->Position() + kUp * 0.06f;
            Hit aimed = Physics::CastRay(bomb + Vec3(0, 0.5f, 0.5f), Vec3(0, -1, -1), 1);
            EXPECT_EQ(FindHit<GuntingInteractable>(aimed), wires) << "scissors meet it";
            // Six cuts have to be enough.
            for (int cuts = 0; cuts < 6; ++cuts) wires->Interacted(1);
        } else {
            pc->TablePickedUp();  // nobody takes the bomb away with the desk
            ASSERT_TRUE(RunUntil([&] { return !event->IsBombTicking(); }, 70));
        }
        // The tower is broken exactly when the wires weren't cut. Either way it can be carried
        // again and the event is over.
        EXPECT_EQ(tower->IsRusak(), !isCut);
        EXPECT_EQ(tower->object()->Layer(), layer::kPickable);
        EXPECT_FALSE(Runs(event));
    }
}

TEST_F(VillainsTest, AfterABreakABombIsGoneButItsPlanterComesAgain) {
    BuildPC();
    // The event is started once, when the capture is set up, and not each time the condition is
    // asked.
    ASSERT_TRUE(RunUntil([event = Happens<EventObstacleBombPlanter>()] { return event->IsBombTicking(); }, 60));
    OfflineDataManager::Instance()->SaveAllData();
    Restart();
    SetUp();
    Ref<EventObstacleBombPlanter> event = EventManager::Find<EventObstacleBombPlanter>();
    // The bomb isn't carried over the break, but the event is: without a new StartEvent, a bomb
    // must be ticking again within a minute.
    EXPECT_FALSE(event->IsBombTicking());
    EXPECT_TRUE(RunUntil([&] { return event->IsBombTicking(); }, 60));
}

TEST_F(VillainsTest, WhomAQuestAwaitsComesAlsoToAVenueWithoutStations) {
    const std::pair<const char*, const char*> awaited[] = {{"lelak-5", "obstacle-bomb-planter"}, {"nala-2", "event-obstacle-kuntilanak"}};
    for (const auto& [quest, event] : awaited) {
        SCOPED_TRACE(quest);
        // Makes the quest the current one. No station is built here, so the villain must come for
        // the quest's sake.
        QuestManager::Instance()->SkipBefore(quest);
        QuestManager::Instance()->StartQuest(quest);
        EventManager::Instance()->StartEvent(event);
        Ref<BaseObstacleNPC> villain = world().FindFirst<BaseObstacleNPC>();
        ASSERT_TRUE(villain);
        // The wait also ends if he vanishes, hence the second check that he is still there before
        // he is hit.
        ASSERT_TRUE(RunUntil([&] { return !villain || LanoraManager::IsInVenue(villain->object()->Position()); }, 60));
        ASSERT_TRUE(villain);
        villain->Punched(false);
        EXPECT_TRUE(QuestManager::Instance()->IsQuestComplete(quest));
        // He has to be gone before the next round, where FindFirst could otherwise return him
        // again.
        ASSERT_TRUE(RunUntil([&] { return !villain; }, 12));
    }
}

TEST_F(VillainsTest, AHackerIsStoppedByABlowOrByTheDarkAndElseBreaksTheComputer) {
    Ref<PCTableScript> pc = BuildPC().As<PCTableScript>();
    Ref<EventObstacleHackerman> event = EventManager::Find<EventObstacleHackerman>();
    // Takes chance and long waits out of it: the guest is sure to try, soon and briefly.
    event->triggerChances = 100;
    event->triggerDelay = 2;
    event->hackingDuration = 5;
    Ref<CustomerScript> guest = WaitForCustomer(pc);
    guest->canBeHackerman = true;
    // The event has to run before the billing is accepted, because it picks its suspect at that
    // moment.
    EventManager::Instance()->StartEvent(event->eventID);
    AcceptOnTheTablet(pc);
    ASSERT_EQ(event->Suspect(), guest);
    // Gets the same guest hacking again. A blow ends the event, so it is started anew if needed,
    // and since his billing is already accepted, the acceptance is reported by hand to make him
    // the suspect.
    auto hacksAgain = [&] {
        if (!Runs(event)) EventManager::Instance()->StartEvent(event->eventID);
        if (!event->Suspect()) LanoraManager::Instance()->OnBillingAccepted(guest);
        return RunUntil([&] { return event->IsHacking(); }, 20);
    };
    ASSERT_TRUE(hacksAgain());
    EXPECT_EQ(guest->State(), CustomerState::HackingPC);
    EXPECT_TRUE(guest->Punched(false));
    EXPECT_EQ(guest->State(), CustomerState::OnPC);
    EXPECT_FALSE(event->IsHacking() || Runs(event));

    ASSERT_TRUE(hacksAgain());
    EventManager::Instance()->ExecuteEvent(EventManager::Find<EventObstacleMatiListrik>());
    EXPECT_EQ(guest->State(), CustomerState::OnPC);
    EXPECT_FALSE(event->IsHacking());
    // The light comes back and the tower is still whole, so a hack cut short by the dark does no
    // harm later.
    EventManager::Find<EventObstacleMatiListrik>()->BlackOutFixed();
    Run(0.5f);
    EXPECT_FALSE(pc->GetTowerBeingUsed()->IsRusak());

    ASSERT_TRUE(hacksAgain());
    OfflineDataManager::Instance()->SaveAllData();
    // Forgets the event of the old world. It had a suspect, so the loop below would otherwise stop
    // before its first restart.
    event = nullptr;
    for (int attempt = 1; attempt <= 8 && !(event && event->Suspect()); ++attempt) {  // by chance they think better of it
        Restart();
        // A different seed for each attempt, set before the world is loaded, so that a load in
        // which no suspect turns up isn't repeated in the same way.
        Random::Seed(uint32_t(attempt));
        SetUp();
        event = EventManager::Find<EventObstacleHackerman>();
        RunUntil([&] { return bool(event->Suspect()); }, 2);
    }
    // The settings made above were on the old event, so the new one gets them again. The guest and
    // his PC are taken from it too.
    event->triggerChances = 100;
    event->triggerDelay = 2;
    event->hackingDuration = 5;
    ASSERT_TRUE(RunUntil([&] { return event->IsHacking(); }, 20)) << "after a break too";
    guest = event->Suspect();
    pc = guest->targetedSetup.As<PCTableScript>();
    Ref<PCPartTowerScript> tower = pc->GetTowerBeingUsed();
    ASSERT_TRUE(RunUntil([&] { return !event->IsHacking(); }, 30));
    EXPECT_TRUE(tower->IsRusak() && guest->IsRunningOff());
}

TEST_F(VillainsTest, TheAlienTakesOnlyWhatIsAlien) {
    // An ordinary mouse as a decoy close to the alien one, so that taking the right one isn't for
    // lack of choice.
    Put("pc-mouse", {1, 0.1f, -4.2f});
    Ref<Object> venue = Find("Venue");
    Ref<Object> mouse = world().Copy(Asset<Template>("themes/alien/pc-mouse"), venue->ToWorld({1.5f, 0.1f, -4}), Quat(1, 0, 0, 0), Find("Placed Things"));
    Ref<EventObstacleAlienThief> event = Happens<EventObstacleAlienThief>();
    Ref<NPCAlienThief> alien = Comes<NPCAlienThief>(event);
    EXPECT_FALSE(alien->IsHuntedByGuard());
    ASSERT_TRUE(RunUntil([&] { return mouse->IsChildOf(alien->object()); }, 60));
    // One blow with the bat makes him drop the mouse and ends the event.
    alien->HitByBat(1);
    EXPECT_FALSE(mouse->IsChildOf(alien->object()));
    EXPECT_FALSE(Runs(event));
}

TEST_F(VillainsTest, OnlyABatStopsTheLostCourierAndOnHisWayInHeDropsSomething) {
    Ref<EventOnlineDelivery> event = Happens<EventOnlineDelivery>();
    Ref<NPCOnlineDelivery> courier = Comes<NPCOnlineDelivery>(event);
    // A bare fist has no effect on him and reports so, while the bat does. He is hit on his way
    // in, so exactly one new thing must lie in the venue.
    EXPECT_FALSE(courier->Punched(false));
    size_t things = Find("Placed Things")->Children().size();
    EXPECT_TRUE(courier->HitByBat(1));
    EXPECT_EQ(Find("Placed Things")->Children().size(), things + 1);
    EXPECT_FALSE(Runs(event));
    // Lets the first courier disappear. The second is left alone, and his event has to end without
    // help.
    Run(11);
    event = Happens<EventOnlineDelivery>();
    EXPECT_TRUE(RunUntil([&] { return !Runs(event); }, 90)) << "he leaves by himself";
}

}  // namespace
