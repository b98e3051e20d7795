// The example chapter can be played to its end, and leaves nothing behind in the game.
#include "persistence/OfflineDataManager.h"
#include "story/ChapterComplete.h"
#include "story/StoryWorld.h"

namespace {

class ExampleTest : public StoryWorld {
  protected:
    // Goes straight to the example scene, without the SetUp of StoryWorld.
    void SetUp() override { Enter("Example"); }
    void Enter(const std::string& scene) {
        ASSERT_TRUE(world().LoadScene(scene));
        // While the scene loads there may be no GameManager yet, so that is asked first.
        ASSERT_TRUE(RunUntil([] { return GameManager::HasInstance() && GameManager::Instance()->isFinishLoading; }));
        Run(0.5f);
    }
};

TEST_F(ExampleTest, IsPlayedToItsClosingPicture) {
    int pictures = 0;
    Ref<ChapterComplete> end = The<ChapterComplete>("Story complete");
    // Counted rather than noted, as the picture has to come exactly once.
    end->OnChCompleteFinished.Add(end.Get(), [&] { ++pictures; });
    PlayToTheEnd("kite");
    EXPECT_TRUE(RunUntil([&] { return pictures == 1 && PlayerScript::Instance()->CanMove(); }, 15));
}

TEST_F(ExampleTest, LeavesNothingInTheGame) {
    // Read before anything is changed. Money and marker are then saved on purpose, so that only
    // the change of scene can keep them out of the town.
    const float money = GameManager::Instance()->moneyLp();
    GameManager::Instance()->AddCurrency(MoneyType::Lp, 500, false);
    OfflineDataManager::Instance()->AddMarker("kite");
    OfflineDataManager::Instance()->SaveAllData(true);
    Enter("Town");
    EXPECT_EQ(GameManager::Instance()->moneyLp(), money);
    EXPECT_FALSE(OfflineDataManager::Instance()->HasMarker("kite"));
    // The quests are exchanged as well: those of the example are unknown in town, and the town's
    // own are there.
    EXPECT_FALSE(QuestManager::Instance()->GetQuestNPC("kite-1"));
    EXPECT_TRUE(QuestManager::Instance()->GetQuestNPC("Story1-1"));
}

}  // namespace
