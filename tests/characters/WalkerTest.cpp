/*
 * Sends a Walker across a flat field and checks how it follows, glides, gives way to new orders
 * and deals with a blocked goal. SetUp puts it at x = -5 and its goal at x = 5, then waits half a
 * second before any order is given. The tests give an order and run until its effect shows.
 */
#include "characters/Walker.h"

#include "TestWorld.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavObstacle.h"

class WalkerTest : public TestWorld {
  protected:
    void SetUp() override {
        Build(R"([
            {"name": "Ground", "NavSurface": {"center": [0, 0, 0], "size": [30, 10, 30]}, "BoxCollider": {"size": [20, 1, 20], "center": [0, -0.5, 0]}},
            {"name": "Somebody", "position": [-5, 0, 0], "NavAgent": {}, "Walker": {"walkSpeed": 2, "runSpeed": 4}},
            {"name": "Place", "position": [5, 0, 0], "rotation": [0, 90, 0]}
        ])");
        walker = The<Walker>("Somebody");
        place = Find("Place");
        Run(0.5f);
    }
    Vec3 At() { return walker->object()->Position(); }
    Ref<Walker> walker;
    Ref<Object> place;
};

TEST_F(WalkerTest, FollowsWhoMovesAndGlidesIntoPlace) {
    walker->Follow(place);
    Run(2);
    // Two seconds at the walking speed of 2 lead from -5 to -1. Running would have reached 3.
    EXPECT_NEAR(At().x, -1, 0.6f) << "walks";
    place->SetPosition({0, 0, 5});
    ASSERT_TRUE(RunUntil([&] { return walker->IsNear(0.4f); }));
    walker->Stop();
    bool isThere = false;
    walker->SnapTo(place, [&] { isThere = true; });
    EXPECT_TRUE(RunUntil([&] { return isThere; }, 1));
    EXPECT_LT(Distance(At(), place->Position()), 0.01f);
    // SnapTo takes over the direction of the place as well as its position.
    EXPECT_NEAR(walker->object()->EulerAngles().y, 90, 0.1f);
    Run(1);
    EXPECT_LT(Distance(At(), place->Position()), 0.01f) << "and stays";
}

TEST_F(WalkerTest, ANewWayEndsTheGlide) {
    bool isThere = false;
    walker->SnapTo(place, [&] { isThere = true; });
    // The new order cancels the glide, and the callback of the cancelled glide is not called.
    walker->GoTo({-5, 0, 5}, true);
    Run(1);
    EXPECT_FALSE(isThere);
    EXPECT_LT(At().x, -3);
    // Walking covers at most 2 metres in this second, so a z above 2 shows that it runs.
    EXPECT_GT(At().z, 2) << "runs";
}

TEST_F(WalkerTest, SaysWhenItIsStuckAndArrivesAsNearAsItCan) {
    Ref<Object> cupboard = Make("Cupboard");
    // The obstacle is 2 metres wide and centred on the goal, so the walker ends about a metre
    // short: it has arrived, yet is not near.
    cupboard->SetPosition(place->Position());
    cupboard->Add<NavObstacle>()->size = {2, 2, 2};
    Run(0.5f);
    int stuck = 0;
    walker->onStuck.Add(walker.Get(), [&] { ++stuck; });
    walker->GoTo(place->Position(), true);
    ASSERT_TRUE(RunUntil([&] { return walker->HasArrived(); }));
    EXPECT_FALSE(walker->IsNear(0.5f));
    EXPECT_EQ(stuck, 0);
    // Being stuck is reported some time after the arrival, not together with it.
    EXPECT_TRUE(RunUntil([&] { return stuck > 0; }, 10));
    walker->SkipWay();
    Frame();
    EXPECT_TRUE(walker->IsNear(0.3f));
}
