// The trainer's workout in the real town.
#include "TownWorld.h"
#include "engine/input/Input.h"
#include "engine/render/Outline.h"
#include "engine/ui/Text.h"
#include "minigames/gym/GymMiniGame.h"
#include "minigames/gym/GymUIVisualHP.h"
#include "minigames/gym/InteractedGymNPC.h"
#include "minigames/gym/NPCGym.h"
#include "minigames/gym/OnTriggerInteractGymMiniGame.h"
#include "persistence/OfflineDataManager.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerScript.h"
#include "ui/Told.h"

namespace {

class WorkoutTest : public TownWorld {
  protected:
    void SetUp() override {
        EnterTown();
        // Looked up before the trainer starts anything, and kept, because the same game is used
        // again for the barbell at home.
        game = world().FindFirst<GymMiniGame>(true);
        trainer = world().FindFirst<NPCGym>();
        trainer->ExecuteMiniGame();
        // Waits for the GAME state, so that the lifts and time limits of the tests fall into the
        // running round.
        ASSERT_TRUE(RunUntil([&] { return game->miniGameState == BaseMiniGame::MiniGameState::GAME; }));
    }
    static float MostHealth() { return PlayerScript::Instance()->playerHealth->maxHealthPoint(); }
    void Lift(int times) {
        // One press every six frames: 25 lifts take 150 frames, which is two and a half seconds.
        for (int i = 0; i < times; ++i) {
            Input::Press("Game Press");
            Frame(6);
        }
    }
    void ExpectFreeAgain() {
        EXPECT_TRUE(RunUntil([&] { return !game->object()->IsActive(); }));
        Run(0.2f);
        EXPECT_TRUE(PlayerScript::Instance()->CanMove());
        // The trainer can be spoken to again and the dumbbell is put away, so another workout can
        // start from here.
        EXPECT_TRUE(trainer->interactionTrigger->IsActive());
        EXPECT_FALSE(trainer->dumbellGym->gymObject->IsActive());
    }
    Ref<GymMiniGame> game;
    Ref<NPCGym> trainer;
};

TEST_F(WorkoutTest, QuickHandsMakeStrongerOnceADay) {
    const float before = MostHealth();
    Lift(25);
    // The 25 lifts have already decided the round, so leaving now must not turn the win into a
    // cancelled game.
    game->ExitMiniGame();  // too late to give up: it is won
    ExpectFreeAgain();
    EXPECT_EQ(MostHealth(), before + 2);
    const std::vector<std::string>& today = OfflineDataManager::Instance()->dailyStringList;
    EXPECT_TRUE(RunUntil([] { return WasToldThat("gym-stronger"); }, 3));
    // The id in the daily list marks today's workout as done, and it must stand there once, not
    // once for each step of the ending.
    EXPECT_EQ(std::count(today.begin(), today.end(), trainer->dumbellGym->id), 1);
}

TEST_F(WorkoutTest, WhoQuitsAfterTheLastLiftIsStrongerAllTheSame) {
    const float before = MostHealth();
    Lift(25);
    // Restarts right after the last lift, without waiting for the game to close. Health and daily
    // entry must therefore be stored at the moment of winning, not at the end of the closing
    // scene.
    Restart();
    EnterTown();
    EXPECT_EQ(MostHealth(), before + 2);
    EXPECT_EQ(OfflineDataManager::Instance()->dailyStringList.size(), 1u) << "once a day";
}

TEST_F(WorkoutTest, WhoRestsOrLeavesGainsNothing) {
    const float before = MostHealth();
    // One second with no lift at all, so the round runs out and counts as FAILED, unlike the
    // CANCELLED of leaving below.
    game->InitTime(1);
    ExpectFreeAgain();
    EXPECT_EQ(game->miniGameResult, BaseMiniGame::MiniGameResult::FAILED);

    // A failed round must not use up the day, so the trainer has to start another one at once.
    trainer->ExecuteMiniGame();
    ASSERT_TRUE(RunUntil([&] { return game->miniGameState == BaseMiniGame::MiniGameState::GAME; }));
    Input::Press("Menu");
    Frame(2);
    ExpectFreeAgain();
    EXPECT_EQ(game->miniGameResult, BaseMiniGame::MiniGameResult::CANCELLED);
    EXPECT_EQ(MostHealth(), before);
    EXPECT_TRUE(OfflineDataManager::Instance()->dailyStringList.empty());
}

TEST_F(WorkoutTest, TheBarbellAtHomeIsLiftedAndGivesWhatItPromises) {
    // SetUp has already begun the trainer's workout. It has to be closed first, as the barbell
    // uses the same game.
    game->ExitMiniGame();
    ExpectFreeAgain();
    const float before = MostHealth();
    // A floor high above the town, away from everything else. It is 0.2 thick and centred at 80,
    // so its top lies at 80.1, where the barbell is put.
    Build(R"([{"name": "Bedroom", "position": [0, 80, 0], "layer": 17, "EntityEnumFlag": {"_entityEnum": ["SleepArea"]},
               "BoxCollider": {"size": [9, 0.2, 9]}},
              {"template": "furniture/home-barbell", "name": "My barbell", "position": [0, 80.1, 0]}])");
    Frame(2);
    Ref<Object> barbell = Find("My barbell");
    // Switched on before the start, so the later check shows that the game itself took the outline
    // away.
    barbell->Get<OnTriggerInteractGymMiniGame>()->SetOutline(true);  // as long as one looks at it
    barbell->Get<OnTriggerInteractGymMiniGame>()->Execute();
    ASSERT_TRUE(RunUntil([&] { return game->miniGameState == BaseMiniGame::MiniGameState::GAME; }));
    EXPECT_FALSE(barbell->Get<ModelRenderer>()->IsEnabled()) << "it can't lie there, too";
    EXPECT_FALSE(barbell->Get<Outline>()->IsEnabled()) << "nor is there a line round the hands";
    // The right hand's fingers in the space of the weights. The bar runs along x, which is left
    // out, so the length of y and z is the distance from its axis, wherever along the bar the hand
    // is.
    const Vec3 grip = barbell->FindDeep("Weights")->ToLocal(barbell->FindDeep("FingersR")->Position());
    EXPECT_LT(std::hypot(grip.y, grip.z), 0.1f) << "the hands hold the bar";
    Lift(36);
    Run(1.2f);
    // Copied while the result is still on the screen, to be compared with the real gain after the
    // game has closed.
    const std::string promised = game->uiVisualHP->healthIncreaseText->text;
    EXPECT_TRUE(RunUntil([&] { return !game->object()->IsActive(); }));
    // The text must be the gain without decimals: 3 more health has to read "+ 3".
    EXPECT_EQ(promised, fmt::format("+ {:.0f}", MostHealth() - before));
    EXPECT_GT(MostHealth(), before);
    EXPECT_TRUE(RunUntil([] { return WasToldThat("gym-stronger"); }, 3));
    EXPECT_TRUE(barbell->Get<ModelRenderer>()->IsEnabled());
}

}  // namespace
