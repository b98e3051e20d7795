// The games of the gym's back room in the real town, played by taps: sums on the old computer, and the reaction wall.
#include "TownWorld.h"
#include "core/animation/AnimationOpenClose.h"
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "interaction/building/BuildItem.h"
#include "items/InventoryManager.h"
#include "items/rewards/ClaimRewardScript.h"
#include "minigames/OnTriggerInteractMiniGame.h"
#include "minigames/ScoreCounterMiniGame.h"
#include "minigames/pc/MathertainmentMiniGame.h"
#include "minigames/tap/TapMiniGame.h"
#include "persistence/OfflineDataManager.h"
#include "player/PlayerScript.h"
#include "ui/GameUIScreensManager.h"
#include "ui/Told.h"
#include "venue_services/OnlineDeliveryManager.h"

namespace {

class QuickGamesTest : public TownWorld {
  protected:
    void SetUp() override { EnterTown(); }
    // Starts the game through the trigger at the place, as the player would, and gives it 40
    // frames to open before it is looked up and handed to the test.
    template <class Game>
    Ref<Game> Begin(const std::string& place) {
        Find(place)->Get<OnTriggerInteractMiniGame>()->Execute();
        Frame(40);
        return world().FindFirst<Game>();
    }
    // The control is a path below the game's own object. It is printed when the tap fails, so one
    // sees which step of a long test went wrong.
    void TapIn(const Ref<BaseMiniGame>& game, const std::string& control) {
        EXPECT_TRUE(Ui::Tap(game->object()->Find(control))) << control;
        Frame(30);
    }
    static int Owned(const std::string& item) {
        return InventoryManager::Instance()->GetItemStock(item, InventoryManager::InventoryTypeEnum::GlobalBag);
    }
};

TEST_F(QuickGamesTest, RightSumsBecomeCoinsAndCoinsAParcel) {
    // A reference into the manager's data, so every check below sees the present amount. After the
    // restart the manager is asked again instead.
    float& coins = OfflineDataManager::Instance()->minigameMathCoin;
    coins = 12;
    Ref<MathertainmentMiniGame> sums = Begin<MathertainmentMiniGame>("Brain corner");
    TapIn(sums, "Case/Screen/Start/Go");
    for (int i = 0; i < 3; ++i) {
        const auto& answers = sums->Question().answers;
        const auto right = std::find(answers.begin(), answers.end(), sums->Question().CorrectAnswer()) - answers.begin();
        Ui::Tap(sums->answerButtons[size_t(right)]->object());
        // The next button round, so with the right answer at index 2 this is index 0. No frame
        // passes between the two taps, and the wrong one must not break the streak.
        Ui::Tap(sums->answerButtons[size_t(right + 1) % 3]->object());  // this question has its answer
        Frame(30);
        EXPECT_EQ(sums->Streak(), i + 1);
    }
    // Cuts the round short, so the test needn't wait for the real time to run out.
    sums->InitTime(0.1f);
    Run(0.6f);
    // The first right answer in a row is worth 1, the second 2 and the third 3, so 12 becomes 18.
    // They are paid before OK is tapped.
    EXPECT_EQ(coins, 12 + 1 + 2 + 3);
    TapIn(sums, "Finished/Window/OK");
    Run(0.5f);
    EXPECT_EQ(coins, 18) << "once";

    TapIn(sums, "Case/Screen/To the shop");
    Ref<Object> goods = sums->object()->Find("Case/Screen/Shop/Goods/View/Content");
    // 18 coins don't reach for 60, so this purchase is refused and nothing is taken.
    Ui::Tap(goods->Children()[1]->Find("Buy"));  // 60
    EXPECT_TRUE(WasToldThat("popup-no-money"));
    Frame(30);
    Ui::Tap(goods->Children()[0]->Find("Buy"));  // 15
    Frame(30);
    // A purchase has to be confirmed before it is paid: 18 - 15 leaves 3.
    TapIn(sums, "Sure/Window/Buttons/Yes");
    EXPECT_EQ(coins, 3);
    TapIn(sums, "Leave");
    EXPECT_FALSE(sums->object()->IsActive());
    EXPECT_TRUE(PlayerScript::Instance()->CanMove());

    // A second round without a single answer, so it must add nothing to the 3 coins.
    TapIn(Begin<MathertainmentMiniGame>("Brain corner"), "Case/Screen/Start/Go");
    sums->InitTime(0.1f);
    Run(0.6f);
    // The game is neither left nor told to save, so the coins and the parcel checked below must
    // have been stored already.
    Restart();  // without a word, as when it is killed
    EnterTown();
    EXPECT_EQ(OfflineDataManager::Instance()->minigameMathCoin, 3);
    EXPECT_EQ(OnlineDeliveryManager::Instance()->DeliveryList().size(), 1u) << "saved with its price";
}

TEST_F(QuickGamesTest, WhoHitsAllButTheRedOnesIsPerfect) {
    const int before = Owned("ginger-drink");
    Ref<TapMiniGame> wall = Begin<TapMiniGame>("Reaction wall");
    wall->StartGame();
    // 300 steps of ten frames are the limit, should the game never reach its end.
    for (int i = 0; i < 300 && wall->miniGameState != BaseMiniGame::MiniGameState::END; ++i) {
        for (const Ref<TapMiniGameObject>& one : wall->objContainer->GetAllInChildren<TapMiniGameObject>(false)) {
            // Red ones are left alone. Whatever else is active gets tapped, and each of those taps
            // has to land.
            if (one->isActive() && one->GetTapID() != TapMiniGameID::RED) EXPECT_TRUE(Ui::Tap(one->object()));
        }
        Frame(10);
    }
    EXPECT_EQ(wall->scoreCounter->GetCurrent(), float(wall->BestScore()));
    // What was won is shown until the player takes it.
    Ref<ClaimRewardScript> prizes = GameUIScreensManager::Instance()->claimRewardScreen;
    // The tap is tried again until it succeeds, as the button can't be counted on to be there at
    // once.
    EXPECT_TRUE(RunUntil([&] { return Ui::Tap(prizes->_buttonClaim->object()); }));
    // The player gets control back after the claim, and the prize is looked for after that.
    EXPECT_TRUE(RunUntil([] { return PlayerScript::Instance()->CanMove(); }));
    EXPECT_EQ(Owned("ginger-drink"), before + 1);
}

TEST_F(QuickGamesTest, WhoPressesBlindlyWinsNothing) {
    const int before = Owned("mineral-water");
    Ref<TapMiniGame> wall = Begin<TapMiniGame>("Reaction wall");
    wall->StartGame();
    for (int i = 0; i < 300 && wall->miniGameState != BaseMiniGame::MiniGameState::END; ++i) {
        // Pressed every ten frames whatever the wall shows, so red ones aren't spared.
        Input::Press("Game Press");
        Frame(10);
    }
    EXPECT_EQ(wall->miniGameResult, BaseMiniGame::MiniGameResult::FAILED);
    EXPECT_TRUE(RunUntil([] { return PlayerScript::Instance()->CanMove(); }));
    EXPECT_EQ(Owned("mineral-water"), before);
}

}  // namespace
