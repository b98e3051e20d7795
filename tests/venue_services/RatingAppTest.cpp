// The program that shows the venue's name and the customers whom it brings.
#include "TownWorld.h"
#include "core/detail/CreateRenderTextureUtility.h"
#include "engine/ui/Image.h"
#include "venue_services/RatingManager.h"

using RatingAppTest = TownWorld;

TEST_F(RatingAppTest, StarsAreLitInPartAndCustomersBecomeKnownAtTheirLevel) {
    EnterTown();
    auto open = [&] {
        GameUIScreensManager::Instance()->OpenTablet(true);
        Run(0.5f);
        Tap("Rating app");
    };
    // A star's fill runs from 0 for dark to 1 for fully lit, with the first star at index 0.
    auto lit = [&](int star) { return Part("Rating window/Content/Stars")->Child(star)->Find("Lit")->Get<Image>()->fillAmount; };
    auto isKnown = [&](int card) { return Part("Rating window/Content/Guests/View/Content")->Child(card)->Find("Known")->IsActive(); };
    open();
    EXPECT_EQ(lit(0), 1);
    EXPECT_EQ(lit(1), 0);
    EXPECT_TRUE(isKnown(0));
    auto known = [&] {
        int count = 0;
        for (int card = 0; card < Part("Rating window/Content/Guests/View/Content")->ChildCount(); ++card) count += isKnown(card);
        return count;
    };
    const int knownAtFirst = known();
    // Each customer drawn on a card has one of these in the world, so counting them shows how many
    // are being drawn.
    auto stands = [&] { return int(world().FindAll<CreateRenderTextureUtility>().size()); };
    Run(0.5f);
    const int seen = stands();
    EXPECT_GT(seen, 4);
    EXPECT_LT(seen, knownAtFirst) << "only those in view";
    Ref<RatingManager> rating = RatingManager::Instance();
    while (rating->currRatingLevel < 2) rating->AddXP(5, false);
    // At level 2 the first two stars are full. These further points light part of the third, at
    // index 2.
    rating->AddXP(5, false);
    // Closing the tablet must remove the drawn customers, and opening it again must show the new
    // rating.
    Tap("Off");
    Run(0.5f);
    EXPECT_EQ(stands(), 0) << "nobody waits behind a closed screen";
    open();
    EXPECT_GT(lit(2), 0);
    EXPECT_LT(lit(2), 1);
    EXPECT_GT(known(), knownAtFirst);
}
