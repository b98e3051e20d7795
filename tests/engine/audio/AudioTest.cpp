/*
 * Follows sounds by the clock of the test world: most tests play made-up clips of known length and
 * compare the playback time or whether the source still plays. Others look at volumes, at the list
 * of named sounds and at a record that names one. The device tests open an output that nobody
 * hears, so that the sources go through an open device too.
 */
#include <cstdlib>
#include <set>

#include "TestWorld.h"
#include "engine/audio/AudioDevice.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/Sounds.h"

class AudioTest : public TestWorld {
  protected:
    std::shared_ptr<AudioClip> Clip(float seconds, const char* name = "beep") {
        // At 1000 samples a second a clip's length is easy to choose: 0.05 s makes 50 samples.
        return AudioClip::Make(name, std::vector<float>(size_t(seconds * 1000), 0.1f), 1000);
    }
    Ref<AudioSource> source = Make<AudioSource>("Radio");
};

TEST_F(AudioTest, AClipTakesItsTimeAndEnds) {
    source->clip = Clip(2);
    source->Play();
    Run(1);
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_NEAR(source->PlaybackTime(), 1, 0.05f);
    source->Pause();
    Run(3);
    EXPECT_FALSE(source->IsPlaying());
    source->Resume();
    // One second of the clip is left; at double pitch it lasts 0.5 s, so it still plays after 0.4
    // s and has ended after 0.6 s.
    source->pitch = 2;
    Run(0.4f);
    EXPECT_TRUE(source->IsPlaying());
    Run(0.2f);
    EXPECT_FALSE(source->IsPlaying());
    EXPECT_EQ(source->PlaybackTime(), 0);
}

TEST_F(AudioTest, AClipShorterThanAFrameIsHeard) {
    source->clip = Clip(0.05f);
    source->Play();
    // The first frame only starts the clip and does not advance it; otherwise 0.1 s would end a
    // 0.05 s clip before it was heard.
    world().Run(0.1f, 0.1f);
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_EQ(source->PlaybackTime(), 0) << "from its start";
    world().Run(0.1f, 0.1f);
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(AudioTest, ALoopGoesOnWhereItBegan) {
    source->clip = Clip(2);
    source->loop = true;
    source->SetPlaybackTime(1.5f);
    source->Play();
    Run(1);
    EXPECT_TRUE(source->IsPlaying());
    // 1.5 s and 1 s make 2.5 s, which is 0.5 s into the second round.
    EXPECT_NEAR(source->PlaybackTime(), 0.5f, 0.05f);
}

TEST_F(AudioTest, SoundRunsWhileTheGameIsPausedUnlessItBelongsToTheGame) {
    Ref<AudioSource> engine = Make<AudioSource>("Engine");
    engine->pausesWithGame = true;
    source->clip = engine->clip = Clip(10);
    source->Play();
    engine->Play();
    Time::SetPauseFactor(0);
    for (int i = 0; i < 60; ++i) Frame();
    EXPECT_NEAR(source->PlaybackTime(), 1, 0.05f);
    EXPECT_NEAR(engine->PlaybackTime(), 0, 0.05f);
}

TEST_F(AudioTest, AnInactiveObjectIsSilent) {
    source->clip = Clip(5);
    source->Play();
    source->object()->SetActive(false);
    EXPECT_FALSE(source->IsPlaying());
    // Play on an inactive object does nothing; the sound further down comes from playOnStart.
    source->Play();
    EXPECT_FALSE(source->IsPlaying());
    source->playOnStart = true;
    source->object()->SetActive(true);
    EXPECT_TRUE(source->IsPlaying());
}

TEST_F(AudioTest, ASoundAtAPlaceLeavesNothingBehind) {
    AudioSource::PlayAt(Clip(0.5f, "sounds/bang"), {1, 2, 3});
    EXPECT_EQ(Find("Sound of bang")->Position(), Vec3(1, 2, 3));
    Run(0.6f);
    EXPECT_FALSE(world().Find("Sound of bang"));
}

// -20 dB is a factor of 0.1. Music gets its own and the master's, 0.1 * 0.1 = 0.01, effects only
// the master's, and None neither.
TEST_F(AudioTest, VolumesAreDecibelsThatAddUp) {
    Mixer::SetVolume("MasterVol", -20);
    Mixer::SetVolume("BGMVol", -20);
    EXPECT_NEAR(Mixer::Gain(MixerGroup::BGM), 0.01f, 1e-5f);
    EXPECT_NEAR(Mixer::Gain(MixerGroup::SFX), 0.1f, 1e-5f);
    EXPECT_EQ(Mixer::Gain(MixerGroup::None), 1);
    EXPECT_EQ(Mixer::Volume("BGMVol"), -20);
}

TEST_F(AudioTest, EveryNamedSoundCanBePlayed) {
    const SoundList& list = SoundList::TheList();
    // One set for both lists, so an effect and a piece of music cannot share a name either.
    std::set<std::string> names;
    for (const auto* sounds : {&list.effects, &list.music}) {
        for (const SoundData& sound : *sounds) {
            EXPECT_TRUE(names.insert(sound.name).second) << sound.name << " is there twice";
            EXPECT_FALSE(sound.clips.empty()) << sound.name;
            for (const Asset<AudioClip>& clip : sound.clips) EXPECT_TRUE(clip && clip->Length() > 0.02f) << sound.name;
        }
    }
    EXPECT_GT(names.size(), 100u);
}

struct Bell : Component {
    COMPONENT(Bell, Component);

  public:
    SoundName sound;
};
DESCRIBE(Bell) { FIELDS(sound); }

TEST_F(AudioTest, AFileThatNamesAnUnknownSoundIsFaulty) {
    Build(R"([{"name": "Good", "Bell": {"sound": "Duck Fail"}}, {"name": "Silent", "Bell": {"sound": ""}}])");
    // Captured only from here, so that the complaint can come from the misspelt name alone.
    log::Capture log;
    Build(R"([{"name": "Bad", "Bell": {"sound": "Duck Fial"}}])");
    EXPECT_TRUE(log.Has("Duck Fial"));
}

/// Plays to a device that only keeps time.
class AudioDeviceTest : public AudioTest {
  protected:
    void SetUp() override {
        // OpenAL Soft reads this variable when it starts, so it has to be set before the device is
        // opened.
        setenv("ALSOFT_DRIVERS", "null", 1);
        ASSERT_TRUE(AudioDevice::Open());
    }
    void TearDown() override {
        Restart();  // ends what still sounds
        AudioDevice::Close();
    }
};

TEST_F(AudioDeviceTest, MoreSoundsThanTheDeviceCanPlayComeAndGo) {
    Make<AudioListener>("Ears");
    Ref<AudioSource> music = Make<AudioSource>("Music");
    music->loop = true;
    music->PlayClip("audio/music/win");
    // Starts 0.2 s before its end, so that the music has to loop while the many punches crowd the
    // device.
    music->SetPlaybackTime(music->clip->Length() - 0.2f);
    for (int i = 0; i < 300; ++i) {
        AudioSource::PlayAt("audio/fight/punch-1", {float(i % 70), 0, 0});
        if (i % 50 == 25) music->Pause();
        if (i % 50 == 40) music->Resume();
        Frame();
    }
    music->volume = 0;
    Frame();
    music->volume = 1;
    Run(1);
    EXPECT_TRUE(music->IsPlaying());
    EXPECT_FALSE(world().Find("Sound of punch-1"));
}
