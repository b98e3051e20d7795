/*
 * Checks the things in a scene that act on the player or are worked by them: teleport pads,
 * switches, pushing zones and the surfaces underfoot. Each is described as scene text and wired by
 * object names, such as a pad's target or a switch's lamp. Three tests then let a player walk in
 * or press a key and watch the outcome over time. The last needs no player and asks the surface
 * manager directly about points on the ground.
 */
#include "engine/physics/RigidBody.h"
#include "player/PlayerWorld.h"
#include "player/controller/SurfaceManager.h"
#include "player/controller/extras/InteractReceiver.h"

using ExtrasTest = PlayerWorld;

TEST_F(ExtrasTest, PadsLeadToEachOther) {
    // Each pad is the other's target, so arriving means standing in a trigger that leads back.
    Build(R"([
        {"name": "Here", "position": [0, 1, 3], "BoxCollider": {"isTrigger": true, "size": [1, 2, 1]}, "Teleport": {"target": "There"}},
        {"name": "There", "position": [10, 1, 3], "rotation": [0, 90, 0], "BoxCollider": {"isTrigger": true, "size": [1, 2, 1]}, "Teleport": {"target": "Here"}}])");
    Enter();
    Walk(0, 1);
    ASSERT_TRUE(RunUntil([&] { return player->Position().x > 5; }, 3));
    Stand();
    // A second on the far pad without input must change nothing. The player has also taken over
    // its rotation of 90 degrees, so forward is now along +X.
    Run(1);
    EXPECT_NEAR(player->Position().x, 10, 0.3f) << "not sent back at once";
    EXPECT_NEAR(player->EulerAngles().y, 90, 1);
    // Walks off the pad and then backwards onto it, because it works again only after it has been
    // left.
    Walk(0, 1);
    Run(1);
    Walk(0, -1);
    EXPECT_TRUE(RunUntil([&] { return player->Position().x < 5; }, 4)) << "but when they step on it again";
}

TEST_F(ExtrasTest, SwitchesAnswerToTheInteractKey) {
    Build(R"([
        {"name": "Switch", "position": [0, 1.5, 1.5], "BoxCollider": {"size": [0.3, 0.3, 0.3]}, "InteractReceiver": {},
         "Switcher": {"type": "OnOff", "cooldown": 0.5, "initialEvents": true, "EventOn": [{"on": "Lamp", "do": "SetActive", "with": true}],
                      "EventOff": [{"on": "Lamp", "do": "SetActive", "with": false}]}},
        {"name": "Lamp"}])");
    Enter();
    Ref<Object> lamp = Find("Lamp");
    // Nobody has touched the switch, but the lamp is off: initialEvents runs the events of the
    // starting state, which is off.
    EXPECT_FALSE(lamp->IsActive());
    Input::Press("Interact");
    // The lamp answers with a short delay: still off after 0.1 s, on after 0.4 s.
    Run(0.1f);
    EXPECT_FALSE(lamp->IsActive());
    Run(0.3f);
    EXPECT_TRUE(lamp->IsActive());
    Input::Press("Interact");  // too soon
    // The second press comes 0.4 s after the first, within the cooldown of 0.5 s, and is dropped
    // rather than kept for later. After these 0.6 s the next press counts again.
    Run(0.6f);
    EXPECT_TRUE(lamp->IsActive());
    Input::Press("Interact");
    Run(0.6f);
    EXPECT_FALSE(lamp->IsActive());
}

TEST_F(ExtrasTest, PushesWhoeverStepsIntoThem) {
    Build(R"([{"name": "Wind", "position": [0, 1, 3], "BoxCollider": {"isTrigger": true, "size": [2, 2, 2]},
               "AddForcePlatform": {"mode": "VelocityChange", "force": [0, 12, 0]}}])");
    Enter();
    Walk(0, 1);
    float highest = 0;
    // The height is taken in each frame, since the player may be back on the ground when the walk
    // ends.
    for (int i = 0; i < 90; ++i) {
        Frame();
        highest = std::max(highest, Feet().y);
    }
    EXPECT_GT(highest, 0.15f);
}

TEST_F(ExtrasTest, StepsKnowTheGround) {
    Build(R"([{"template": "player/surfaces"}, {"template": "town/ground"}, {"name": "Houses and plants", "children": [
        {"name": "Home", "position": [-80, 0, -25], "children": [{"template": "town/home-surfaces"}]}]}])");
    // The floor of the test reaches from -30 to 30 at height 0 and would lie over the road at x =
    // -20.
    world().DestroyNow(Find("Floor"));
    Frame();
    auto surface = [](Vec3 place) {
        // The ray starts 3 m above the place and ends 7 m below it. Without the Placeable layer it
        // could miss the floor that things stand on.
        Hit hit = Physics::CastRay(place + kUp * 3.f, -kUp, 10, {layer::kDefault, Layers::Number("Placeable")});
        return Gaitwork::SurfaceManager::Instance()->GetSurfaceIndex(hit.collider, hit.point);
    };
    EXPECT_EQ(surface({-20, 0, 1.5f}), 0);   // the road
    EXPECT_EQ(surface({-80, 0, 25}), 3);     // grass
    EXPECT_EQ(surface({-80, 0, -25}), 2);    // planks, below a floor that things stand on
}
