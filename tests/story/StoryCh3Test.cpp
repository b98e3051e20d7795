// The cellar of the third chapter: the rope ends it, whatever becomes of the boxes.
#include "persistence/OfflineDataManager.h"
#include "story/StoryCh3SceneInstance.h"
#include "story/StoryWorld.h"
#include "world/map/MapMarkerPathAgentScript.h"

namespace {

// Takes the player into the cellar and lets the scene end in two ways, by the rope or by the
// clocks, then checks where the story goes on. GoToTheRope has to come before Box or CutTheRope,
// since it sets the story whose object they search. Its long run passes the cutscene, after which
// both boxes must be armed. The last test leaves the cellar out and follows the trail past a gate.
class StoryCh3Test : public StoryWorld {
  protected:
    void GoToTheRope() {
        StoryReferenceManager::Instance()->SkipTo("Story3-20");
        story = StoryReferenceManager::Instance()->GetStoryInstance("story3");
        Run(1);
        ASSERT_TRUE(DoSomething());
        ASSERT_TRUE(ReadOnUntil([&] { return story->currQuestID == "Story3-21"; }));
        Run(16);  // the cutscene
        ASSERT_TRUE(Box("Box by the wall")->IsArmed() && Box("Box by the pipe")->IsArmed());
        EXPECT_EQ(MusicHold::Heard(), "Fight Theme");
    }
    Ref<BomCh1> Box(const char* name) { return story->object()->Find(name)->Get<BomCh1>(); }
    void CutTheRope() { story->object()->Find("Rope")->Get<QuestSpot>()->Use(); }
};

TEST_F(StoryCh3Test, TheRopeFreesHerAndStopsTheClocks) {
    GoToTheRope();
    Box("Box by the wall")->PotongKabel(Box("Box by the wall")->CurrentColor());  // its clock runs
    EXPECT_EQ(story->currQuestID, "Story3-21") << "wires don't free anybody";
    int rewards = 0;
    // The comparison adds 1 for this quest and 0 for others, so two cuts that were both rewarded
    // would give 2.
    QuestManager::Instance()->OnQuestClaimed.Add(story.Get(), [&](std::string quest) { rewards += quest == "Story3-21"; });
    CutTheRope();
    CutTheRope();
    EXPECT_EQ(rewards, 1);
    // As long as the wait that kills the player in the next test; to survive it shows that the
    // clocks have stopped.
    Run(45);
    EXPECT_FALSE(PlayerScript::Instance()->playerHealth->isDead());
    EXPECT_EQ(story->currQuestID, "Story3-22");
    EXPECT_NE(MusicHold::Heard(), "Fight Theme");
    EXPECT_GT(PlayerScript::Instance()->object()->Position().y, -1) << "still in the cellar";
    EXPECT_TRUE(PlayerScript::Instance()->CanMove());
}

TEST_F(StoryCh3Test, WhoIsTooSlowBeginsAtTheCellarsDoor) {
    GoToTheRope();
    Run(45);  // nobody cuts anything
    ASSERT_TRUE(PlayerScript::Instance()->playerHealth->isDead()) << "there is all the time in the world";
    PlayerScript::Instance()->playerHealth->Respawn();
    Run(6);
    // Back one quest from Story3-21, so the way in is played again and arms the boxes anew.
    EXPECT_EQ(story->currQuestID, "Story3-20");
    EXPECT_EQ(OfflineDataManager::Instance()->playerMarkedQuestID, "Story3-20") << "the card tells of the rope";
    EXPECT_FALSE(Box("Box by the wall")->IsArmed()) << "it would explode in an empty cellar";
    EXPECT_NE(MusicHold::Heard(), "Fight Theme");
    Run(1);
    EXPECT_TRUE(DoSomething()) << "she can't be found again";
}

TEST_F(StoryCh3Test, TheTrailLeadsOnThroughAGateThatWasJustOpened) {
    StoryReferenceManager::Instance()->SkipTo("Story3-13");
    story = StoryReferenceManager::Instance()->GetStoryInstance("story3");
    Run(2);
    ASSERT_TRUE(DoSomething());
    ASSERT_TRUE(ReadOnUntil("Story3-14"));
    Run(2);
    // Any number of path agents but 0 will do; where the trail leads is not examined.
    EXPECT_TRUE(world().FindAll<MapMarkerPathAgentScript>().size()) << "no trail";
}

}  // namespace
