#include "combat/BossBaseClass.h"
#include "combat/FightWorld.h"
#include "combat/Fighter.h"

namespace {

struct Opponent {
    std::string name;
    int bat;       ///< the tier that a player has by then
    float health;  ///< and how much they stand
};

/// Fought with a player's own means, at the strength that a player has when the fight comes.
class FightsTest : public FightWorld, public testing::WithParamInterface<Opponent> {
  protected:
    /// Within walls that were put up after the ground was known, as in every arena.
    FightsTest() {
        for (int i = 0; i < 12; ++i) {
            Quat turn = FromEuler({0, float(i) * 30, 0});
            Put(Box("Wall", turn * Vec3(0, 1.5f, 7.7f), {4.3f, 5, 0.3f}, fmt::format(R"(, "rotation": [0, {}, 0])", i * 30)));
        }
    }
    /// Seconds until one of them is down.
    float Fight(const FightingHabits& habits) {
        TakeBat(GetParam().bat);
        health->SetMaxHealthPoint(GetParam().health);
        health->SetHealthPoint(GetParam().health);
        boss = Meet<BossBaseClass>("combat/boss-" + GetParam().name, {0, 0, 5});
        boss->InitializeEnemy(false);
        Fighter fighter(habits);
        float seconds = 0;
        for (; seconds < 240 && !boss->IsDead() && !health->isDead(); seconds += kFrame) {
            world().Frame(kFrame);
            fighter.Play(*boss);
            Vec3 at = boss->object()->Position();
            farthest = std::max(farthest, std::hypot(at.x, at.z));
        }
        RecordProperty("result", fmt::format("{:.0f} s, boss {}/{}, player {}", seconds, boss->Health(), boss->MaxHealth(), health->healthPoint()));
        return seconds;
    }
    static constexpr float kFrame = 1.f / 30;  // as on a slow phone
    Ref<BossBaseClass> boss;
    float farthest = 0;  ///< metres from the middle that he came
};

TEST_P(FightsTest, ADecentPlayerWinsWithinThreeMinutes) {
    float seconds = Fight(Fighter::kDecent);
    EXPECT_TRUE(boss->IsDead() && !health->isDead());
    EXPECT_GT(seconds, 45);
    EXPECT_LT(seconds, 180);
    EXPECT_LT(farthest, 7.1f) << "he stands in the wall";
}

TEST_P(FightsTest, WhoOnlySwingsLoses) {
    Fight(Fighter::kCareless);
    EXPECT_TRUE(health->isDead());
}

/// One of each kind; the others differ in looks and numbers.
INSTANTIATE_TEST_SUITE_P(Some, FightsTest, testing::Values(Opponent{"frog", 1, 100}, Opponent{"gatekeeper", 2, 115}, Opponent{"garlic", 3, 130}),
                         [](const auto& info) { return info.param.name; });

}  // namespace
