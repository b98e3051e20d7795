// The trainer's workout in the real town.
#include "TownWorld.h"
#include "engine/input/Input.h"
#include "minigames/gym/GymMiniGame.h"
#include "minigames/gym/InteractedGymNPC.h"
#include "minigames/gym/NPCGym.h"
#include "persistence/OfflineDataManager.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerScript.h"

namespace {

class WorkoutTest : public TownWorld {
  protected:
    void SetUp() override {
        EnterTown();
        game = world().FindFirst<GymMiniGame>(true);
        trainer = world().FindFirst<NPCGym>();
        trainer->ExecuteMiniGame();
        ASSERT_TRUE(RunUntil([&] { return game->miniGameState == BaseMiniGame::MiniGameState::GAME; }));
    }
    static float MostHealth() { return PlayerScript::Instance()->playerHealth->maxHealthPoint(); }
    void ExpectFreeAgain() {
        EXPECT_TRUE(RunUntil([&] { return !game->object()->IsActive(); }));
        Run(0.2f);
        EXPECT_TRUE(PlayerScript::Instance()->CanMove());
        EXPECT_TRUE(trainer->interactionTrigger->IsActive());
        EXPECT_FALSE(trainer->dumbellGym->gymObject->IsActive());
    }
    Ref<GymMiniGame> game;
    Ref<NPCGym> trainer;
};

TEST_F(WorkoutTest, QuickHandsMakeStrongerOnceADay) {
    const float before = MostHealth();
    for (int i = 0; i < 25; ++i) {
        Input::Press("Game Press");
        Frame(6);
    }
    game->ExitMiniGame();  // too late to give up: it is won
    ExpectFreeAgain();
    EXPECT_EQ(MostHealth(), before + 2);
    const std::vector<std::string>& today = OfflineDataManager::Instance()->dailyStringList;
    EXPECT_EQ(std::count(today.begin(), today.end(), trainer->dumbellGym->id), 1);
}

TEST_F(WorkoutTest, WhoRestsOrLeavesGainsNothing) {
    const float before = MostHealth();
    game->InitTime(1);
    ExpectFreeAgain();
    EXPECT_EQ(game->miniGameResult, BaseMiniGame::MiniGameResult::FAILED);

    trainer->ExecuteMiniGame();
    ASSERT_TRUE(RunUntil([&] { return game->miniGameState == BaseMiniGame::MiniGameState::GAME; }));
    Input::Press("Menu");
    Frame(2);
    ExpectFreeAgain();
    EXPECT_EQ(game->miniGameResult, BaseMiniGame::MiniGameResult::CANCELLED);
    EXPECT_EQ(MostHealth(), before);
    EXPECT_TRUE(OfflineDataManager::Instance()->dailyStringList.empty());
}

}  // namespace
