// A race in the real town, ridden by somebody who steers towards the next gate.
#include "TownWorld.h"
#include "engine/Log.h"
#include "engine/input/Input.h"
#include "game/GameInputManager.h"
#include "interaction/building/BuildItem.h"
#include "items/InventoryManager.h"
#include "minigames/racing/MinigameRacingSceneInstance.h"
#include "minigames/racing/MinigameRacingScript.h"
#include "player/PlayerScript.h"
#include "world/motorcycle/MotorcycleControllerScript.h"
#include "world/motorcycle/MotorcycleManager.h"
#include "world/pedestrians/PedestrianSystemManager.h"

namespace {

// Start brings the player onto a track with the countdown over, Ride steers to the end or gives
// up, and ExpectBackAtTheHut checks that player and motorcycle were returned. The tests reach the
// running race through Races()->Track().
class RacingTest : public TownWorld {
  protected:
    void SetUp() override { EnterTown(); }
    static Ref<MinigameRacingSceneInstance> Races() { return MinigameRacingSceneInstance::Instance(); }

    void Start(const std::string& track) {
        // With a single track in the list the race can't be held on another one.
        Races()->tracksList = {The<MinigameRacingScript>(track)};
        Races()->StartRace("motor-default");
        EXPECT_TRUE(PlayerHold::IsHeld(kAct)) << "who presses on would talk to him again on the track";
        ASSERT_TRUE(RunUntil([] { return Races()->IsInRace() && Races()->Track()->IsRacing() && !Races()->Track()->IsCountdown(); }));
    }
    /// Seconds, or 0 when it didn't arrive.
    float Ride(float atMost) {
        Ref<MinigameRacingScript> track = Races()->Track();
        // Sixty frames make a second, so atMost = 60 allows 3600 frames.
        for (int i = 0; i < int(atMost * 60) && track->IsRacing(); ++i) {
            const Object& bike = *MotorcycleManager::Instance()->SpawnedMotor()->object();
            Vec3 way = bike.ToLocal(track->checkpointsList[size_t(track->Passed())]->Position());
            // The angle to the gate as seen from the bike: 0 is straight ahead, 90 is square to
            // the side of positive x, and x = z = 5 gives 45.
            float turn = glm::degrees(std::atan2(way.x, way.z));
            if (std::abs(turn) > 60 && Length(way) < 13) turn = 0;  // within the turning circle: away first
            // Steering grows with the angle and is full from 25 degrees on: 10 degrees give 0.4.
            // Beyond 50 degrees the throttle is halved to make the turn tighter.
            Input::SetAxis("Movement", {std::clamp(turn / 25, -1.f, 1.f), std::abs(turn) > 50 ? 0.5f : 1.f});
            Frame();
        }
        // The axis keeps its last value, so it is let go here or the bike would be driven on after
        // the ride.
        Input::SetAxis("Movement", {0, 0});
        // Still racing means the time ran out. That is why a result above 0 is enough to show that
        // the rider arrived.
        return track->IsRacing() ? 0 : track->Clock();
    }
    static int ThingsInBag() {
        int count = 0;
        for (const ItemDataRuntime& slot : InventoryManager::Instance()->GetListInventory(InventoryManager::InventoryTypeEnum::GlobalBag)) {
            count += bool(slot.ItemData);
        }
        return count;
    }
    void ExpectBackAtTheHut() {
        EXPECT_TRUE(RunUntil([] { return !Races()->IsInRace() && PlayerScript::Instance()->CanMove(); }));
        // The positions are checked a second after control returns, so both must have stayed where
        // they were put.
        Run(1);
        EXPECT_LT(Distance(PlayerScript::Instance()->object()->Position(), Races()->doneRacePlayerPos->Position()), 2);
        EXPECT_LT(Distance(MotorcycleManager::Instance()->SpawnedMotor()->object()->Position(), Races()->doneRaceMotorPos->Position()), 2);
        EXPECT_FALSE(GameInputManager::Instance()->IsInMotor());
    }
};

TEST_F(RacingTest, WhoIsQuickWinsAPrize) {
    float money = GameManager::Instance()->moneyLp();
    int things = ThingsInBag();
    Start("Field run");
    // The fee is taken at the start, before anything is won or lost.
    EXPECT_EQ(GameManager::Instance()->moneyLp(), money - Races()->racingCost);
    EXPECT_GT(Ride(60), 0);
    ASSERT_TRUE(RunUntil([&] { return Part("Rewards/Container/Claim")->IsActive(); }));
    Run(1.5f);
    Tap("Rewards/Container/Claim");
    ExpectBackAtTheHut();
    EXPECT_EQ(ThingsInBag(), things + 1);
}

TEST_F(RacingTest, GivingUpCostsTheFeeAndNothingElse) {
    int things = ThingsInBag();
    Start("Sea wind");
    Input::SetAxis("Movement", {0, 1});
    Run(2);
    // Checked while the race is still on, since the beach has to be empty for the riders.
    EXPECT_TRUE(The<PedestrianSystem::PedestrianSystemManager>("Beach walk")->Present().empty()) << "nobody is in the way";
    Input::SetAxis("Movement", {0, 0});
    Races()->Track()->ExitRace();
    ExpectBackAtTheHut();
    EXPECT_EQ(ThingsInBag(), things);
    // Less than the fee, so the next StartRace has to refuse.
    GameManager::Instance()->SetMoneyLp(10);
    Races()->StartRace("motor-default");
    EXPECT_FALSE(Races()->IsInRace()) << "too poor";

    GameManager::Instance()->SetMoneyLp(500);
    // Takes the last reward from the list. With 500 in hand money is no reason to refuse any more,
    // so the refusal has to come from the missing medal, and before the fee is taken.
    Races()->tracksList.front()->rewardsList.pop_back();
    log::Capture log;
    Races()->StartRace("motor-default");
    EXPECT_FALSE(Races()->IsInRace()) << "a medal is missing";
    EXPECT_EQ(GameManager::Instance()->moneyLp(), 500);
}

TEST_F(RacingTest, WhoIsThroughTheLastGateStopsBeforeTheWater) {
    Start("Sea wind");
    // The gates are ticked off by direct calls until one is left: with eight of them the loop
    // stops at Passed() == 7. Just the last has to be ridden through.
    Ref<MinigameRacingScript> track = Races()->Track();
    while (track->Passed() < int(track->checkpointsList.size()) - 1) track->CheckpointPassed();
    Ref<MotorcycleControllerScript> bike = MotorcycleManager::Instance()->SpawnedMotor();
    bike->maxSpeed = 27;  // the fastest there is
    bike->acceleration = 3;
    Ref<Object> pier = Make("Pier");
    // Puts the bike on a straight run at the last gate, so full throttle without steering is
    // enough to finish.
    pier->SetPose({104, 0.2f, -0.8f}, FromEuler({0, 88, 0}));
    bike->TeleportMotor(pier);
    Input::SetAxis("Movement", {0, 1});
    ASSERT_TRUE(RunUntil([&] { return !track->IsRacing(); }, 10));
    const Vec3 finish = bike->object()->Position();
    // Full throttle and full steering after the finish must no longer carry the bike away: 2.5
    // seconds later it may be at most 7 from where the race ended.
    Input::SetAxis("Movement", {1, 1});
    Run(2.5f);
    Input::SetAxis("Movement", {0, 0});
    EXPECT_LT(Distance(bike->object()->Position(), finish), 7);
    // The run began at a height of 0.2, so anything below -0.2 means the bike has gone over the
    // edge.
    EXPECT_GT(bike->object()->Position().y, -0.2f);
}

}  // namespace
