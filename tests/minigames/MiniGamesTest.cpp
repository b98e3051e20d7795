// What all games on the screen share, and the rules of some of them.
#include "engine/ui/Text.h"
#include "minigames/MiniGameManager.h"
#include "minigames/casino/blackjack/BlackJackCardObject.h"
#include "minigames/casino/blackjack/BlackJackCardSlot.h"
#include "minigames/pc/MathQuestion.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerScript.h"
#include "quests/QuestManager.h"
#include "TownWorld.h"
#include "ui/Told.h"

namespace {

/// A game that does nothing by itself.
class Idler : public BaseMiniGame {
    COMPONENT(Idler, BaseMiniGame);

  public:
    // A counter and not a flag, because the test has to tell one ending from several.
    int ended = 0;
    void EndGame() override { ++ended; }
    void BackToGame() override { Close(); }
    // The countdown is driven from here, and the game adds nothing of its own to a round.
    void Play() override { TimeDeplete(); }
};
DESCRIBE(Idler) {}

class MiniGamesTest : public TownWorld {
  protected:
    void SetUp() override {
        EnterTown();
        // The timer text is given by name: "Idle time" is the second object in the same list.
        Build(R"([{"name": "Idle game", "Idler": {"timerTxt": "Idle time"}}, {"name": "Idle time", "Canvas": {}, "Text": {}}])");
        Frame();
        game = Find("Idle game")->Get<Idler>();
    }
    Ref<Idler> game;
};

TEST_F(MiniGamesTest, TheCountdownEndsARoundOnce) {
    EXPECT_FALSE(game->object()->IsActive());
    ASSERT_TRUE(game->Call());
    game->InitTime(1.5f);
    // The text shows seconds and hundredths: 1.5 becomes 01 and 50.
    EXPECT_EQ(The<Text>("Idle time")->text, "01:50");
    // Twice the time of the round, so an ending repeated after zero would push the count above 1.
    Run(3);
    EXPECT_EQ(game->ended, 1);
    EXPECT_EQ(The<Text>("Idle time")->text, "00:00");
}

TEST_F(MiniGamesTest, TheTutorialRefusesAndDeathGivesThePlayerBack) {
    QuestManager::Instance()->isInTutorial = true;
    EXPECT_FALSE(game->Call());
    EXPECT_TRUE(WasToldThat("finish-tutorial-first"));
    // Has to be cleared before the next Call, which would be refused as well.
    QuestManager::Instance()->isInTutorial = false;

    int cancelled = 0;
    game->SetEvent({}, {}, {}, [&] { ++cancelled; });
    // Four empty handlers must not wipe out the one set before, or the count would still be 0
    // after the death below.
    game->SetEvent({}, {}, {}, {});  // what isn't given stays
    ASSERT_TRUE(game->Call());
    game->ResetState(true);
    Frame(2);
    EXPECT_FALSE(PlayerScript::Instance()->CanMove());
    PlayerScript::Instance()->playerHealth->ReduceHealth(1000, false);
    RunUntil([&] { return !game->object()->IsActive(); });
    EXPECT_EQ(cancelled, 1);
    EXPECT_FALSE(ScreenKeysHold::IsHeld());
}

TEST(MathQuestionTest, HasOneRightAnswerAmongThree) {
    World world;
    for (bool isHard : {false, true}) {
        // Make is told nothing but the difficulty, so the rules are tried on 2000 questions of
        // each kind, 4000 in all.
        for (int i = 0; i < 2000; ++i) {
            const MathQuestion question = MathQuestion::Make(isHard);
            const auto& [a, b, c] = question.answers;
            EXPECT_TRUE(a != b && b != c && a != c) << question.Text();
            EXPECT_EQ(std::count(question.answers.begin(), question.answers.end(), question.CorrectAnswer()), 1);
            EXPECT_GE(question.CorrectAnswer(), 0) << question.Text();
            // Divisions must come out whole, as 12 by 4 does and 12 by 5 doesn't. num2 must not be
            // 0 here either, since the remainder itself would then be undefined.
            if (question.operation == MathQuestion::kDividedBy) EXPECT_EQ(question.num1 % question.num2, 0);
        }
    }
}

using HandOfCardsTest = TestWorld;

TEST_F(HandOfCardsTest, AcesCountElevenAsLongAsThatIsNotTooMuch) {
    const struct {
        std::vector<int> cards;
        // best counts one ace as eleven if the sum stays within 21, least counts aces as one. For
        // 1, 6, 9 eleven would make 26, so both are 16. For 1, 1, 9 one ace can be eleven: 11 + 1
        // + 9 = 21, against 11. The king, 13, counts ten, and without an ace the two are equal,
        // even above 21.
        int best, least;
    } hands[] = {{{1, 13}, 21, 11}, {{1, 6}, 17, 7}, {{1, 6, 9}, 16, 16}, {{1, 1, 9}, 21, 11}, {{10, 12, 5}, 25, 25}};
    for (const auto& hand : hands) {
        // A new slot for each hand, so no cards of the previous one are counted.
        Ref<BlackJackCardSlot> slot = Make<BlackJackCardSlot>("Hand");
        for (int number : hand.cards) {
            Ref<BlackJackCardObject> card = Make<BlackJackCardObject>("Card");
            // The numbers 1 to 13 become the IDs 14 to 26, so the points have to be worked out
            // from an ID beyond the first thirteen.
            card->SetID(13 + number);
            slot->AddCard(card, false);
        }
        EXPECT_EQ(slot->GetMinPoint(), hand.least);
        EXPECT_EQ(slot->GetPoint(), hand.best);
    }
}

}  // namespace
