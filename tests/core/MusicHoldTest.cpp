/*
 * Checks which music is heard when several parts of the game ask for some at once. A MusicHold is
 * a claim with an owner and a rank; AudioManager plays the highest claim and returns to the next
 * when that one is released, goes out of scope or loses its owner. Changes fade, so the tests let
 * frames pass before they listen.
 */
#include "TestWorld.h"
#include "core/GameManager.h"
#include "core/sound/AudioManager.h"
#include "player/PlayerHold.h"

class MusicHoldTest : public TestWorld {
  protected:
    MusicHoldTest() : audio(AudioManager::Instance()) {}
    // Joins the names of all sources that are playing. Two tracks at once give "A over B", which
    // equals neither name, so an old track that doesn't stop makes the test fail.
    std::string Heard() {
        Frame();
        std::string names;
        for (const auto& source : audio->_audioSourceBGMs) {
            if (source->IsPlaying()) names += names.empty() ? source->clip->Name() : " over " + source->clip->Name();
        }
        return names;
    }
    /// Once the old track has faded out.
    std::string HeardSoon() {
        Frame(80);
        return Heard();
    }
    // Translates the name of a music entry into that of its first clip, which is what the sources
    // report.
    static std::string File(const char* music) { return SoundList::TheList().FindMusic(music)->clips.at(0)->Name(); }
    Ref<AudioManager> audio;
    Ref<Object> owner = Make("Owner");
};

TEST_F(MusicHoldTest, TheHighestRankIsHeardWhoeverCameLast) {
    MusicHold town(owner.Get(), MusicRank::Area, "Town Day");
    MusicHold fight(owner.Get(), MusicRank::Fight, "Fight Theme");
    EXPECT_EQ(HeardSoon(), File("Fight Theme"));
    {
        // Ranks below the fight, so it's never heard here; its claim ends with the block.
        MusicHold jukebox(owner.Get(), MusicRank::Jukebox, "Jukebox Slow");
        EXPECT_EQ(HeardSoon(), File("Fight Theme"));
    }
    EXPECT_EQ(HeardSoon(), File("Fight Theme")) << "the jukebox has ended, the fight hasn't";
    // Replaces the claim of the area while the fight covers it. The new track is heard only after
    // the fight is released.
    town = MusicHold(owner.Get(), MusicRank::Area, "Town Night");
    EXPECT_EQ(HeardSoon(), File("Fight Theme"));
    fight.Release();
    EXPECT_EQ(HeardSoon(), File("Town Night"));
}

TEST_F(MusicHoldTest, ItFadesWhileTheGameStandsStill) {
    MusicHold town(owner.Get(), MusicRank::Area, "Town Day");
    MusicHold fight(owner.Get(), MusicRank::Fight, "Fight Theme");
    Frame(80);
    // Stops the game time, so the fade has to run on real frames; the helper counts frames for the
    // same reason.
    PlayerHold reward(owner.Get(), kTime);
    fight.Release();
    EXPECT_EQ(HeardSoon(), File("Town Day"));
}

TEST_F(MusicHoldTest, SilenceEndsWithItsOwnerAndTheMusicGoesOnWhereItWas) {
    MusicHold town(Make("Town").Get(), MusicRank::Area, "Town Day");
    Run(20);
    Ref<Object> cutscene = Make("Cutscene");
    // An empty name is a claim for silence, with a rank like any other.
    MusicHold silence(cutscene.Get(), MusicRank::Cutscene, "");
    EXPECT_EQ(Heard(), "");
    audio->PlaySFXPauseBGM("Level Up");
    Run(10);
    EXPECT_EQ(Heard(), "") << "the end of an effect doesn't end a silent cutscene";
    cutscene->Destroy();
    EXPECT_EQ(Heard(), File("Town Day"));
    // The track played for 20 seconds before the silence and must go on from there, not from the
    // start and not from 30.
    EXPECT_NEAR(audio->_audioSourceBGMs[0]->PlaybackTime(), 20, 0.5f);
    // Between two scenes nobody holds any.
    Find("Town")->Destroy();
    EXPECT_EQ(Heard(), File("Town Day"));
}

TEST_F(MusicHoldTest, WhatAStoryLeavesBehindStaysUntilTheAreaIsAskedFor) {
    Ref<GameManager> game = GameManager::Instance();
    // Loading asks for the area's music too; without the wait that request could come later and
    // replace the track under test.
    ASSERT_TRUE(RunUntil([&] { return game->isFinishLoading; }));  // which asks for the area's own
    game->areaBGMList.resize(1);
    // Day and night get the same track, so the hour in the game doesn't matter.
    game->areaBGMList[0].bgmDayAudioID = game->areaBGMList[0].bgmNightAudioID = "Town Day";
    game->PlaySceneBGM();
    game->PlayUntilSceneBGM("Sad Theme");
    EXPECT_EQ(HeardSoon(), File("Sad Theme"));
    game->EnterBGMArea(BGMAreaEnum::Default);
    EXPECT_EQ(HeardSoon(), File("Town Day"));
}
