// The card tables in the real town: how much may be played in a day, and that nobody leaves without their hands.
#include "TownWorld.h"
#include "minigames/MiniGameManager.h"
#include "minigames/casino/CasinoManager.h"
#include "minigames/casino/OnTriggerInteractCasinoMiniGame.h"
#include "minigames/casino/matching/MatchCardObject.h"
#include "minigames/casino/matching/MatchingCardMiniGame.h"
#include "minigames/casino/matching/MatchingCardMainMenu.h"
#include "player/PlayerScript.h"
#include "quests/dialogue/QuestDialogScript.h"

namespace {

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
        Run(1.5f);
        EXPECT_FALSE(PlayerScript::Instance()->CanMove());
    }
    void FindAllPairs() {
        Run(0.5f);
        for (const Ref<MatchCardObject>& card : pairs->Cards()) {
            if (card->matched) continue;
            for (const Ref<MatchCardObject>& other : pairs->Cards()) {
                if (other == card || other->Index() != card->Index()) continue;
                for (const Ref<MatchCardObject>& one : {card, other}) {
                    EXPECT_TRUE(Ui::Tap(one->object()));
                    RunUntil([&] { return pairs->CanClick(); }, 2);
                }
            }
        }
    }
    Ref<MatchingCardMiniGame> pairs;
    Ref<CasinoManager> casino;
};

TEST_F(CasinoTest, AllPairsPayAndTheLastRoundOfTheDayClosesTheHouse) {
    GameManager::Instance()->SetMoneyLp(100);
    casino->counterPlay = casino->limitToPlay + 3;
    SitDown();
    TapIn("Start/Price/Go");
    EXPECT_EQ(GameManager::Instance()->moneyLp(), 60);
    FindAllPairs();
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
    CasinoManager::Instance()->ResetState();
    EXPECT_TRUE(Find("Pairs table")->Find("Play")->IsActive());
}

TEST_F(CasinoTest, TimeOutKeepsTheStakeAndTheDoorIsOpen) {
    GameManager::Instance()->SetMoneyLp(40);
    SitDown();
    TapIn("Start/Price/Go");
    Run(1);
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

}  // namespace
