/*
 * Measures where an opponent's health bar lands on the screen. Look tilts the one camera, lets a
 * frame pass and projects both ends of the bar into the picture. The test repeats this for several
 * opponents, distances and tilts, and compares the result with shares of the picture's size.
 */
#include "characters/EnemyHealthDisplay.h"
#include "engine/render/Camera.h"
#include "TestWorld.h"

namespace {

/// Of a fighter who stands before the player, wherever the player looks.
class HealthBarTest : public TestWorld {
  protected:
    HealthBarTest() {
        Build(R"([{"name": "Eye", "tag": "MainCamera", "position": [0, 1.6, 0], "Camera": {}}])");
        eye = Find("Eye");
    }
    struct Seen {
        Vec2 left, right;
        float Width() const { return right.x - left.x; }
    };
    Seen Look(const Ref<Object>& bar, float pitch) {
        eye->SetEulerAngles({pitch, 0, 0});
        // The bar is measured after a frame has passed with the new tilt, so that it can adjust to
        // the view.
        Frame();
        constexpr float kHalf = 210;  // of the canvas's width
        Vec3 left = Camera::Main()->WorldToScreen(bar->ToWorld({-kHalf, 0, 0})), right = Camera::Main()->WorldToScreen(bar->ToWorld({kHalf, 0, 0}));
        // A point nearer than the near plane, or behind the camera, has no usable place on the
        // screen.
        EXPECT_GT(std::min(left.z, right.z), Camera::Main()->nearClip);
        return {Vec2(left), Vec2(right)};
    }
    Ref<Object> eye;
};

TEST_F(HealthBarTest, StaysInThePictureAndSmallHoweverNearHeIs) {
    const Vec2 picture = Camera::Main()->PictureSize();
    for (const char* kind : {"combat/thug", "combat/boss-soda", "combat/boss-henchman"}) {
        for (float away : {0.7f, 1.2f, 2.f, 4.f, 8.f}) {
            // Turned by 180 degrees, the enemy faces the camera at the origin.
            Ref<Object> enemy = world().Copy(Asset<Template>(kind), Vec3(0, 0, away), FromEuler({0, 180, 0}));
            Ref<Object> bar = enemy->GetInChildren<EnemyHealthDisplay>(true)->object();
            for (float pitch : {-10.f, 0.f, 15.f, 30.f}) {
                SCOPED_TRACE(fmt::format("{} from {} m, looking down by {}", kind, away, pitch));
                Seen seen = Look(bar, pitch);
                // On a picture 1000 wide the bar must measure between 20 and 250, from 0.7 metres
                // away as well as from 8.
                EXPECT_LT(seen.Width(), picture.x * 0.25f);
                EXPECT_GT(seen.Width(), picture.x * 0.02f);
                EXPECT_LT(seen.left.y, picture.y * 0.95f);
                EXPECT_NEAR((seen.left.x + seen.right.x) / 2, picture.x / 2, 5) << "above him";
            }
            // The enemy has to go before the next one is placed, or two would stand in the same
            // line of sight.
            enemy->Destroy();
            Frame();
        }
    }
}

}  // namespace
