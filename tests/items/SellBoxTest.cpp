#include "combat/Fighter.h"
#include "items/keepers/OnTriggerEnterSellPlaceable.h"
#include "player/PlayerWorld.h"

namespace {

struct Thrown {
    const char* thing;
    float from;  ///< metres to the box's middle
    Vec3 at;     ///< what the player looks at, from the box's place
};

constexpr Vec3 kLabel{0, 0.22f, 0.45f}, kOpening{0, 0.42f, 0}, kFarRim{0, 0.5f, -0.42f}, kCorner{0.45f, 0.25f, 0.45f};

class SellBoxTest : public PlayerWorld, public testing::WithParamInterface<Thrown> {
  protected:
    SellBoxTest() {
        Put(R"({"template": "places/sell-box", "name": "Box", "position": [0, 0, 3]})");
        Enter();
    }
};

TEST_P(SellBoxTest, WhatIsThrownAtItLiesInIt) {
    auto [thing, from, at] = GetParam();
    const Vec3 box = Find("Box")->Position();
    Stand(box + Vec3(0, 0, from));
    Ref<PickupPlaceScript> hand = PlayerScript::Instance()->pickupScript;
    auto look = [&](Vec3 there) {
        for (int i = 0; i < 90; ++i) {
            Fighter::LookAt(Eyes(), there);
            Frame();
        }
        Input::SetAxis("Mouse Look", Vec2(0));
        Frame();
    };
    look(box + at);
    const Vec3 ahead = Camera::Main()->object()->Forward();
    Ref<Object> made = world().Copy(Asset<Template>(thing), Eyes() + ahead * 0.9f, Quat(1, 0, 0, 0));
    Run(0.05f);
    look(made->Position() + Vec3(0, 0.05f, 0));
    hand->TryPickupOrPlace();
    Run(0.5f);
    ASSERT_TRUE(hand->isHoldingObject());
    look(box + at);
    hand->ThrowHeldObj();
    Run(2.5f);
    EXPECT_EQ(Find("Box")->GetInChildren<OnTriggerEnterSellPlaceable>()->Count(), 1) << "it lies " << made->Position().x << ", " << made->Position().y << ", "
                                                                                     << made->Position().z - box.z << " from the box";
}

INSTANTIATE_TEST_SUITE_P(Some, SellBoxTest,
                         testing::Values(Thrown{"food/coffee", 2, kLabel}, Thrown{"food/coffee", 2, kOpening}, Thrown{"food/coffee", 2, kFarRim},
                                         Thrown{"food/coffee", 2, kCorner}, Thrown{"food/coffee", 2.5f, kLabel}, Thrown{"food/coffee", 1.6f, kLabel},
                                         Thrown{"stations/pc-monitor", 2, kLabel}, Thrown{"stations/pc-monitor", 2, kOpening},
                                         Thrown{"furniture/stool", 2, kOpening}, Thrown{"fish/tuna", 2, kLabel}),
                         [](const auto& info) { return fmt::format("Throw{}", info.index); });

}  // namespace
