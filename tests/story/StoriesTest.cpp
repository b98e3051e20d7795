// Every story of the town can be played from its first quest to its last, also by somebody who quits before each.
#include "story/StoryWorld.h"

namespace {

class StoriesTest : public StoryWorld {};

TEST_F(StoriesTest, NobodyGetsStuck) {
    std::vector<std::string> ids;
    for (const auto& each : StoryReferenceManager::Instance()->AllStories()) {
        if (each->storyID != "story0") ids.push_back(each->storyID);  // has a test of its own
    }
    for (const std::string& id : ids) PlayToTheEnd(id);
}

TEST_F(StoriesTest, WhoIsBlownUpHearsTheAdviceAgain) {
    StoryReferenceManager::Instance()->SkipTo("Story1-10");
    story = StoryReferenceManager::Instance()->GetStoryInstance("story1");
    EXPECT_EQ(story->currQuestID, "Story1-9") << "whoever quits before the box begins there, too";
    Run(1);
    ASSERT_TRUE(DoSomething()) << Find("Story 1")->Find("Mbah Edo")->IsActive() << Find("Story 1")->Find("Mbah Edo/Talk")->IsActive();
    ASSERT_TRUE(ReadOnUntil("Story1-10"));
    The<BomCh1>("Bang box")->Meledak();
    Run(5);
    PlayerScript::Instance()->playerHealth->Respawn();
    Run(6);
    EXPECT_EQ(story->currQuestID, "Story1-9");
    EXPECT_FALSE(QuestManager::Instance()->IsQuestStarted("Story1-9"));
}

}  // namespace
