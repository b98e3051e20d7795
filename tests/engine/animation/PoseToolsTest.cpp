// Aiming, looks by weight and ragdolls.
#include "TestWorld.h"
#include "engine/animation/Aim.h"
#include "engine/animation/MorphParts.h"
#include "engine/animation/Ragdoll.h"
#include "engine/physics/RigidBody.h"

namespace {

class PoseToolsTest : public TestWorld {};

// Bob faces yaw 90 and the bird stands at 135, level with the head. The chest takes 0.5 of its 30
// degrees, which is 15, and the head the remaining 30. With smoothing 0 nothing lags, and three
// frames show that the turns do not pile up.
TEST_F(PoseToolsTest, HeadAndChestTurnToATargetWithinTheirLimits) {
    Build(R"([{"name": "Bob", "rotation": [0, 90, 0],
               "Aim": {"weight": 1, "smoothing": 0, "target": "Bird",
                       "parts": [{"part": "Chest", "weight": 0.5, "limit": [30, 10]}, {"part": "Chest/Head", "limit": [60, 35]}]},
               "children": [{"name": "Chest", "position": [0, 1, 0], "children": [{"name": "Head"}]}]},
              {"name": "Bird", "position": [5, 1, -5]}])");
    Ref<Object> head = Find("Bob/Chest/Head"), bird = Find("Bird");
    Frame(3);
    Vec3 way = Normalized(bird->Position() - head->Position());
    EXPECT_NEAR(glm::dot(head->Forward(), way), 1, 1e-3f);
    EXPECT_NEAR(DeltaAngle(0, Find("Bob/Chest")->LocalEulerAngles().y), 15, 1) << "half of its limit, not more each frame";
    // Now the bird is about 169 degrees away from where Bob faces. The head's 60 degrees count
    // from Bob's own facing, with the chest's turn included; added to the chest's 15 they would
    // give 75.
    bird->SetPosition({-5, 1, -1});
    Frame(3);
    EXPECT_NEAR(std::abs(DeltaAngle(90, head->EulerAngles().y)), 60, 1) << "nobody's head turns right round";
    The<Aim>("Bob")->weight = 0;
    Frame(2);
    EXPECT_NEAR(glm::dot(head->Forward(), Find("Bob")->Forward()), 1, 1e-3f);
}

TEST_F(PoseToolsTest, LooksAreBlendedOrSwitchedByIndex) {
    Build(R"([{"name": "Body", "MorphParts": {"morphs": [
                  {"name": "Closed", "changes": [{"part": "Eye", "scale": [1, 0, 1]}]},
                  {"name": "Broken", "changes": [{"part": "Whole", "hide": true}, {"part": "Shards", "show": true}]}]},
               "children": [{"name": "Eye", "scale": 2}, {"name": "Whole"}, {"name": "Shards", "active": false}]}])");
    Ref<MorphParts> morphs = The<MorphParts>("Body");
    // Weights run up to 100 and scales multiply the part's own: at 75 the eye's height is 2 * (1 -
    // 0.75) = 0.5.
    morphs->SetWeight(0, 75);
    morphs->SetWeight(morphs->FindMorph("Broken"), 100);
    // There is no morph 9; setting it must leave the others as they are.
    morphs->SetWeight(9, 50);
    Frame();
    EXPECT_FLOAT_EQ(Find("Body/Eye")->LocalScale().y, 0.5f);
    EXPECT_FALSE(Find("Body/Whole")->IsActive());
    EXPECT_TRUE(Find("Body/Shards")->IsActive());
    // An index that matches no morph takes every look off and brings back the original scale and
    // activity.
    morphs->ShowOnly(-1);
    Frame();
    EXPECT_FLOAT_EQ(Find("Body/Eye")->LocalScale().y, 2);
    EXPECT_TRUE(Find("Body/Whole")->IsActive());
    EXPECT_FALSE(Find("Body/Shards")->IsActive());
}

TEST_F(PoseToolsTest, ARagdollFallsInOnePieceAndStandsUpAgain) {
    Build(R"([{"name": "Floor", "position": [0, -0.5, 0], "BoxCollider": {"size": [20, 1, 20]}},
              {"name": "Doll", "position": [0, 0.5, 0],
               "Ragdoll": {"parts": [{"part": "Hips", "size": [0.3, 0.3, 0.2]},
                                     {"part": "Hips/Chest", "size": [0.4, 0.4, 0.2], "centre": [0, 0.2, 0]},
                                     {"part": "Hips/Chest/Head", "size": [0.3, 0.3, 0.3], "centre": [0, 0.2, 0]}]},
               "children": [{"name": "Hips", "position": [0, 0.6, 0], "rotation": [10, 0, 0], "children": [
                   {"name": "Chest", "position": [0, 0.15, 0], "children": [{"name": "Head", "position": [0, 0.4, 0]}]}]}]}])");
    Ref<Object> hips = Find("Doll/Hips"), head = Find("Doll/Hips/Chest/Head"), chest = Find("Doll/Hips/Chest");
    Ref<Ragdoll> doll = The<Ragdoll>("Doll");
    // This push comes before the doll is turned on and must do no harm; the second one is meant to
    // move it.
    doll->Push({0, 0, 500});
    doll->TurnOn();
    doll->Push({0, 0, 500});
    Run(3);
    // The floor's top is at 0 and the head starts at about 1.6, so under 0.6 it has fallen and
    // over -0.1 it has not gone through.
    EXPECT_LT(head->Position().y, 0.6f);
    EXPECT_GT(head->Position().y, -0.1f);
    EXPECT_GT(hips->Position().z, 0.1f) << "it was pushed";
    // Head and chest were built 0.4 apart and have to stay so while they fall.
    EXPECT_NEAR(Distance(head->Position(), chest->Position()), 0.4f, 0.08f);
    doll->TurnOff();
    EXPECT_FLOAT_EQ(hips->LocalPosition().y, 0.6f);
    EXPECT_FALSE(hips->Get<RigidBody>());
    Run(1);
    EXPECT_FLOAT_EQ(hips->LocalPosition().y, 0.6f) << "no body is left that could fall";
}

}  // namespace
