// The card tables in the real town: how much may be played in a day, and that nobody leaves without their hands.
#include "TownWorld.h"
#include "engine/input/Input.h"
#include "minigames/MiniGameManager.h"
#include "minigames/casino/CasinoManager.h"
#include "minigames/casino/OnTriggerInteractCasinoMiniGame.h"
#include "minigames/casino/blackjack/BlackJackCardObject.h"
#include "minigames/casino/blackjack/BlackJackCardSlot.h"
#include "minigames/casino/blackjack/BlackJackDeal.h"
#include "minigames/casino/blackjack/BlackJackMiniGame.h"
#include "minigames/casino/matching/MatchCardObject.h"
#include "minigames/casino/matching/MatchingCardMiniGame.h"
#include "minigames/casino/matching/MatchingCardMainMenu.h"
#include "platform/RewardedVideo.h"
#include "player/PlayerScript.h"
#include "quests/dialogue/QuestDialogScript.h"

namespace {

// Brings the player to the table of pairs by its own trigger and plays it by taps. The helpers
// wait for the table's own state rather than for a fixed time, because walking up, dealing and
// turning cards all take a while.
class CasinoTest : public TownWorld {
  protected:
    void SetUp() override {
        EnterTown();
        pairs = world().FindFirst<MatchingCardMiniGame>(true);
        casino = CasinoManager::Instance();
    }
    void TapIn(const std::string& control) {
        EXPECT_TRUE(Ui::Tap(pairs->object()->Find(control))) << control;
        Frame(5);
    }
    void SitDown() {
        Find("Pairs table")->GetInChildren<OnTriggerInteractCasinoMiniGame>()->Execute();
        ASSERT_TRUE(RunUntil([&] { return pairs->menu->IsActive(); }));
        // The menu is active before the way to the table is quite over, so some more time passes
        // before anything is tapped.
        Run(1.5f);
        EXPECT_FALSE(PlayerScript::Instance()->CanMove());
    }
    // Looks at the cards' numbers instead of guessing, and taps each card together with the other
    // one of the same Index. Cards already matched are skipped, since each pair comes up twice in
    // the outer loop.
    void FindAllPairs() {
        Run(0.5f);
        for (const Ref<MatchCardObject>& card : pairs->Cards()) {
            if (card->matched) continue;
            for (const Ref<MatchCardObject>& other : pairs->Cards()) {
                if (other == card || other->Index() != card->Index()) continue;
                for (const Ref<MatchCardObject>& one : {card, other}) {
                    EXPECT_TRUE(Ui::Tap(one->object()));
                    // A tap made while cards are still turning would be lost, so each one waits
                    // until the table takes clicks again, for 2 seconds at most.
                    RunUntil([&] { return pairs->CanClick(); }, 2);
                }
            }
        }
    }
    Ref<MatchingCardMiniGame> pairs;
    Ref<CasinoManager> casino;
};

TEST_F(CasinoTest, AMenuOpenedOnTheWayToTheTableDoesNotStayBelowIt) {
    Find("Pairs table")->GetInChildren<OnTriggerInteractCasinoMiniGame>()->Execute();
    // The pause menu opens after the table was chosen but before it is reached. Sitting down has
    // to close it and let the time run again, or the game would stand still below the table.
    Input::Press("Menu");
    Frame(2);
    ASSERT_TRUE(Time::IsPaused());
    ASSERT_TRUE(RunUntil([&] { return pairs->menu->IsActive(); }));
    EXPECT_FALSE(GameUIScreensManager::Instance()->IsScreenOpen());
    EXPECT_FALSE(Time::IsPaused());
}

TEST_F(CasinoTest, AllPairsPayAndTheLastRoundOfTheDayClosesTheHouse) {
    GameManager::Instance()->SetMoneyLp(100);
    // With the counter here, one more round may still be played, and its end closes the house.
    casino->counterPlay = casino->limitToPlay + 3;
    SitDown();
    TapIn("Start/Price/Go");
    EXPECT_EQ(GameManager::Instance()->moneyLp(), 60);
    FindAllPairs();
    // The stake of 40 left 60, and finding all pairs pays twice the stake: 60 + 80 = 140.
    ASSERT_TRUE(RunUntil([&] { return GameManager::Instance()->moneyLp() == 140; }));
    Run(0.5f);
    TapIn("Won/OK");
    EXPECT_TRUE(casino->IsClosed());
    EXPECT_TRUE(RunUntil([&] { return casino->dialogScript->IsPlaying(); }));
    EXPECT_FALSE(pairs->object()->IsActive());
    EXPECT_FALSE(Find("Pairs table")->Find("Play")->IsActive());
    Run(3);
    EXPECT_FALSE(pairs->object()->IsActive()) << "no further round begins";

    Restart();
    EnterTown();
    EXPECT_TRUE(CasinoManager::Instance()->IsClosed()) << "as it was saved";
    // Opens the house again, which brings back the table's trigger that closing had taken away.
    CasinoManager::Instance()->ResetState();
    EXPECT_TRUE(Find("Pairs table")->Find("Play")->IsActive());
}

TEST_F(CasinoTest, TimeOutKeepsTheStakeAndTheDoorIsOpen) {
    // Just enough for one stake, so that the second try can't be paid.
    GameManager::Instance()->SetMoneyLp(40);
    SitDown();
    TapIn("Start/Price/Go");
    Run(1);
    // Shortens the round, so the test does not wait for the full time.
    pairs->InitTime(0.5f);
    ASSERT_TRUE(RunUntil([&] { return pairs->menu->IsActive(); }));
    EXPECT_EQ(GameManager::Instance()->moneyLp(), 0);
    Run(2);
    TapIn("Start/Price/Go");  // can't pay
    EXPECT_TRUE(pairs->menu->IsActive());
    TapIn("Start/Close");
    Run(1);
    EXPECT_TRUE(PlayerScript::Instance()->CanMove());
}

/// Over at once.
class ShortVideo : public RewardedVideo {
  public:
    bool IsAvailable() const override { return true; }
    // Calls back before Show returns, with true for a video watched to the end.
    void Show(std::function<void(bool)> done) override { done(true); }
};

TEST_F(CasinoTest, BlackjackPaysTwiceForAWinAndOnceForATie) {
    RewardedVideo::Use(std::make_unique<ShortVideo>());
    // High enough that three rounds in a row don't close the house.
    casino->limitToPlay = 100;
    Ref<BlackJackMiniGame> table = world().FindFirst<BlackJackMiniGame>(true);
    auto tap = [&](const std::string& control) {
        EXPECT_TRUE(Ui::Tap(table->object()->Find(control))) << control;
        Run(0.5f);
    };
    // Gives the dealt cards other numbers, so that the outcome does not hang on the shuffle. There
    // must be a number for each card in the hand, and here both hands hold the two cards just
    // dealt.
    auto hold = [](const Ref<BlackJackCardSlot>& hand, std::vector<int> numbers) {
        std::vector<Ref<BlackJackCardObject>> cards = hand->RemoveAll();
        for (size_t i = 0; i < cards.size(); ++i) {
            cards[i]->SetID(numbers[i]);
            hand->AddCard(cards[i], true);
        }
    };
    Find("Blackjack table")->GetInChildren<OnTriggerInteractCasinoMiniGame>()->Execute();
    // Ten and 9 make 19 and beat 18, which pays 120. Ten and 8 tie and bring 60, and 10 and 7
    // lose.
    const struct {
        int player;  // beside a ten, against eighteen
        float wins;
        std::string panel;
    } rounds[] = {{9, 120, "Win"}, {8, 60, "Tie"}, {7, 0, "Lose"}};
    for (const auto& round : rounds) {
        ASSERT_TRUE(RunUntil([&] { return table->blackJackDeal->isActive(); }));
        Run(1.5f);
        // Taken before the stake is placed. The video pays for the stake, so a lost round leaves
        // the money as it was, and a tie leaves 60 more.
        const float before = GameManager::Instance()->moneyLp();
        tap("Deal/Video");
        tap("Deal/Start/Go");
        ASSERT_TRUE(RunUntil([&] { return table->buttonPanel->IsActive(); })) << "dealt 21 at once";
        hold(table->playerSlot, {10, round.player});
        hold(table->bankerSlot, {10, 8});
        tap("Table/Buttons/Stand");
        Run(1);
        EXPECT_EQ(GameManager::Instance()->moneyLp(), before + round.wins);
        tap("Results/" + round.panel + "/OK");
    }
    ASSERT_TRUE(RunUntil([&] { return table->blackJackDeal->isActive(); }));
    Run(1.5f);
    // Leaves between two rounds, while the table waits for a stake, and the player must be able to
    // walk again at once.
    table->OnExitClick();
    EXPECT_TRUE(PlayerScript::Instance()->CanMove());
}

}  // namespace
