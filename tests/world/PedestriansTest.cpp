/*
 * Puts the player at chosen spots in the town, lets frames run and reads which people each
 * PedestrianSystemManager has present. An area is expected to hold people while the player is near
 * and to be empty once they are elsewhere. The tests steer this through shared singletons: the
 * player's position, the npcComplexity setting and the dialogue flag, which has to be lowered
 * again after use.
 */
#include "TownWorld.h"
#include "game/GameInputManager.h"
#include "persistence/OfflineDataManager.h"
#include "player/PlayerScript.h"
#include "world/pedestrians/Pedestrian.h"
#include "world/pedestrians/PedestrianSystemManager.h"
#include "world/pedestrians/Waypoint.h"

using namespace PedestrianSystem;

class PedestriansTest : public TownWorld {
  protected:
    void SetUp() override { EnterTown(); }
    // The 0.3 seconds give the areas time to fill or empty before a test reads Present().
    void PutPlayer(Vec3 at) {
        PlayerScript::Instance()->object()->SetPosition(at);
        Run(0.3f);
    }
};

TEST_F(PedestriansTest, PeopleAreAboutWhereThePlayerIsAndWalkTheirRounds) {
    struct Case {
        const char* area;
        Vec3 inside;
    };
    for (const Case& c : {Case{"West street", {-40, 0.2f, 0}}, {"East street", {60, 0.2f, 0}}, {"Old town", {24, 0.2f, 30}},
                          {"Beach walk", {112, 0.2f, 0}}, {"Hen", {24, 0.2f, 30}}}) {
        SCOPED_TRACE(c.area);
        PutPlayer(c.inside);
        auto area = The<PedestrianSystemManager>(c.area);
        ASSERT_FALSE(area->Present().empty());
        EXPECT_LE(int(area->Present().size()), area->maxSpawnLimit);
        Ref<Pedestrian> one = area->Present().front();
        // A changed target is the sign that somebody gets on with their round; 40 seconds leave
        // time for a long leg.
        Ref<Waypoint> first = one->target;
        EXPECT_TRUE(RunUntil([&] { return one->target != first; }, 40)) << one->object()->Position().x << " " << one->object()->Position().z;
        PutPlayer({0, 0.2f, 3});
        EXPECT_TRUE(area->Present().empty());
    }
}

TEST_F(PedestriansTest, TheSettingForPeopleCountsAtOnce) {
    PutPlayer({-40, 0.2f, 0});
    auto area = The<PedestrianSystemManager>("West street");
    // The area is already filled here, so 0 has to empty it and 1 has to fill it again without the
    // player moving.
    for (int setting : {0, 1}) {
        OfflineDataManager::Instance()->npcComplexity = setting;
        Run(0.3f);
        EXPECT_EQ(area->Present().empty(), setting == 0);
    }
}

TEST_F(PedestriansTest, OnTheRingRoadPeopleComeAndGoFarOff) {
    auto area = The<PedestrianSystemManager>("Ring road");
    PutPlayer({-60, 0.2f, -62});
    float x = -60;
    int met = 0;
    for (; x < 60; x += 0.3f) {  // on a motorcycle
        PlayerScript::Instance()->object()->SetPosition({x, 0.2f, -62});
        // A copy from before the frame tells newcomers from people already there, whom the rider
        // may well pass closely.
        std::vector<Ref<Pedestrian>> before = area->Present();
        Frame();
        for (const auto& one : area->Present()) {
            if (std::ranges::find(before, one) != before.end()) continue;
            ++met;
            EXPECT_GT(Distance(one->object()->Position(), {x, 0, -62}), 30);
        }
        EXPECT_LE(int(area->Present().size()), area->maxSpawnLimit);
    }
    // Without this the distance check would also pass on a road where nobody ever appears.
    EXPECT_GE(met, 2);
    PutPlayer({0, 0.2f, 3});
    EXPECT_TRUE(area->Present().empty());
}

TEST_F(PedestriansTest, NobodyWalksThroughATalk) {
    PutPlayer({-40, 0.2f, 0});
    auto area = The<PedestrianSystemManager>("West street");
    // Three units from the player, so the talk begins with somebody already inside the distance
    // that must be kept clear.
    area->Present().front()->object()->SetPosition({-43, 0.2f, 0});
    GameInputManager::Instance()->SetIsInDialogueCutscene(true);
    Run(0.2f);
    for (int i = 0; i < 600; ++i) {
        Frame();
        for (const auto& one : area->Present()) EXPECT_GT(Distance(one->object()->Position(), {-40, 0, 0}), 11);
    }
    GameInputManager::Instance()->SetIsInDialogueCutscene(false);
}
