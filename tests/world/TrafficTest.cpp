/*
 * Follows one car along a street, first with the player standing in its way and then during a
 * timeline cutscene, when it has to be inactive. Time runs between each change and its check,
 * because the car reacts over frames.
 */
#include "TownWorld.h"
#include "game/GameInputManager.h"
#include "player/PlayerScript.h"

class TrafficTest : public TownWorld {
  protected:
    void SetUp() override { EnterTown(); }
    static Ref<Object> Player() { return Ref<Object>(PlayerScript::Instance()->object()); }
    void PutPlayer(Vec3 at) { PlayerScript::Instance()->TeleportPlayer(at, {0, -90, 0}, true, false); }
};

TEST_F(TrafficTest, ACarStopsForThePlayerAndLeavesTheStreetToFilms) {
    Ref<Object> car = Find("Orange Car");
    auto isUnderWay = [&] { return car->Position().z < 2 && car->Position().x > 30 && car->Position().x < 60; };
    ASSERT_TRUE(RunUntil(isUnderWay, 60));
    // The car drives towards greater x, so this is nine units ahead of it.
    const Vec3 stands = car->Position() + Vec3(9, 1, 0);
    PutPlayer(stands);
    Run(4);
    const Vec3 stopped = car->Position();
    EXPECT_LT(stopped.x, stands.x - 2);
    EXPECT_LT(Distance(Player()->Position(), stands), 0.7f) << "nobody was pushed";
    // Another second tells a car that stands from one that is still rolling slowly.
    Run(1);
    EXPECT_LT(Distance(car->Position(), stopped), 0.3f);
    PutPlayer({0, 1, 0});
    Run(2);
    EXPECT_GT(car->Position().x, stopped.x + 1);
    GameInputManager::Instance()->SetIsInTimelineCutscene(true);
    Run(0.2f);
    EXPECT_FALSE(car->IsActive());
    GameInputManager::Instance()->SetIsInTimelineCutscene(false);
    Run(0.2f);
    EXPECT_TRUE(car->IsActive());
}
