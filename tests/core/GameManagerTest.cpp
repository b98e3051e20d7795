/*
 * Checks how money, loading and saving work together in GameManager. The hub, OfflineDataManager,
 * holds the saved values; a GameManager takes them over while loading, hands them to the other
 * managers and then lets the waiting callbacks run. Later changes of money mark the hub as needing
 * a save, which a timer carries out. Tests that prepare a saved state therefore write to the hub
 * first and make the GameManager afterwards.
 */
#include "TestWorld.h"
#include "core/GameManager.h"
#include "core/LevelXPManager.h"
#include "core/TextFormat.h"
#include "events/DayNightManager.h"
#include "items/ItemPrice.h"
#include "persistence/LocalSaveFile.h"
#include "persistence/OfflineDataManager.h"
#include "quests/Quests.h"
#include "ui/PopupTextManager.h"
#include "ui/Told.h"

class GameManagerTest : public TestWorld {
  protected:
    Ref<OfflineDataManager> Hub() { return OfflineDataManager::Instance(); }
    // Asks for both managers and returns once loading is over. Money set earlier could be
    // overwritten by the loaded values.
    Ref<GameManager> Begin() {
        Ref<GameManager> game = GameManager::Instance();
        Hub();
        EXPECT_TRUE(RunUntil([&] { return game->isFinishLoading; }));
        return game;
    }
};

TEST_F(GameManagerTest, MoneyIsTakenOnlyWhenItSuffices) {
    auto game = Begin();
    game->SetMoneyLp(49.5f);
    // A negative price is refused without a message; subtracting it would add 50.
    EXPECT_FALSE(game->ReduceCurrency(MoneyType::Lp, -50, false));
    EXPECT_FALSE(WasToldThat("popup-no-money"));
    EXPECT_FALSE(game->ReduceCurrency(MoneyType::Lp, 50, true));
    EXPECT_TRUE(WasToldThat("popup-no-money"));
    EXPECT_EQ(game->moneyLp(), 49.5f);
    game->AddCurrency(MoneyType::Lp, 0.5f, true);
    EXPECT_EQ(PopupTextManager::Instance()->itemObtainPopup->Queue().size(), 1u);
    // Taking away by adding a negative amount works as well: 49.5 + 0.5 - 50 = 0.
    game->AddCurrency(MoneyType::Lp, -50, true);
    EXPECT_EQ(game->moneyLp(), 0);

    ItemPrice price;
    price.moneyType = MoneyType::Coin;
    price.buyPriceProtected = 3;
    price.levelRequiredToBuy = 2;
    game->SetMoneyCoin(5);
    // Five coins would pay for the price of 3, but the level is too low, so the refusal gives the
    // level as its reason and no coin is lost. At level 2 the same call leaves 5 - 3 = 2.
    EXPECT_FALSE(game->ReduceCurrency(price, true, true));
    EXPECT_TRUE(WasToldThat("popup-level-not-enough"));
    LevelXPManager::Instance()->currPlayerLevel = 2;
    EXPECT_TRUE(game->ReduceCurrency(price, true, true));
    EXPECT_EQ(game->moneyCoin(), 2);
}

TEST_F(GameManagerTest, TheSavedStateReachesManagersBeforeAnybodyWaitsNoLonger) {
    Hub();
    // The hub gets a frame of its own before its fields are overwritten, and the GameManager is
    // made only after that, so it loads the values set here.
    Frame();
    Hub()->money = -20;
    Hub()->moneyMp = -3;
    Hub()->currTime = 22;
    auto clock = Make<DayNightManager>("Clock");
    auto game = Make<GameManager>("Game");
    float seen = -1;
    game->OnCrystalChange.Add(game.Get(), [&](float amount) { seen = amount; });
    int calls = 0;
    Ref<Object> gone = Make("Gone");
    // The callback is kept until loading is over, and by then the clock must already have taken
    // over hour 22. One whose owner was destroyed meanwhile is dropped.
    GameManager::WaitUntilInitialize(game.Get(), [&] {
        ++calls;
        EXPECT_EQ(clock->currTimeDay, TimeDay::Night);
    });
    GameManager::WaitUntilInitialize(gone.Get(), [&] { ADD_FAILURE() << "its owner is gone"; });
    gone->Destroy();
    EXPECT_EQ(calls, 0);
    Frame(3);
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(seen, -3);
    // A negative sum of Lp is loaded as 0, while the crystals are announced as they were stored,
    // -3. Loading alone doesn't call for a save.
    EXPECT_EQ(game->moneyLp(), 0);
    EXPECT_FALSE(Hub()->IsSaveRequired());
    GameManager::WaitUntilInitialize(nullptr, [&] { ++calls; });
    EXPECT_EQ(calls, 2) << "once loaded, at once";
    // The sum was 0 already: setting it marks the data for saving even if the value stays the
    // same.
    game->SetMoneyLp(0);
    EXPECT_TRUE(Hub()->IsSaveRequired());
}

TEST_F(GameManagerTest, AChangeIsSavedByTheTimerButNotDuringTheTutorial) {
    auto game = Begin();
    game->autoSaveDelay = 1;
    // Waits for a write that may still be under way before it reads the file; otherwise the answer
    // would depend on the speed of the disk.
    auto saved = [&] {
        LocalSaveFile::WaitUntilWritten();
        std::string text;
        return LocalSaveFile::TryRead(text) && text.find("\"money\":77.0") != text.npos;
    };
    QuestManager::Instance()->isInTutorial = true;
    game->SetMoneyLp(77);
    // More than two periods of the timer pass. The tutorial holds the save back but doesn't drop
    // it: the mark stays and the next period after the tutorial writes the file.
    Run(2.5f);
    EXPECT_FALSE(saved());
    EXPECT_TRUE(Hub()->IsSaveRequired());
    QuestManager::Instance()->isInTutorial = false;
    Run(1.5f);
    EXPECT_TRUE(saved());
    EXPECT_FALSE(Hub()->IsSaveRequired());
}

TEST_F(GameManagerTest, AManagerThatComesLateLoadsBeforeItIsSaved) {
    Hub();
    Frame();
    Hub()->totalLevelXP = 500;
    Begin();
    Ref<Object> holder = Make("Level");
    // Kept inactive until the level table is filled, because the component wakes on activation and
    // needs the table then.
    holder->SetActive(false);
    holder->Add<LevelXPManager>()->levels = {{1, 1000, 0}};
    holder->SetActive(true);
    // Saved right after waking, without a frame in between. If the manager hadn't loaded by then,
    // its own 0 would replace the 500.
    Hub()->SaveAllData();
    EXPECT_EQ(Hub()->totalLevelXP, 500);
    EXPECT_EQ(LevelXPManager::Instance()->totalXP, 500);
}

TEST_F(GameManagerTest, OldPlayersAreCompensatedOnce) {
    WithChains({Chain("story", {{.QuestID = "Story4-26"}})});
    Hub();
    Frame();
    Hub()->questDataList = {{"Story4-26", 1, true}};
    Make<GameManager>("Game");
    Frame(2);
    const std::vector<std::string> once{"KompensasiBlueprintCanTakeMoney", "KompensasiBlueprintCheckOnce",
                                        "CheckRewardCoinQArcade"};
    EXPECT_EQ(Hub()->easterEggList, once);
    // The entries in the list serve as marks of what was already handled. Another manager loading
    // the same data finds them and adds nothing.
    Make<GameManager>("Next scene's game");
    Frame(2);
    EXPECT_EQ(Hub()->easterEggList, once);
}

TEST_F(GameManagerTest, NumbersAsThePlayerReadsThem) {
    EXPECT_EQ(TextFormat::CurrencyDigit(1234567), "1.234.567");
    EXPECT_EQ(TextFormat::CurrencyDigit(-1500), "-1.500");
    EXPECT_EQ(TextFormat::CurrencyDigit(0.4f), "0");
    // Rounding comes before the sign and the dots are written: -0.4 gives no "-0", and 999.6
    // becomes 1000 and so gets its dot.
    EXPECT_EQ(TextFormat::CurrencyDigit(-0.4f), "0");
    EXPECT_EQ(TextFormat::CurrencyDigit(999.6f), "1.000");
    EXPECT_EQ(TextFormat::ConvertNumber(1234567), "1.23M");
    EXPECT_EQ(TextFormat::ConvertNumber(1500), "1.5K");
    // At most two decimals remain and zeros at the end are dropped, so 1.005M reads "1M", while
    // 1.235K is rounded up to "1.24K".
    EXPECT_EQ(TextFormat::ConvertNumber(1005000), "1M");
    EXPECT_EQ(TextFormat::ConvertNumber(1235), "1.24K");
    EXPECT_EQ(TextFormat::ConvertNumber(999), "999");
    EXPECT_EQ(TextFormat::CurrencyMoney(1500, MoneyType::Lp), "Lp 1.500");
    EXPECT_EQ(TextFormat::CurrencyMoney(7, MoneyType::Coin), "7");
    auto game = Begin();
    game->SetMoneyLp(2500);
    // An amount of -1 stands for what the player has, here 2500; other amounts such as 25 are
    // shown as given.
    EXPECT_EQ(game->GetFormattedCurrency(MoneyType::Lp, -1, true), "Lp 2.500");
    EXPECT_EQ(game->GetFormattedCurrency(MoneyType::Crystal, 25, true), "25 Crystal");
}
