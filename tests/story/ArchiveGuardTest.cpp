// The guard of the archive, who never sleeps.
#include "characters/Lookout.h"
#include "characters/Walker.h"
#include "story/SatpamCh5Script.h"
#include "story/StoryWorld.h"

namespace {

class ArchiveGuardTest : public StoryWorld {
  protected:
    // Experience comes first, so that no level requirement holds up the story. Then the door is
    // opened and the story played on to "Story5-11", where the guard is found among the story's
    // own objects.
    void SetUp() override {
        StoryWorld::SetUp();
        LevelXPManager::Instance()->AddXP(1e6f);
        StoryReferenceManager::Instance()->SkipTo("Story5-10");
        story = StoryReferenceManager::Instance()->GetStoryInstance("story5");
        ASSERT_TRUE(DoSomething());  // opens the door
        ASSERT_TRUE(ReadOnUntil("Story5-11"));
        guard = story->object()->Find("Pak Melek");
    }
    void Stand(const char* behindWhat, Vec3 at) {
        SCOPED_TRACE(behindWhat);
        PlayerScript::Instance()->TeleportPlayer(at, {0, 0, 0}, true, true);
        // The moment after the jump lets the guard's eyes take notice of the new place.
        Run(0.1f);
    }
    Ref<Object> guard;
};

TEST_F(ArchiveGuardTest, SeesWhatIsInHisLightAndNothingBehindShelves) {
    // Without his script he doesn't walk, while the Lookout on his child object goes on seeing.
    guard->Get<SatpamCh5Script>()->SetEnabled(false);  // he stands at the first point of his round, and looks west
    Ref<Lookout> eyes = guard->GetInChildren<Lookout>();
    struct Case { const char* where; Vec3 at; bool isSeen; };
    // The first two places differ just in x, so between them the distance alone decides.
    for (const Case& each : {Case{"in his light", {26.5f, 0.2f, 72.9f}, true}, Case{"too far off", {18, 0.2f, 72.9f}, false},
                             Case{"between the shelves", {27, 0.2f, 70.4f}, false}, Case{"beside the wall, behind him", {30.3f, 0.2f, 70.4f}, false}}) {
        Stand(each.where, each.at);
        // The trace inside Stand ends with it, so the place is named here again.
        EXPECT_EQ(eyes->SeesPlayer(), each.isSeen) << each.where;
    }
}

TEST_F(ArchiveGuardTest, WhoIsCaughtStandsOutsideAndFindsAllReceiptsAgain) {
    // Counts the spots that are still there: taking one of five leaves 4, and a new start brings
    // back 5.
    auto receipts = [&] { return story->object()->GetAllInChildren<QuestSpot>().size(); };
    ASSERT_TRUE(DoSomething());
    EXPECT_EQ(receipts(), 4u);
    Stand("in his light", {26.5f, 0.2f, 72.9f});
    // He walks his round here, and it may take a while until his light falls on the player.
    ASSERT_TRUE(RunUntil([&] { return guard->Get<SatpamCh5Script>()->HasDetected(); }, 60));
    ASSERT_TRUE(ReadOnUntil("Story5-10"));
    // The places inside the archive used above have a z of 70 and more.
    EXPECT_LT(PlayerScript::Instance()->object()->Position().z, 65);
    EXPECT_TRUE(Find("Mayor's door")->IsActive()) << "it is shut again";
    EXPECT_TRUE(PlayerScript::Instance()->CanMove());
    ASSERT_TRUE(DoSomething());
    ASSERT_TRUE(ReadOnUntil("Story5-11"));
    EXPECT_EQ(receipts(), 5u);
    EXPECT_FALSE(guard->Get<SatpamCh5Script>()->HasDetected()) << "a new round";
}

TEST_F(ArchiveGuardTest, WalksHisRound) {
    guard->Get<Walker>()->walkSpeed = 6;
    guard->Get<SatpamCh5Script>()->idleDur = 0.1f;
    // He starts at "Round 1", so finding him there last shows that the round closes.
    for (const char* point : {"Round 2", "Round 3", "Round 4", "Round 5", "Round 6", "Round 1"}) {
        Vec3 there = Find(point)->Position();
        EXPECT_TRUE(RunUntil([&] { return Distance(guard->Position(), there) < 0.3f; }, 20)) << point;
    }
}

}  // namespace
