/*
 * Checks that cooldowns count game time, stand still in a pause, start over when started again and
 * survive saving. The timers count upwards from zero to the duration, and it is this elapsed time
 * that is saved and loaded.
 */
#include "TestWorld.h"
#include "core/GameManager.h"
#include "events/CooldownManager.h"
#include "persistence/SaveRecords.h"

using CooldownTest = TestWorld;

TEST_F(CooldownTest, ItRunsInGameTimeAndGoesOnAfterLoading) {
    Build(R"([{"name": "Cooldowns", "CooldownManager": {"cooldowns": [
                  {"cooldownID": "fridge", "cooldownDur": 3}, {"cooldownID": "fishing", "cooldownDur": 3}]}}])");
    Ref<CooldownManager> cooldowns = CooldownManager::Instance();
    // Fishing has 1 of its 3 seconds behind it, so 2.1 more finish it. An id that isn't configured
    // is never reported as done.
    cooldowns->LoadCooldowns({{"fishing", 1}, {"gone", 0}});
    EXPECT_TRUE(cooldowns->IsCooldownDone("fridge"));
    EXPECT_FALSE(cooldowns->IsCooldownDone("fishing"));
    EXPECT_FALSE(cooldowns->IsCooldownDone("gone"));
    Time::SetPauseFactor(0);
    Frame(300);
    EXPECT_FALSE(cooldowns->IsCooldownDone("fishing"));
    Time::SetPauseFactor(1);
    Run(2.1f);
    EXPECT_TRUE(cooldowns->IsCooldownDone("fishing"));
    cooldowns->StartCooldown("fridge");
    Run(1);
    // Starts from zero again: without that, 1 + 2.5 seconds would already exceed the 3.
    cooldowns->StartCooldown("fridge");
    Run(2.5f);
    EXPECT_FALSE(cooldowns->IsCooldownDone("fridge"));
    std::vector<CooldownSaveData> saved = cooldowns->SaveCooldowns();
    // Finished cooldowns are saved too, in configured order, while the unknown id is dropped.
    ASSERT_EQ(saved.size(), 2u);
    EXPECT_NEAR(saved[0].timer, 2.5f, 0.05f);
}
