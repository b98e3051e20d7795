// What the player looks at, the buttons that it gets, and what a tap does.
#include "core/GameManager.h"
#include "core/LevelXPManager.h"
#include "engine/render/Outline.h"
#include "engine/ui/Text.h"
#include "interaction/InteractionButtonManager.h"
#include "interaction/InteractionButtonScript.h"
#include "interaction/TriggerEventBaseClass.h"
#include "interaction/generic/OnTriggerPayMoney.h"
#include "player/PlayerScript.h"
#include "player/PlayerWorld.h"
#include "ui/PopupTextManager.h"
#include "ui/Told.h"

/// Counts its uses.
class Lever : public TriggerEventBaseClass {
    COMPONENT(Lever, TriggerEventBaseClass);

  public:
    int uses = 0;
    // A refused press leaves the count as it was, which is how the tests tell it from one that
    // came through.
    void Execute() override { ++uses; }
};
DESCRIBE(Lever) {}

class OptionsTest : public PlayerWorld {
  protected:
    OptionsTest() {
        // The canvas with the options and the GameManager are built before Enter(), so they are
        // there when the player comes in.
        Build(R"([{"name": "Canvas", "template": "ui/canvas", "children": [{"template": "ui/options"}]},
                  {"name": "Game", "GameManager": {}}])");
        options = The<InteractionButtonManager>("Options");
        Enter();
    }
    /// In reach before the player's eyes.
    void Show(const std::string& components) {
        // The outline starts disabled, so finding it enabled later proves that the look did it.
        // `components` is pasted in after a comma: it must be JSON members without a leading
        // comma.
        Put(Box("Thing", Eyes() + kForward * 2.f, Vec3(0.5f), ", \"Outline\": {\"enabled\": false}, " + components));
        Frame(3);
    }
    void LookAway(bool away) {
        // Teleports to the same position, so just the view turns: 90 degrees to the side, or back
        // to straight ahead.
        PlayerScript::Instance()->TeleportPlayer(player->Position(), {0, away ? 90.f : 0, 0}, true, false);
        Run(0.4f);
    }
    void Use() {
        Input::Press("Interact");
        Frame(2);
    }
    Ref<InteractionButtonManager> options;
};

TEST_F(OptionsTest, AnUnmetLevelDropsTheOptionUntilThePlayerLooksAgain) {
    Show(R"("Lever": {"levelRequirement": 5})");
    ASSERT_EQ(options->CurrOptionsAmount(), 1);
    EXPECT_TRUE(Find("Thing")->Get<Outline>()->IsEnabled());
    Use();
    EXPECT_TRUE(WasToldThat("interaction-level-not-reached"));
    EXPECT_EQ(options->CurrOptionsAmount(), 0);
    // Staying in view doesn't bring a dropped option back; the look has to leave the thing and
    // return.
    LookAway(true);
    LookAway(false);
    ASSERT_EQ(options->CurrOptionsAmount(), 1);
    // The requirement is inclusive: level 5 satisfies a levelRequirement of 5.
    LevelXPManager::Instance()->currPlayerLevel = 5;
    Use();
    EXPECT_EQ(The<Lever>("Thing")->uses, 1);
}

TEST_F(OptionsTest, AThugKeepsTheOptionButNobodyCanUseIt) {
    Show(R"("Lever": {})");
    GameManager::Instance()->isPremanWild = true;
    Use();
    EXPECT_TRUE(WasToldThat("interaction-can-not-do-that"));
    EXPECT_EQ(The<Lever>("Thing")->uses, 0);
    // Unlike an unmet level, this refusal leaves the option in place, with no need to look again.
    EXPECT_EQ(options->CurrOptionsAmount(), 1);
}

TEST_F(OptionsTest, AGroupOffersItsActiveOnesAndFollowsThem) {
    // The group lists three triggers, but C is inactive and isn't offered, which makes two.
    Show(R"("MultipleInteractionTriggerScript": {"interactionTriggerList": ["A", "B", "C"]},
            "children": [{"name": "A", "Lever": {}}, {"name": "B", "Lever": {}}, {"name": "C", "Lever": {}, "active": false}])");
    ASSERT_EQ(options->CurrOptionsAmount(), 2);
    Find("Thing/C")->SetActive(true);
    Frame(3);
    EXPECT_EQ(options->CurrOptionsAmount(), 3);
    // The index counts from 0 over the options A, B, C, so 1 is B.
    options->Choose(1);
    Use();
    EXPECT_EQ(The<Lever>("Thing/B")->uses, 1);
    // A trigger that is destroyed leaves the options while the player is still looking: three
    // become two.
    Find("Thing/A")->Destroy();
    Frame(3);
    EXPECT_EQ(options->CurrOptionsAmount(), 2);
}

TEST_F(OptionsTest, APriceShowsAndFollowsThePlayersMoney) {
    GameManager::Instance()->SetMoneyLp(300);
    // The price has a part that depends on the player's money and a fixed part, payNeeded.
    Show(R"("OnTriggerPayMoney": {"isPercentage": true, "payPercentage": 0.5, "payNeeded": 10})");
    ASSERT_EQ(options->CurrOptionsAmount(), 1);
    Ref<InteractionButtonScript> view = options->ShownButtons()[0].optionButton;
    // Half of 300 is 150; the label doesn't include the fixed 10.
    EXPECT_EQ(view->priceText->text, "150");
    EXPECT_EQ(view->playerMoneyText->text, "300");
    // No frame passes before the next check, so the label must change together with the money.
    GameManager::Instance()->SetMoneyLp(400);
    EXPECT_EQ(view->playerMoneyText->text, "400");
    Use();
    // The amount is worked out from the money at the time of use: 400 * 0.5 + 10 = 210, which
    // leaves 190.
    EXPECT_EQ(GameManager::Instance()->moneyLp(), 190) << "half of it and ten on top";
}

TEST_F(OptionsTest, NoOutlineWithoutTheHud) {
    Put(Box("Hint", {0, 50, 0}, Vec3(1)));
    // Gives the F1 key something to toggle. The hint is 50 up, out of the way of the player's
    // look.
    PlayerScript::Instance()->toggleF1Objects = {Find("Hint")};
    Show(R"("Lever": {})");
    Ref<Outline> outline = The<Outline>("Thing");
    ASSERT_TRUE(outline->IsEnabled());
    Input::Press("F1");
    Run(0.4f);
    EXPECT_FALSE(outline->IsEnabled());
    Input::Press("F1");
    Run(0.4f);
    // Showing the HUD again is not enough, although the thing was in view the whole time; the
    // outline comes with a new look.
    EXPECT_FALSE(outline->IsEnabled()) << "it waits for another look";
    LookAway(true);
    LookAway(false);
    EXPECT_TRUE(outline->IsEnabled());
}
