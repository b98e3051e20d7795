// A kettle that leaks, and a hand that turns the bolt.
#include "TownWorld.h"
#include "engine/input/Input.h"
#include "interaction/tools/Wrench.h"
#include "minigames/MiniGameManager.h"
#include "minigames/wrench/WrenchMiniGame.h"
#include "minigames/wrench/WrenchRotateOnDrag.h"
#include "player/PlayerScript.h"
#include "ui/PopupTextManager.h"
#include "venue_services/FoodMachineScript.h"

namespace {

class RepairTest : public TownWorld {
  protected:
    void SetUp() override {
        EnterTown();
        kettle = Find("Ginger Kettle 1")->Get<FoodMachineScript>();
        // The kettle is switched on and given two frames before it is broken, so the fault meets a
        // kettle that is already running.
        kettle->object()->SetActive(true);
        Frame(2);
        kettle->SetRusak();
        EXPECT_EQ(PopupTextManager::Instance()->topPopup->Queue().back().SubtextID, "food-machine-tighten") << "nothing else tells how";
        bolt = kettle->onTargetInteractPickableMinigame;
        game = world().FindFirst<WrenchMiniGame>(true);
        bolt->Interacted({});
        // Speed and score are set after the interaction has opened the game, so these values are
        // the ones that hold. They fix how many turns the bolt takes.
        MiniGameManager::Instance()->SetSpeed(0.3f);
        MiniGameManager::Instance()->SetValueScore(40);
        ASSERT_TRUE(RunUntil([&] { return game->wrenchObject->IsActive(); }));
    }
    // Holds the turn, then lets go for 0.3 seconds, so that two pulls in a row count as two turns
    // and not as one long one.
    void Pull(float seconds) {
        Input::SetAxis("Game Turn", 1);
        Run(seconds);
        Input::SetAxis("Game Turn", 0);
        Run(0.3f);
    }
    Ref<FoodMachineScript> kettle;
    Ref<TargetInteractPickableMinigame> bolt;
    Ref<WrenchMiniGame> game;
};

TEST_F(RepairTest, ThreeTurnsMendTheKettle) {
    // If the two seconds counted as more than one turn, the bolt would be done before the check
    // after the second pull.
    Pull(2);  // one turn, however long
    Pull(0.6f);
    EXPECT_TRUE(bolt->object()->IsActive());
    Pull(0.6f);
    EXPECT_TRUE(RunUntil([&] { return !bolt->object()->IsActive(); }));
    Run(1);
    EXPECT_TRUE(PlayerScript::Instance()->CanMove());
}

TEST_F(RepairTest, WhoLeavesHasMendedNothing) {
    // One turn is already made, so leaving has to throw away real progress.
    Pull(0.6f);
    Input::Press("Menu");
    Run(2);
    EXPECT_FALSE(game->object()->IsActive());
    // The bolt goes inactive when the repair is done. Still being active, it can be tried again.
    EXPECT_TRUE(bolt->object()->IsActive());
    EXPECT_TRUE(PlayerScript::Instance()->CanMove());
}

}  // namespace
