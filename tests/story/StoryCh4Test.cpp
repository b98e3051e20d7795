// The fourth chapter's own rules; StoriesTest plays it to its end.
#include "combat/BossBaseClass.h"
#include "core/GameManager.h"
#include "story/StoryWorld.h"
#include "venue_services/LanoraUpgradeManager.h"
#include "venue_services/gameshop/GameShopManager.h"

namespace {

// Drops the player into the middle of story4 with SkipTo, lets the reader from StoryWorld play on,
// and checks what the quests, the office and the player are left with. SkipTo has to come first,
// since it fills the story pointer that Reach, Fight and DoSomething read. One test loses a fight
// to see how far the story goes back, the other opens rooms before and after the quest that counts
// them.
class StoryCh4Test : public StoryWorld {
  protected:
    void SkipTo(const char* quest) {
        StoryReferenceManager::Instance()->SkipTo(quest);
        story = StoryReferenceManager::Instance()->GetStoryInstance("story4");
        Run(1);
    }
    bool Reach(const std::string& quest) {
        return ReadOnUntil([&] { return story->currQuestID == quest; });
    }
    Ref<StoryFight> Fight(const char* name) { return story->object()->Find(name)->Get<StoryFight>(); }
};

TEST_F(StoryCh4Test, WhoLosesTheSecondFightMustWinTheFirstAgain) {
    SkipTo("Story4-18");
    ASSERT_TRUE(DoSomething());  // takes the ledger
    ASSERT_TRUE(ReadOnUntil([&] { return Fight("Fight Q19")->IsRunning(); }));
    Run(3);
    // This one blow of 9999 is what loses the fight; the seconds before and after Respawn give the
    // story time to go back before anything is checked.
    PlayerScript::Instance()->playerHealth->ReduceHealth(9999, false);
    Run(4);
    PlayerScript::Instance()->playerHealth->Respawn();
    Run(6);
    EXPECT_EQ(story->currQuestID, "Story4-14");
    for (const char* quest : {"Story4-14", "Story4-16", "Story4-17", "Story4-18", "Story4-19"}) {
        EXPECT_FALSE(QuestManager::Instance()->IsQuestStarted(quest)) << quest;
    }
    EXPECT_TRUE(QuestManager::Instance()->IsCompletedQuestClaimed("Story4-13"));
    EXPECT_TRUE(story->object()->Find("Office shut")->IsActive()) << "and the safe is shut again";
    EXPECT_TRUE(PlayerScript::Instance()->CanMove());
}

TEST_F(StoryCh4Test, RoomsUpstairsCountWheneverTheyWereOpened) {
    LevelXPManager::Instance()->AddXP(1e6f);
    GameManager::Instance()->SetMoneyLp(1e6f);
    SkipTo("Story4-24");
    Ref<LanoraUpgradeManager> rooms = LanoraUpgradeManager::Instance();
    ASSERT_TRUE(rooms->UnlockRoom(LanoraRoomIDEnum::Lt2Kiri));
    ASSERT_TRUE(ReadOnUntil([] { return PlayerScript::Instance()->CanMove(); }));
    EXPECT_FALSE(QuestManager::Instance()->IsQuestStarted("Story4-25"));
    ASSERT_TRUE(DoSomething());  // sits down, and a day passes
    // The first room was opened before Story4-25 had started and still gives it progress 1; the
    // second room then completes the quest.
    ASSERT_TRUE(ReadOnUntil([] { return QuestManager::Instance()->GetQuestData("Story4-25")->CurrentProgress == 1; }));
    ASSERT_TRUE(rooms->UnlockRoom(LanoraRoomIDEnum::Lt2Kanan));
    EXPECT_TRUE(QuestManager::Instance()->GetQuestData("Story4-25")->IsQuestComplete());
    EXPECT_FALSE(GameShopManager::Instance()->IsGameShopUnlocked());
    Run(12);
    ASSERT_TRUE(DoSomething());
    ASSERT_TRUE(Reach("Story4-26"));
    Run(3);
    ASSERT_TRUE(DoSomething());
    EXPECT_TRUE(ReadOnUntil([] { return GameShopManager::Instance()->IsGameShopUnlocked(); }));
    Ref<Object> picture = StoryReferenceManager::Instance()->partCompleteScreen;
    EXPECT_TRUE(picture->IsActive());
    EXPECT_TRUE(PlayerHold::IsHeld(kAct)) << "nobody begins the next talk under it";
    // RunUntil and not ReadOnUntil, which would close windows and claim rewards while the picture
    // still lies over them.
    EXPECT_TRUE(RunUntil([&] { return !picture->IsActive(); }, 6)) << "it lies over the rewards, which stop the game";
    EXPECT_TRUE(PlayerHold::IsHeld(kAct)) << "nor while it is still dark";
}

}  // namespace
