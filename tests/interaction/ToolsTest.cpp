// Tools in the hand and what they do to what they are aimed at.
#include "engine/physics/RigidBody.h"
#include "interaction/setpieces/ObjectDemolish.h"
#include "interaction/tools/BaseballBat.h"
#include "interaction/tools/Gunting.h"
#include "interaction/tools/InteractablePickableWithRaycastBaseClass.h"
#include "interaction/tools/Wrench.h"
#include "interaction/tools/TargetInteractablePickableBaseClass.h"
#include "player/PickupPlaceScript.h"
#include "player/GenericPunchableScript.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerScript.h"
#include "player/PlayerWorld.h"
#include "story/BomCh1.h"

/// Notes every hit.
class Dummy : public TargetInteractablePickableBaseClass {
    COMPONENT(Dummy, TargetInteractablePickableBaseClass);

  public:
    std::vector<int> hits;  ///< damage; -1 for tools that do none
    void Interacted(std::optional<int> damage) override { hits.push_back(damage.value_or(-1)); }
};
DESCRIBE(Dummy) {}

class ToolsTest : public PlayerWorld {
  protected:
    ToolsTest() { Enter(); }
    // `sideways` moves the box off the line of sight; `kind` goes into the JSON as it is and must
    // be a name of the tool enum.
    void PutDummy(const std::string& kind, float sideways = 0) {
        Put(Box("Dummy", Eyes() + Vec3(sideways, 0, 2), Vec3(0.6f), R"(, "Dummy": {"typeEnum": ")" + kind + "\"}"));
        Frame(2);
    }
    const std::vector<int>& Hits() { return The<Dummy>("Dummy")->hits; }
};

TEST_F(ToolsTest, AToolWorksOnlyOnItsOwnKind) {
    Build(R"([{"name": "Broom", "InteractablePickableWithRaycastBaseClass": {"typeEnum": "Brush", "canOnlyStartInteractWhenLookingAtTarget": true}}])");
    Ref<InteractablePickableWithRaycastBaseClass> broom = The<InteractablePickableWithRaycastBaseClass>("Broom");
    PutDummy("Wrench");
    broom->Interact();
    EXPECT_TRUE(Hits().empty());
    // From here the kind fits, and being held is what is still lacking. The hit arrives once both
    // are true, as -1 because the broom passes no damage.
    The<Dummy>("Dummy")->typeEnum = InteractablePickableTypeEnum::Brush;
    broom->Interact();
    EXPECT_TRUE(Hits().empty()) << "it isn't in the hand";
    broom->SetCurrentlyHeld(true);
    Frame(2);
    broom->Interact();
    EXPECT_EQ(Hits(), (std::vector{-1}));
}

TEST_F(ToolsTest, OfABombTheColourCountsThatWasSeenWhenTheScissorsWereUsed) {
    const Vec3 at = Eyes() + Vec3(0, 0, 1.2f);
    // fmt turns each doubled brace into a single one; the bare pairs take the wire's position, 1.2
    // in front of the eyes.
    Build(fmt::format(R"([{{"name": "Box", "BomCh1": {{"kabelList": ["Wire"], "kabelDipotongRequired": 1, "screenChangeColorDur": 3}}}},
        {{"template": "story/bomb-wire", "name": "Wire", "position": [{}, {}, {}], "KabelBomCh1": {{"bomScript": "Box"}}}},
        {{"template": "tools/scissors-1", "name": "Scissors", "position": [0, 0, -5]}}])", at.x, at.y, at.z));
    Ref<BomCh1> bomb = The<BomCh1>("Box");
    bomb->Init();
    // The colour changes every 3 seconds, so 2.9 is just before a change.
    Run(2.9f);
    const BomCh1KabelWarna seen = bomb->CurrentColor();
    The<KabelBomCh1>("Wire")->warnaKabel = seen;
    The<Gunting>("Scissors")->Interact();
    // The change at 3 seconds falls into this second. The wire has the colour seen before it, so
    // the bomb is defused only if the colour was fixed when the scissors were used.
    Run(1);
    EXPECT_TRUE(bomb->IsDefused());
    bomb->Init();
    // Init() starts the time anew: 3.1 is just after the first change, and three seconds later, at
    // 6.1, the second is over too.
    Run(3.1f);
    const BomCh1KabelWarna next = bomb->CurrentColor();
    Run(3);
    EXPECT_NE(bomb->CurrentColor(), next) << "it changes while nobody cuts";
}

class BatTest : public ToolsTest {
  protected:
    BatTest() {
        Build(R"([{"name": "Bat", "Animator": {"controller": "tools/controllers/bat"},
                   "BaseballBat": {"anim": ".", "typeEnum": "BaseballBat", "damage": 5, "damageReduction": 30},
                   "children": [{"name": "Tool"}]}])");
        bat = The<BaseballBat>("Bat");
        bat->SetCurrentlyHeld(true);
    }
    Ref<BaseballBat> bat;
};

TEST_F(BatTest, HitsWhatIsNearTheLineOfSightButNotThroughWalls) {
    // The box is 0.6 wide, so its near side is still 0.3 from the line of sight: a single thin ray
    // would miss it.
    PutDummy("BaseballBat", 0.6f);
    bat->CheckRaycastAndInteract();
    EXPECT_EQ(Hits(), (std::vector{15}));
    // Stands halfway to the dummy and is wide enough to cover it; the count must stay at one.
    Put(Box("Wall", Eyes() + kForward * 1.f, {3, 3, 0.1f}));
    Frame();
    bat->CheckRaycastAndInteract();
    EXPECT_EQ(Hits().size(), 1u);
    // Removed at once, not at the end of a frame. With the wall gone, zero health is the one thing
    // left that can stop the strike.
    world().DestroyNow(Find("Wall"));
    PlayerScript::Instance()->playerHealth->SetHealthPoint(0);
    bat->CheckRaycastAndInteract();
    EXPECT_EQ(Hits().size(), 1u) << "the dead hit nothing";
}

TEST_F(BatTest, HitsWhatCanOnlyBePunchedAlsoBesideTheLineOfSight) {
    // Has no tool kind at all, just the script for punches, so the bat has to look for this
    // component separately and tell it through OnPunched.
    Put(Box("Ghost", Eyes() + Vec3(0.6f, 0, 2), Vec3(0.6f), R"(, "GenericPunchableScript": {})"));
    int hits = 0;
    The<GenericPunchableScript>("Ghost")->OnPunched.Add(bat.Get(), [&] { ++hits; });
    Frame(2);
    bat->CheckRaycastAndInteract();
    EXPECT_EQ(hits, 1);
    Put(Box("Wall", Eyes() + kForward * 1.f, {3, 3, 0.1f}));
    Frame();
    bat->CheckRaycastAndInteract();
    EXPECT_EQ(hits, 1);
}

TEST_F(BatTest, AParryWorksForHalfASecond) {
    // 0.4 is inside the half second and 0.6 is past it. A negative wait means that the guard is
    // raised without a swing, which blocks instead of parrying.
    for (auto [wait, expected] : {std::pair{0.4f, "parry"}, {0.6f, "late"}, {-1.f, "block"}}) {
        std::string got;
        bat->SecondaryInteract();
        if (wait >= 0) {
            // A swing while the guard is up starts the parry, and its time runs from here.
            bat->Interact();
            Run(wait);
        }
        bat->onSuccessParry = [&](BaseballBat&) { got += "parry"; };
        bat->onUnsuccessParry = [&](BaseballBat&) { got += "late"; };
        bat->onBlock = [&](BaseballBat&) { got += "block"; };
        bat->DoParryOrBlock();
        // The callbacks append, so a second answer would show as "parryparry".
        bat->DoParryOrBlock();  // each strike is answered once
        EXPECT_EQ(got, expected);
        // Ends the parry by hand, so the next round starts from a clean state.
        bat->AnimParryDone();
    }
    bat->SecondaryInteract();
    EXPECT_TRUE(bat->isBlocking());
    // Held without a strike, the guard drops by itself within 2.1 seconds.
    Run(2.1f);
    EXPECT_FALSE(bat->isBlocking()) << "nobody can guard for ever";
}

TEST_F(ToolsTest, ThingsBreakInStages) {
    Build(R"([{"name": "Crate", "ObjectDemolish": {"typeEnum": "BaseballBat", "requiredHit": 5, "damageThresholdToHit": 10,
                "normalObjectState": "Whole", "halfDestructState": "Cracked", "destroyedState": "Rubble"},
               "children": [{"name": "Whole"}, {"name": "Cracked"}, {"name": "Rubble"}]}])");
    Ref<ObjectDemolish> crate = The<ObjectDemolish>("Crate");
    // One below the threshold of 10: such a hit isn't added up, it doesn't count at all.
    crate->Interacted(9);
    EXPECT_EQ(crate->CurrentHit(), 0);
    // The state before each hit, from 0 hits to 6. Half of 5 is rounded down, so it cracks at 2
    // and breaks at 5; a further hit changes nothing.
    const char* expected[] = {"Whole", "Whole", "Cracked", "Cracked", "Cracked", "Rubble", "Rubble"};
    for (const char* state : expected) {
        for (const char* one : {"Whole", "Cracked", "Rubble"}) {
            // Checks all three children, so two stages shown at once would fail as well.
            EXPECT_EQ(Find(std::string("Crate/") + one)->IsActive(), std::string(one) == state) << crate->CurrentHit();
        }
        crate->Interacted(10);
    }
}

/// Remembers what it was told.
class RepairGame : public BaseMiniGame {
    COMPONENT(RepairGame, BaseMiniGame);

  public:
    int opened = 0, maxScore = 0;
    float speed = 0;
    // The count is never 0 after the increment, so this also reports that the game opened.
    bool Call() override { return ++opened; }
    void SetMaxScore(int score) override { maxScore = score; }
    void SetSpeed(float value) override { speed = value; }
    // Lets the test end the game as won at a moment of its choosing.
    void Win() { OnSuccess(); }
};
DESCRIBE(RepairGame) {}

TEST_F(ToolsTest, TheWrenchStartsAGameThatTellsItsTarget) {
    // Both games have the same class and differ in miniGameType, so the choice must go by the
    // type.
    Build(R"([{"name": "Games", "MiniGameManager": {"miniGameList": ["Repair", "Cards"]}},
              {"name": "Repair", "RepairGame": {"miniGameType": "Wrench"}}, {"name": "Cards", "RepairGame": {"miniGameType": "MatchCard"}},
              {"name": "Lamp", "active": false},
              {"name": "Wrench", "InteractablePickableWithRaycastWrench": {"typeEnum": "Wrench", "speed": 3}}])");
    Put(Box("Machine", Eyes() + kForward * 2.f, Vec3(1),
            R"(, "TargetInteractPickableMinigame": {"typeEnum": "Wrench", "maxScore": 0, "OnSuccess": [{"on": "Lamp", "do": "SetActive", "with": true}]})"));
    Frame();
    The<InteractablePickableWithRaycastWrench>("Wrench")->Interact();
    Ref<RepairGame> game = The<RepairGame>("Repair");
    EXPECT_EQ(game->opened, 1);
    // The target's maxScore of 0 stands for "not set", and the game gets 100; the speed comes from
    // the wrench.
    EXPECT_EQ(game->maxScore, 100);
    EXPECT_EQ(game->speed, 3);
    EXPECT_EQ(The<RepairGame>("Cards")->opened, 0);
    // The win goes from the game to the target, whose OnSuccess event switches the lamp on.
    game->Win();
    EXPECT_TRUE(Find("Lamp")->IsActive());
}
