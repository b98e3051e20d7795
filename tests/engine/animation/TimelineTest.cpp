/*
 * Plays a four-second timeline over a small scene and collects sounds, signals and the finish in
 * one string, in the order they come. Comparing that string shows what fired, what fired twice and
 * what did not fire. The scene itself is checked through its active objects and the arm's angle.
 * Renew puts a fresh player with the same timeline in place, so that each way of ending begins
 * with an unplayed one.
 */
#include "engine/animation/TimelinePlayer.h"

#include "TestWorld.h"
#include "AssetText.h"

namespace {

class TimelineTest : public TestWorld {
  protected:
    TimelineTest() {
        Build(R"([{"name": "Scene", "children": [{"name": "Hero", "children": [{"name": "Arm"}]}, {"name": "Bomb"},
                   {"name": "Cam A", "active": false}, {"name": "Cam B", "active": false}]}])");
        // The signal end at 9 s lies beyond the length of 4 s and comes when the timeline ends.
        // Gift is marked as always, so skipping still sends it.
        timeline = AssetFromText<Timeline>(R"({
            "length": 4,
            "activity": [{"on": "Bomb", "spans": [[1, 2], [3.5, 4]]}],
            "cameras": [{"at": 0, "camera": "Cam A"}, {"at": 2, "camera": "Cam B"}],
            "sounds": [{"at": 1, "sound": "Buy"}],
            "signals": [{"at": 9, "signal": "end"}, {"at": 1, "signal": "gift", "always": true}, {"at": 2, "signal": "mood"}]
        })");
        auto raise = std::make_shared<AnimationClip>();
        raise->parts["Arm"].rotation = {Vec4(0, 0, 0, 0), Vec4(1, 90, 0, 0)};
        timeline->clips = {ClipTrack{"Hero", {TimelineClip{1, raise, 0, 0, 1}}}};
        Renew();
    }
    /// A player that has played nothing yet.
    void Renew() {
        if (player) player->Destroy();
        player = Find("Scene")->Add<TimelinePlayer>();
        player->timeline = timeline;
        player->playOnStart = false;
        for (const char* name : {"end", "gift", "mood"}) {
            player->signals[name].Add(player.Get(), [this, name] { heard += std::string(name) + " "; });
        }
        // OnSound is shared by all players. The listener belongs to this player, so that
        // destroying it keeps sounds from being written twice after Renew.
        TimelinePlayer::OnSound().Add(player.Get(), [this](std::string sound) { heard += sound + " "; });
        player->onFinished.Add(player.Get(), [this] { heard += "finished "; });
    }
    bool IsOn(const std::string& path) { return Find("Scene/" + path)->IsActive(); }

    std::shared_ptr<Timeline> timeline;
    Ref<TimelinePlayer> player;
    std::string heard;
};

TEST_F(TimelineTest, PlaysItsTracksInTime) {
    player->Play();
    EXPECT_TRUE(IsOn("Cam A"));
    Run(1.5f);
    EXPECT_TRUE(IsOn("Bomb"));
    // The clip starts at 1 s and turns the arm by 90 degrees in a second, so 1.5 s gives 45.
    EXPECT_NEAR(Find("Scene/Hero/Arm")->LocalEulerAngles().x, 45, 5);
    player->Pause();
    Run(1);
    EXPECT_NEAR(player->Now(), 1.5f, 0.05f);
    player->Play();
    Run(1);
    EXPECT_FALSE(IsOn("Bomb"));
    EXPECT_TRUE(IsOn("Cam B"));
    EXPECT_FALSE(IsOn("Cam A"));
    Run(5);
    EXPECT_TRUE(IsOn("Bomb")) << "what lasts to the end stays";
    EXPECT_EQ(heard, "Buy gift mood end finished ");
}

// Skipping leaves out the sound and mood but still sends gift and end, and a second Skip after the
// finish adds nothing.
TEST_F(TimelineTest, TheLastSignalFiresExactlyOnceHoweverItEnds) {
    struct { const char* name; std::function<void()> act; const char* expected; } cases[] = {
        {"played in long frames", [&] { player->Play(); for (int i = 0; i < 99; ++i) world().Frame(0.3f); }, "Buy gift mood end finished "},
        {"skipped", [&] { player->Play(); Run(0.5f); player->Skip(); Run(5); player->Skip(); }, "gift end finished "},
        {"skipped before it began", [&] { player->Skip(); Run(5); }, "gift end finished "},
        {"played twice", [&] { player->Play(); Run(5); player->Play(); Run(5); },
         "Buy gift mood end finished Buy gift mood end finished "},
    };
    for (auto& one : cases) {
        heard.clear();
        Renew();
        one.act();
        EXPECT_EQ(heard, one.expected) << one.name;
        EXPECT_TRUE(IsOn("Cam B"));
        EXPECT_TRUE(IsOn("Bomb"));
    }
}

TEST_F(TimelineTest, ASignalMaySkipTheRestOrDestroyThePlayer) {
    player->signals["gift"].Add(player.Get(), [this] { player->Skip(); });
    player->Play();
    Run(5);
    EXPECT_EQ(heard, "Buy gift end finished ");
    heard.clear();
    // The fixture's listener was added first and writes end before the player is destroyed;
    // finished can then no longer follow.
    player->signals["end"].Add(player.Get(), [this] { world().DestroyNow(player->object()); });
    player->Play();
    Run(5);
    EXPECT_EQ(heard, "Buy gift end ");
}

}  // namespace
