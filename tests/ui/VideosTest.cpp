#include "engine/input/Input.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "items/InventoryManager.h"
#include "platform/RewardedVideo.h"
#include "player/ScreenKeys.h"
#include "ui/TabletWorld.h"

namespace {

/// Videos that end when the test says so.
class TestVideo : public RewardedVideo {
  public:
    bool isAvailable = true;
    std::function<void(bool)> done;

    bool IsAvailable() const override { return isAvailable; }
    void Show(std::function<void(bool)> newDone) override { done = std::move(newDone); }
};

class VideosTest : public TabletWorld {
  protected:
    VideosTest() {
        auto service = std::make_unique<TestVideo>();
        // The service is handed over in the next line, so only this plain pointer is left to steer
        // it with.
        video = service.get();
        RewardedVideo::Use(std::move(service));
        Tap("Tablet button");
    }
    void Watch(const std::string& in, bool completed = true) {
        Tap(in + "/Content/Watch");
        ASSERT_TRUE(video->done);
        // The callback is taken out before it is called, so the check above can't pass on an old
        // one when the next video is watched.
        std::exchange(video->done, nullptr)(completed);
        Frame(30);
        if (!completed) return;
        // A failed ASSERT leaves only this helper; the calling test goes on.
        ASSERT_TRUE(RunUntil([&] { return Part("Rewards/Container/Claim")->IsActive(); }));
        Frame(60);
        Tap("Rewards/Container/Claim");
        Frame(60);
    }
    std::string Shown(const std::string& path) { return Part(path)->Get<Text>()->text; }

    TestVideo* video;
};

TEST_F(VideosTest, EveryFifthVideoRaisesThePay) {
    // A level below zero counts as 0: five videos lead to level 1 and not to 2 below zero. They
    // pay 156 each, the next completed one 160.
    OfflineDataManager::Instance()->adLevel = -3;
    Tap("Lp videos app");
    EXPECT_EQ(Shown("Lp videos/Content/Reward/Label"), "156");
    float before = game->moneyLp();
    for (int i = 0; i < 5; ++i) Watch("Lp videos");
    EXPECT_EQ(game->moneyLp(), before + 5 * 156);
    EXPECT_EQ(Shown("Lp videos/Content/Level/Label"), "1");
    EXPECT_EQ(Part("Lp videos/Content/Bar/Filled")->Get<Image>()->fillAmount, 0);
    Watch("Lp videos", false);
    EXPECT_EQ(game->moneyLp(), before + 5 * 156);
    Watch("Lp videos");
    EXPECT_EQ(game->moneyLp(), before + 5 * 156 + 160);
}

TEST_F(VideosTest, TheHighestLevelStays) {
    // One video short of level 25. The first is still paid at level 24 with 29, the second at 25
    // with 30, and the level goes no further.
    OfflineDataManager::Instance()->adLevelExtra = 24;
    OfflineDataManager::Instance()->adProgressExtra = 4;
    Tap("Coin videos app");
    float before = game->moneyCoin();
    Watch("Coin videos");
    EXPECT_EQ(Shown("Coin videos/Content/Level/Label"), "MAX");
    Watch("Coin videos");
    EXPECT_EQ(game->moneyCoin(), before + 29 + 30);
    EXPECT_EQ(OfflineDataManager::Instance()->adLevelExtra, 25);
}

TEST_F(VideosTest, NothingIsPaidWithoutAVideo) {
    video->isAvailable = false;
    Tap("Lp videos app");
    float before = game->moneyLp();
    Tap("Lp videos/Content/Watch");
    // No callback was stored, so Show was never called.
    EXPECT_FALSE(video->done);
    EXPECT_EQ(game->moneyLp(), before);
}

TEST_F(VideosTest, AVideoTurnsTheReelForNothingWhateverKeysArePressedMeanwhile) {
    TheWorld().Create("Keys")->Add<ScreenKeys>();
    Tap("Store app");
    Tap("Loot box tab");
    float before = game->moneyLp();
    Tap("Free one");
    ASSERT_TRUE(video->done);
    for (const char* key : {"Tablet", "Inventory", "Menu"}) {
        Input::Press(key);
        Frame(3);
        EXPECT_TRUE(screens->IsScreenOpen()) << key;
    }
    video->done(true);
    // The prize may itself be money, so the sum may grow; it must only not shrink.
    EXPECT_GE(game->moneyLp(), before);
    EXPECT_FALSE(Part("Free one")->IsActive());
}

}  // namespace
