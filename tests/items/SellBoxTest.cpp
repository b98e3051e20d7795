/*
 * Throws things at a sell box from several distances and checks that they end up inside it. Each
 * throw goes the way of a player: look, pick up, aim, throw, and wait until the thing lies still.
 * The single throws are parameters and each gets a new world, while one test throws three things
 * into the same box to see that they find room beside each other.
 */
#include "combat/Fighter.h"
#include "items/keepers/OnTriggerEnterSellPlaceable.h"
#include "player/PlayerWorld.h"

namespace {

struct Thrown {
    const char* thing;
    float from;  ///< metres to the box's middle
    Vec3 at;     ///< what the player looks at, from the box's place
};

// Offsets from the box's place. The player stands on the side of positive z, so kLabel is on the
// near side and kFarRim on the other.
constexpr Vec3 kLabel{0, 0.22f, 0.45f}, kOpening{0, 0.42f, 0}, kFarRim{0, 0.5f, -0.42f}, kCorner{0.45f, 0.25f, 0.45f};

class SellBoxTest : public PlayerWorld {
  protected:
    SellBoxTest() {
        Put(R"({"template": "places/sell-box", "name": "Box", "position": [0, 0, 3]})");
        Enter();
    }
    void Look(Vec3 there) {
        // The view is turned through the look axis over many frames, as by a player, and not set
        // at once. The axis goes back to zero at the end, or the view would go on turning.
        for (int i = 0; i < 90; ++i) {
            Fighter::LookAt(Eyes(), there);
            Frame();
        }
        Input::SetAxis("Mouse Look", Vec2(0));
        Frame();
    }
    void Throw(const Thrown& one) {
        const Vec3 box = Find("Box")->Position();
        // With the box at z 3 and a distance of 2, the player stands at z 5.
        Stand(box + Vec3(0, 0, one.from));
        Ref<PickupPlaceScript> hand = PlayerScript::Instance()->pickupScript;
        Look(box + one.at);
        const Vec3 ahead = Camera::Main()->object()->Forward();
        Ref<Object> made = world().Copy(Asset<Template>(one.thing), Eyes() + ahead * 0.9f, Quat(1, 0, 0, 0));
        Run(0.05f);
        // The thing has begun to fall by now, so the look goes to where it is and not to where it
        // was made.
        Look(made->Position() + Vec3(0, 0.05f, 0));
        hand->TryPickupOrPlace();
        Run(0.5f);
        ASSERT_TRUE(hand->isHoldingObject());
        // Picking up has turned the view to the thing, so the aim must be taken again.
        Look(box + one.at);
        hand->ThrowHeldObj();
        Run(2.5f);
        where_ = made->Position() - box;
    }
    int InIt() { return Find("Box")->GetInChildren<OnTriggerEnterSellPlaceable>()->Count(); }
    // Only for the message of a failed test, which then tells how far the throw missed.
    Vec3 where_{0};  ///< the last one lies, from the box
};

class OneThrownTest : public SellBoxTest, public testing::WithParamInterface<Thrown> {};

TEST_P(OneThrownTest, LiesInIt) {
    Throw(GetParam());
    EXPECT_EQ(InIt(), 1) << "it lies " << where_.x << ", " << where_.y << ", " << where_.z << " from the box";
}

TEST_F(SellBoxTest, WhatIsThrownLiesBesideWhatIsInIt) {
    for (const char* thing : {"furniture/stool", "furniture/plant-pot", "furniture/stool"}) Throw({thing, 2, kLabel});
    EXPECT_EQ(InIt(), 3);
}

INSTANTIATE_TEST_SUITE_P(SellBox, OneThrownTest,
                         testing::Values(Thrown{"food/coffee", 2, kLabel}, Thrown{"food/coffee", 2, kOpening}, Thrown{"food/coffee", 2, kFarRim},
                                         Thrown{"food/coffee", 2, kCorner}, Thrown{"food/coffee", 2.5f, kLabel}, Thrown{"food/coffee", 1.6f, kLabel},
                                         Thrown{"stations/pc-monitor", 2, kLabel}, Thrown{"stations/pc-monitor", 2, kOpening},
                                         Thrown{"furniture/stool", 2, kOpening}, Thrown{"fish/tuna", 2, kLabel}),
                         [](const auto& info) { return fmt::format("Throw{}", info.index); });

}  // namespace
