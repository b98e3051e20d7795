// What only the second chapter has: three boxes that count as one, and a fight that words begin.
#include "persistence/OfflineDataManager.h"
#include "story/StoryWorld.h"

namespace {

// Leads the second story to a chosen quest, lets the player fail there, and checks that the story
// falls back to where the attempt began. GoTo has to come first, as it sets the story that DoNext
// and the checks use. BeKnockedOut leaves time after the fall and again after the respawn, so the
// story has settled before it is examined.
class StoryCh2Test : public StoryWorld {
  protected:
    void GoTo(const std::string& quest) {
        LevelXPManager::Instance()->AddXP(1e5f);
        StoryReferenceManager::Instance()->SkipTo(quest);
        story = StoryReferenceManager::Instance()->GetStoryInstance("story2");
        Run(1);
    }
    void BeKnockedOut() {
        PlayerScript::Instance()->playerHealth->ReduceHealth(9999, false);
        Run(4);
        PlayerScript::Instance()->playerHealth->Respawn();
        Run(5);
    }
};

TEST_F(StoryCh2Test, OneBoxThatExplodesBringsAllThreeBack) {
    GoTo("Story2-20");
    // Each round does the current step and waits for the next quest, so the third box goes off
    // when two are already behind the player.
    for (const char* next : {"Story2-21", "Story2-22", "Story2-23"}) {
        ASSERT_TRUE(DoNext()) << "before " << next << ", at " << story->currQuestID;
        ASSERT_TRUE(ReadOnUntil(next)) << story->currQuestID;
    }
    The<BomCh1>("Bang box 3")->Meledak();
    Run(4);
    PlayerScript::Instance()->playerHealth->Respawn();
    Run(5);
    EXPECT_EQ(story->currQuestID, "Story2-20");
    for (const char* quest : {"Story2-20", "Story2-21", "Story2-22"}) {
        EXPECT_FALSE(QuestManager::Instance()->IsQuestStarted(quest)) << quest;
    }
    EXPECT_FALSE(Find("Bang box 3")->IsActive());
    EXPECT_EQ(OfflineDataManager::Instance()->playerMarkedQuestID, "Story2-20") << "what to do next is plain";
}

TEST_F(StoryCh2Test, WhoLosesTheFightIsThreatenedAgain) {
    GoTo("Story2-1");
    bool canChat = false;
    auto threaten = [&] {
        PlayerScript::Instance()->TeleportPlayer({17, 0.2f, -3}, {}, true, true);
        return ReadOnUntil([&] {
            const bool isRunning = The<StoryFight>("Fight Q1")->IsRunning();
            // Asked at each look while waiting, and once true it stays true. A single moment in
            // which the quest has started, no fight runs and nothing holds the player's actions is
            // enough to fail the last check, in either round.
            canChat |= !isRunning && QuestManager::Instance()->IsQuestStarted("Story2-1") && !PlayerHold::IsHeld(kAct);
            return isRunning;
        }, 20);
    };
    ASSERT_TRUE(threaten());
    Run(2);
    The<BossBaseClass>("Smile collector")->TakeDamage(100000);
    BeKnockedOut();
    EXPECT_EQ(story->currQuestID, "Story2-1");
    EXPECT_FALSE(QuestManager::Instance()->IsQuestStarted("Story2-1") || MusicHold::Heard() == "Fight Theme");
    ASSERT_TRUE(threaten());
    Run(2);
    The<BossBaseClass>("Yawn collector")->TakeDamage(100000);
    Run(3);
    // Each collector has fallen once by now, but in different rounds, and that must not add up to
    // a win.
    EXPECT_EQ(story->currQuestID, "Story2-1") << "the other one is well again";
    The<BossBaseClass>("Smile collector")->TakeDamage(100000);
    EXPECT_TRUE(ReadOnUntil("Story2-3"));
    EXPECT_TRUE(PlayerScript::Instance()->CanMove());
    EXPECT_FALSE(canChat) << "the words would lie over the fight";
}

}  // namespace
