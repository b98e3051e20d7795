// How well the venue is liked.
#include "venue_services/RatingManager.h"

#include "TestWorld.h"
#include "persistence/SaveRecords.h"
#include "world/achievements/AchievementManager.h"

// Works on a small table of three levels that need 10, 20 and 30 points, so each result can be
// followed by hand.
class RatingTest : public TestWorld {
  protected:
    void Begin(int maxLevel = 20) {
        Build(fmt::format(R"([{{"name": "Rating", "RatingManager": {{"maxLevel": {}, "ratingLevels": [
            {{"level": 1, "requiredXPThisLevel": 10}}, {{"level": 2, "requiredXPThisLevel": 20}},
            {{"level": 3, "requiredXPThisLevel": 30}}]}}}}])", maxLevel));
        rating = RatingManager::Instance();
        rating->LoadLevel(0);
    }
    void Expect(float level, float xp) {
        EXPECT_FLOAT_EQ(rating->currRatingLevel, level);
        EXPECT_NEAR(rating->currXPThisLevel, xp, 1e-4f);
    }
    Ref<RatingManager> rating;
};

TEST_F(RatingTest, RisesAndFallsThroughItsLevels) {
    Begin();
    // 10 of the 17 points finish level 1 and 7 remain in level 2. As 7 of 20 is 0.35, the decimal
    // level is 2.35.
    rating->AddXP(17, false);
    Expect(2, 7);
    EXPECT_FLOAT_EQ(rating->GetCurrRatingLevelDecimal(), 2.35f);
    rating->AddXP(0.125f, false);
    // 7.125 is kept with two decimals and not rounded up.
    Expect(2, 7.12f);
    // With true the 10 counts as 20: 27.12 less the 20 of level 2 leaves 7.12.
    rating->AddXP(10, true);
    Expect(3, 7.12f);
    // The sign is ignored. Taking 30 from 7.12 gives -22.88, and the 20 and 10 of the lower levels
    // bring it back to 7.12.
    rating->ReduceXP(-30);
    Expect(1, 7.12f);
    rating->ReduceXP(100);
    Expect(1, 0);
    rating->AddXP(30, false);
    rating->ReduceXP(100);
    Expect(1, 0);
}

TEST_F(RatingTest, EachLevelIsAnAchievementTheFirstOneToo) {
    Begin();
    Ref<AchievementManager> achievements = AchievementManager::Instance();
    // Clears earlier progress, so only the points below count.
    achievements->Load({});
    auto reached = [&] {
        return std::pair(achievements->GetCurrAchievementProgress("achievementRating1"),
                         achievements->GetCurrAchievementProgress("achievementRating2"));
    };
    rating->AddXP(1, false);
    EXPECT_EQ(reached(), std::pair(1, 0));
    rating->AddXP(10, false);
    EXPECT_EQ(reached(), std::pair(1, 1));
}

TEST_F(RatingTest, NeverPassesItsLastLevel) {
    for (int maxLevel : {20, 2}) {
        Begin(maxLevel);
        // The last level stops one point short of its requirement: 29 of 30, or 19 of 20. A
        // maxLevel of 20 still ends at the table's third level.
        float last = maxLevel == 2 ? 2 : 3, full = maxLevel == 2 ? 19 : 29;
        rating->AddXP(1000, true);
        Expect(last, full);
        rating->AddXP(5, false);
        Expect(last, full);
        EXPECT_TRUE(rating->IsCurrXPMaxed());
        Restart();
    }
}
