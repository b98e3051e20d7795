/*
 * Moves a player's body towards and away from barriers and reads how visible their walls become. A
 * barrier fades in when the player is near and passes this on to the ones it links to, but not to
 * their links. The walker is placed by hand and time is run after each move, so that the triggers
 * and fades can follow.
 */
#include "TestWorld.h"
#include "engine/render/ModelRenderer.h"
#include "world/MapBarrier.h"

namespace {

class BarrierTest : public TestWorld {
  protected:
    // Zero alpha means that the wall can't be seen.
    float Alpha(const std::string& wall) { return The<ModelRenderer>(wall + "/Wall")->SlotColor(0).a; }
};

TEST_F(BarrierTest, ShowsItselfAndItsLinksToThePlayerOnce) {
    // A links to B and B to C, each 50 apart. With the walker at A, the others are too far off to
    // notice it, so what they show comes from the links.
    Build(R"([
        {"template": "places/barrier", "name": "A", "MapBarrier": {"otherBarrrier": ["B"]}},
        {"template": "places/barrier", "name": "B", "position": [0, 0, 50], "MapBarrier": {"otherBarrrier": ["C"]}},
        {"template": "places/barrier", "name": "C", "position": [0, 0, 100]},
        {"name": "Walker", "tag": "Player", "layer": 10, "position": [0, 1, -20], "RigidBody": {"isKinematic": true}, "CapsuleCollider": {}}])");
    Run(0.6f);
    EXPECT_EQ(Alpha("A"), 0);
    Find("Walker")->SetPosition({0, 1, -1});
    Run(0.2f);
    float risen = Alpha("A");
    EXPECT_GT(risen, 0);
    EXPECT_GT(Alpha("B"), 0);
    EXPECT_EQ(Alpha("C"), 0);  // no further than its own links
    // The walker leaves after 0.2, while the walls are still rising. They must turn back from
    // where they are, not finish rising first.
    Find("Walker")->SetPosition({0, 1, -20});
    Frame(3);
    EXPECT_LE(Alpha("A"), risen + 0.05f);  // turned around on the way
    Run(0.6f);
    EXPECT_EQ(Alpha("A"), 0);
    EXPECT_EQ(Alpha("B"), 0);

    Find("B")->SetPosition({0, 0, 4});
    // Stands between A at 0 and B at 4, then steps past B to 5, which leaves A but not B.
    Find("Walker")->SetPosition({0, 1, 2});  // near both
    Run(0.6f);
    Find("Walker")->SetPosition({0, 1, 5});
    Run(0.6f);
    EXPECT_EQ(Alpha("A"), 0);
    EXPECT_GT(Alpha("B"), 0) << "who leaves one still stands before the other";
    // B is switched off while visible, so its fade must not be left half done.
    Find("B")->SetActive(false);
    Run(0.6f);
    EXPECT_EQ(Alpha("B"), 0) << "nor is it seen from afar when it comes back";
}

}  // namespace
