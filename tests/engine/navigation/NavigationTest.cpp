/*
 * Tries path finding and walking agents in two rooms joined by one door. The fixture builds the
 * rooms before a test starts; a test then adds agents, obstacles, zones or boxes, lets time pass
 * and compares where things are with what the path queries say. Agents are asked through their
 * component, the ground through static calls on Navigation. Changes to the ground need some
 * frames, or an explicit rebuild, before a query is expected to see them, so the waits between a
 * change and its check matter.
 */
#include "TestWorld.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavObstacle.h"
#include "engine/navigation/NavZone.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Layers.h"
#include "engine/physics/RigidBody.h"

namespace {

/// A floor of 20 x 20 m, cut in two by a wall along x = 0 whose only door is 1.2 m wide at z = 8.
class NavigationTest : public TestWorld {
  protected:
    NavigationTest() { BuildRooms(); }

    // Kept apart from the constructor because a test that restarts the world has to lay out the
    // rooms a second time.
    void BuildRooms() {
        Build(R"([
            {"name": "Ground", "NavSurface": {"size": [24, 6, 24]}},
            {"name": "Floor", "position": [0, -0.5, 0], "BoxCollider": {"size": [20, 1, 20]}},
            {"name": "Wall", "position": [0, 1, -1.3], "BoxCollider": {"size": [0.2, 2, 17.4]}},
            {"name": "Pillar", "position": [0, 1, 9.3], "BoxCollider": {"size": [0.2, 2, 1.4]}}])");
        Frame();
    }

    Ref<NavAgent> Walker(Vec3 position, int priority = 50) {
        Ref<Object> object = Make("Walker");
        object->SetPosition(position);
        Ref<NavAgent> agent = object->Add<NavAgent>();
        agent->priority = priority;
        return agent;
    }
    /// Shuts the door for good.
    Ref<NavObstacle> Block() {
        Ref<Object> object = Make("Cupboard");
        object->SetPosition({0, 1, 8});
        Ref<NavObstacle> obstacle = object->Add<NavObstacle>();
        // 1.2 m along z around z = 8 spans 7.4 to 8.6, exactly the gap between Wall and Pillar.
        // Along x it sticks out on both sides of the 0.2 m wall.
        obstacle->size = {1, 2, 1.2f};
        return obstacle;
    }

    // Mirror images across the wall: 10 m apart in a straight line, but about 27 m on foot, since
    // the door lies at the far end.
    const Vec3 west{-5, 0, -5}, east{5, 0, -5};
};

TEST_F(NavigationTest, WalksThroughTheDoorToTheTargetItself) {
    Ref<NavAgent> agent = Walker(west);
    // As characters have it, to be met by others; physics must not hold it back.
    agent->object()->Add<CapsuleCollider>()->SetCenter({0, 1, 0});
    agent->object()->Add<RigidBody>()->SetKinematic(true);
    ASSERT_TRUE(agent->SetDestination(east));
    bool throughDoor = false;
    float highest = 0;
    EXPECT_TRUE(RunUntil(
        [&] {
            Vec3 at = agent->object()->Position();
            // Assigned, not accumulated: the last frame spent inside the wall's thickness decides,
            // so a later crossing anywhere but in the door turns it false again.
            if (std::abs(at.x) < 0.1f) throughDoor = at.z > 7.4f && at.z < 8.6f;
            highest = std::max(highest, std::abs(at.y));
            return agent->HasArrived();
        },
        16));
    EXPECT_TRUE(throughDoor);
    EXPECT_LT(highest, 0.01f);
    EXPECT_LT(Distance(agent->object()->Position(), east), 0.02f);
    EXPECT_EQ(agent->Velocity(), Vec3(0));
}

TEST_F(NavigationTest, KeepsItsSpeedTurnsAndStopsShort) {
    Ref<NavAgent> agent = Walker({-8, 0, -8});
    agent->speed = 3;
    agent->stoppingDistance = 1;
    agent->SetDestination({-8, 0, 8});
    Run(2);
    EXPECT_NEAR(Length(agent->Velocity()), 3, 0.05f);
    EXPECT_NEAR(agent->object()->Forward().z, 1, 0.01f);
    // The remaining distance runs to the destination itself at z = 8; the stopping distance is not
    // taken off.
    EXPECT_NEAR(agent->RemainingDistance(), 8 - agent->object()->Position().z, 0.05f);
    agent->Stop();
    Run(1);
    // The second before this is for slowing down. From here on the position has to stay exactly
    // the same.
    Vec3 stopped = agent->object()->Position();
    Run(1);
    EXPECT_EQ(agent->object()->Position(), stopped);
    agent->Resume();
    // Resuming needs no new destination. At 3 m/s six seconds allow 18 m, more than the whole 16 m
    // way, and the agent ends 1 m short, at z = 7.
    Run(6);
    EXPECT_TRUE(agent->HasArrived());
    EXPECT_NEAR(agent->object()->Position().z, 7, 0.05f);
}

TEST_F(NavigationTest, PathsSnapTheirEndsAndTellHowFarTheyGot) {
    using Status = NavPath::Status;
    // An island without a way to it, within reach of the floor's edge and beyond it.
    Build(R"([{"name": "Near", "position": [10.9, -0.5, 0], "BoxCollider": {"size": [0.9, 1.8, 2]}},
              {"name": "Island", "position": [-5, 1, 0], "BoxCollider": {"size": [4, 2, 4]}}])");
    // No frame runs between Build and the queries, so the ground is renewed by hand to take in the
    // two new boxes.
    Navigation::Rebuild();
    // The start is tried at heights around its 2 m limit: 1.9 is accepted, 2.1 is not. The ends
    // lie beyond the floor's edge at x = 10: 0.5 m off still counts as reached, 1.2 m off gives a
    // partial path and 3 m off gives none.
    struct {
        Vec3 from, to;
        Status status;
        const char* what;
    } cases[] = {
        {west, east, Status::Complete, "on the ground"},
        {west + Vec3(0, 0.25f, 0), east + Vec3(0, 0.25f, 0), Status::Complete, "a little above it"},
        {west + Vec3(0, 1.9f, 0), east, Status::Complete, "begins within 2 m"},
        {west + Vec3(0, 2.1f, 0), east, Status::None, "begins too far off"},
        {west, {10.5f, 0, 8}, Status::Complete, "ends off the ground, within 1 m"},
        {west, {11.2f, 0, 8}, Status::Partial, "ends off the ground, within 2 m"},
        {west, {13, 0, 8}, Status::None, "ends too far off"},
        {west, {-5, 2, 0}, Status::Partial, "ends where nobody gets"},
    };
    for (const auto& one : cases) {
        NavPath path = Navigation::FindPath(one.from, one.to);
        EXPECT_EQ(path.status, one.status) << one.what;
        // A partial path still has corners to walk along; no corners at all goes with None.
        EXPECT_EQ(path.corners.empty(), one.status == Status::None) << one.what;
    }
    // As near as one can get to the middle of the island, which is 2 m wide each way.
    Vec3 end = Navigation::FindPath(west, {-5, 2, -0.5f}).corners.back();
    // The target's z of -0.5 makes the face at z = -2 the nearest, 1.5 m away against 2 m to the
    // sides. The path stops a little before that face, on the floor and not on the island's top at
    // y = 2.
    EXPECT_NEAR(end.z, -2.3f, 0.2f);
    EXPECT_NEAR(end.y, 0, 0.02f);
    // Twice the line from a start to z = 7.6 in the doorway is 27.1 m. The island overlaps that
    // line on the west side and forces a small detour, which the tolerance of 1 m covers.
    EXPECT_NEAR(Navigation::FindPath(west, east).Length(), 2 * std::hypot(5.f, 12.6f), 1);
}

TEST_F(NavigationTest, AnObstacleClosesTheWayUntilItGoes) {
    ASSERT_TRUE(Navigation::FindPath(west, east).IsComplete());
    // Taken while the door is open, so that the agent can later be given a complete path that no
    // longer holds.
    NavPath before = Navigation::FindPath(west, east);
    Ref<NavObstacle> obstacle = Block();
    Frame(5);
    EXPECT_EQ(Navigation::FindPath(west, east).status, NavPath::Status::Partial);

    // Whoever is sent there all the same waits before the door and goes on when it opens.
    Ref<NavAgent> agent = Walker(west);
    ASSERT_TRUE(agent->SetPath(before));
    Run(12);
    // Reaching the end of a partial path counts as arrival, so HasArrived alone doesn't tell that
    // the target was reached; PathStatus does.
    EXPECT_TRUE(agent->HasArrived());
    EXPECT_EQ(agent->PathStatus(), NavPath::Status::Partial);
    EXPECT_LT(agent->object()->Position().x, -0.2f);

    obstacle->SetEnabled(false);
    Frame(5);
    EXPECT_TRUE(Navigation::FindPath(west, east).IsComplete());
    // Nobody calls SetDestination again: the agent has kept its target and sets off by itself once
    // the way is open.
    EXPECT_TRUE(RunUntil([&] { return Distance(agent->object()->Position(), east) < 0.05f; }, 20));
}

TEST_F(NavigationTest, AMovedObstacleCutsAnewOnceItRests) {
    Ref<NavObstacle> obstacle = Block();
    Frame(5);
    for (int i = 0; i < 30; ++i) {
        obstacle->object()->Translate({0.1f, 0, 0});
        Frame();
        // 0.1 m in a frame of 1/60 s makes 6 m/s, although the obstacle is moved through its
        // object and never given a velocity.
        if (i == 4) EXPECT_NEAR(obstacle->Velocity().x, 6, 0.1f);
    }
    EXPECT_TRUE(Navigation::FindPath(west, east).IsComplete());
    EXPECT_TRUE(Navigation::Sample({3, 0, 8}, 0.05f)) << "no hole while it moves";
    Frame(12);
    // After 30 moves of 0.1 m it rests at x = 3. Its nearest side is 0.5 m from its middle, so a
    // search within 0.3 m finds no ground. The room is wide enough to walk round it.
    EXPECT_FALSE(Navigation::Sample({3, 0, 8}, 0.3f));
    EXPECT_TRUE(Navigation::FindPath(west, east).IsComplete());

    obstacle->object()->SetLayer(layer::kHeld);
    Frame(12);
    EXPECT_TRUE(Navigation::Sample({3, 0, 8}, 0.05f)) << "no hole below somebody's hand";
}

TEST_F(NavigationTest, StillCollidersThatComeAndGoChangeTheGround) {
    // Reaches from z = 7.3 to 8.7, overlapping both ends of the gap by 0.1 m. No NavObstacle is
    // involved; the collider alone closes the door.
    Build(R"([{"name": "Gate", "position": [0, 1, 8], "BoxCollider": {"size": [0.2, 2, 1.4]}}])");
    Frame(5);
    EXPECT_FALSE(Navigation::FindPath(west, east).IsComplete());
    // Its underside is now 4 m up, leaving the doorway free below.
    Find("Gate")->SetPosition({0, 5, 8});
    Frame(5);
    EXPECT_TRUE(Navigation::FindPath(west, east).IsComplete());
    Find("Gate")->SetPosition({0, 1, 8});
    Frame(5);
    EXPECT_FALSE(Navigation::FindPath(west, east).IsComplete());
    Find("Gate")->Destroy();
    Frame(5);
    EXPECT_TRUE(Navigation::FindPath(west, east).IsComplete());
}

TEST_F(NavigationTest, AgentsPassEachOther) {
    // In the open both step aside; in a lane for one they get past all the same.
    Build(R"([{"name": "Lane", "position": [5, 1, 5], "BoxCollider": {"size": [6, 2, 0.2]}},
              {"name": "Lane", "position": [5, 1, 6], "BoxCollider": {"size": [6, 2, 0.2]}}])");
    Frame(5);
    // The first pair meets in the open at z = 0. The second meets between the Lane walls, whose
    // inner faces at 5.1 and 5.9 leave 0.8 m.
    for (float z : {0.f, 5.5f}) {
        Ref<NavAgent> one = Walker({1, 0, z}), other = Walker({9, 0, z});
        one->SetDestination({9, 0, z});
        other->SetDestination({1, 0, z});
        float nearest = 10;
        EXPECT_TRUE(RunUntil(
            [&] {
                nearest = std::min(nearest, Distance(one->object()->Position(), other->object()->Position()));
                return one->HasArrived() && other->HasArrived();
            },
            15))
            << z;
        // Not asked of the lane, which is too narrow for such a distance between them.
        if (z == 0) EXPECT_GT(nearest, 0.5f);
        // The first pair must be gone before the next round, or it would be part of the crowd
        // there.
        one->object()->Destroy();
        other->object()->Destroy();
        Frame();
    }
}

TEST_F(NavigationTest, ADisabledAgentLeavesItsObjectAlone) {
    Ref<NavAgent> agent = Walker(west);
    agent->SetDestination(east);
    Run(1);
    agent->SetEnabled(false);
    EXPECT_FALSE(agent->HasPath());
    // Disabling drops the path, and a new destination is refused while the agent is off.
    EXPECT_FALSE(agent->SetDestination(east));
    Vec3 seat{-6, 0.6f, 2};
    agent->object()->SetPosition(seat);
    Run(1);
    EXPECT_EQ(agent->object()->Position(), seat);
    // Switched on it stays in its seat until it is sent away, and glides down onto the ground then.
    agent->SetEnabled(true);
    Run(0.5f);
    EXPECT_EQ(agent->object()->Position(), seat);
    agent->SetDestination({-8, 0, 2});
    Frame();
    // The seat is 0.6 m above the floor, so a jump straight down would fail here; the height has
    // to go gradually.
    EXPECT_LT(Distance(agent->object()->Position(), seat), 0.1f);
    EXPECT_TRUE(RunUntil([&] { return agent->HasArrived(); }));
    EXPECT_LT(Distance(agent->object()->Position(), {-8, 0, 2}), 0.02f);
}

TEST_F(NavigationTest, WarpsOntoTheGroundOrNotAtAll) {
    Ref<NavAgent> agent = Walker(west);
    agent->SetDestination(east);
    EXPECT_FALSE(agent->Warp({30, 0, 0}));
    // A failed warp leaves the agent's path as it was. A successful one puts it on the ground
    // below the given point and drops the path.
    EXPECT_TRUE(agent->HasPath());
    EXPECT_TRUE(agent->Warp({5, 1, 5}));
    EXPECT_LT(Distance(agent->object()->Position(), {5, 0, 5}), 0.01f);
    EXPECT_FALSE(agent->HasPath());
    // Moved by something else it finds its way from there.
    agent->SetDestination(east);
    agent->object()->SetPosition({5, 0, 0});
    Frame();
    // Measured from where the object was put, 5 m from the target. The old path from z = 5 would
    // still have given about 10 m.
    EXPECT_NEAR(agent->RemainingDistance(), 5, 0.1f);
}

TEST_F(NavigationTest, ClimbsStairsAndRampsButNoWalls) {
    // The tops rise by 0.2 m from box to box, 0.2 to 0.8, and the boxes adjoin along z, so they
    // form one flight up to the stage.
    Build(R"([{"name": "Step1", "position": [5, 0.1, 2], "BoxCollider": {"size": [3, 0.2, 0.5]}},
              {"name": "Step2", "position": [5, 0.2, 2.5], "BoxCollider": {"size": [3, 0.4, 0.5]}},
              {"name": "Step3", "position": [5, 0.3, 3], "BoxCollider": {"size": [3, 0.6, 0.5]}},
              {"name": "Stage", "position": [5, 0.4, 5], "BoxCollider": {"size": [3, 0.8, 3.5]}}])");
    Frame(10);
    Vec3 top{5, 0.8f, 5};
    NavPath up = Navigation::FindPath(east, top);
    ASSERT_TRUE(up.IsComplete());
    EXPECT_NEAR(up.corners.back().y, 0.8f, 0.02f);
    Find("Step2")->Destroy();
    Frame(10);
    // Without Step2 the rise from Step1 to Step3 is 0.4 m across a gap of 0.5 m. The path then
    // ends below, on the floor or at most on the first step, hence the tolerance.
    EXPECT_NEAR(Navigation::FindPath(east, top).corners.back().y, 0, 0.3f);
}

TEST_F(NavigationTest, ZonesAreForSomeAndCostMore) {
    Ref<Object> street = Make("Street");
    street->SetPosition({-5, 0, 0});
    Ref<NavZone> zone = street->Add<NavZone>();
    // Covers x from -8 to -2 and z from -1 to 1, straight across the way from west to the target.
    zone->size = {6, 2, 2};
    zone->area = 3;
    Frame(5);
    Vec3 to{-5, 0, 5};
    // Still the straight line through the zone. Round a corner of it the way is at least 5 + 2 + 5
    // = 12 m, which is why the checks below ask for more than 10.4.
    EXPECT_NEAR(Navigation::FindPath(west, to).Length(), 10, 0.1f);
    // Round it, there is room for that at both ends.
    EXPECT_GT(Navigation::FindPath(west, to, kAllNavAreas & ~(1u << 3)).Length(), 10.4f);
    // The zone stays open to the agent, but its 2 m now cost more than the detour.
    Navigation::SetAreaCost(3, 20);
    EXPECT_GT(Navigation::FindPath(west, to).Length(), 10.4f);

    Vec3 end = *Navigation::Ray(west, to, kAllNavAreas & ~(1u << 3));
    // With area 3 masked out the ray stops at the zone's near edge, z = -1. With all areas allowed
    // it reaches the target, whatever the zone costs.
    EXPECT_NEAR(end.z, -1, 0.2f);
    EXPECT_LT(Distance(*Navigation::Ray(west, to), to), 0.01f);
}

TEST_F(NavigationTest, ACrowdGetsThroughTheDoorTheSameWayEachTime) {
    auto play = [&] {
        std::vector<Ref<NavAgent>> agents;
        for (int i = 0; i < 16; ++i) {
            // Even numbers start in the west and odd ones in the east, all bound for the other
            // room, so both streams meet in the door.
            float side = i % 2 ? 1.f : -1.f;
            agents.push_back(Walker({side * 6, 0, float(i) - 6}, i * 6));
            agents.back()->SetDestination({side * -6, 0, 8 - float(i)});
        }
        Run(5);
        // Noted before the wait for arrival, since the final places would say little about how the
        // crowd got there.
        std::vector<Vec3> places;
        for (auto& agent : agents) places.push_back(agent->object()->Position());
        EXPECT_TRUE(RunUntil(
            [&] {
                return std::all_of(agents.begin(), agents.end(), [](auto& one) { return one->HasArrived(); });
            },
            40));
        return places;
    };
    std::vector<Vec3> first = play();
    Restart();
    BuildRooms();
    // Compared without tolerance: both runs must come out exactly alike.
    EXPECT_EQ(first, play());
}

/// Its ground is made while the loading screen still hides it: who asks gets an answer at once all the same.
TEST_F(NavigationTest, ANewScenesGroundIsThereForWhoeverNeedsIt) {
    const std::string scene = WriteScene("arrival", R"([
        {"name": "Ground", "NavSurface": {"size": [44, 6, 44]}},
        {"name": "Floor", "position": [0, 1.5, 0], "BoxCollider": {"size": [40, 1, 40]}},
        {"name": "Guest", "position": [-5, 2, -5], "NavAgent": {}},
        {"name": "Hurried guest", "position": [5, 2, -5], "NavAgent": {}}])");
    // Loads the same scene afresh for each question, so that no answer can rest on ground an
    // earlier one needed. A failed ASSERT_TRUE leaves just this lambda, not the test.
    auto arrive = [&] {
        std::shared_ptr<SceneLoad> load = world().LoadSceneLater(scene);
        ASSERT_TRUE(RunUntil([&] { return load->done; }));
    };
    arrive();
    EXPECT_TRUE(The<NavAgent>("Guest")->SetDestination({-5, 2, 5}));
    // SetDestination returning true means here that the wish was accepted; the path itself is
    // still to come.
    EXPECT_TRUE(The<NavAgent>("Guest")->IsPathPending());
    EXPECT_TRUE(RunUntil([&] { return The<NavAgent>("Guest")->HasArrived(); }));
    EXPECT_NEAR(Find("Guest")->Position().z, 5, 0.1f);
    arrive();
    // Asked right after loading, with no frame in between, and the answer must already be a full
    // path. The warp below asks the same of an agent.
    EXPECT_TRUE(Navigation::FindPath({-5, 2, -5}, {5, 2, 5}).IsComplete());
    arrive();
    EXPECT_TRUE(The<NavAgent>("Hurried guest")->Warp({5, 2, 5}));
}

}  // namespace
