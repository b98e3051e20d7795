/*
 * Drives the shared AudioManager through simulated time and checks what its music sources hold
 * afterwards. Tests start tracks with PlayBGM, advance the world with Run and ask Playing which
 * source carries the clip, so a cross-fade shows as two tracks sounding at once. Other tests read
 * the mixer's decibels, the log, or the voices of the audio system by number.
 */
#include "TestWorld.h"
#include "core/sound/AudioManager.h"
#include "engine/animation/AssetText.h"
#include "engine/animation/TimelinePlayer.h"
#include "engine/audio/AudioSystem.h"
#include "engine/ui/Button.h"
#include "persistence/OfflineDataManager.h"

class MusicTest : public TestWorld {
  protected:
    MusicTest() : audio(AudioManager::Instance()) {}

    // The samples are all zero, since the tests look at clips, positions and volumes and not at
    // the sound. At 1000 samples a second, a track of 100 seconds takes 100,000 floats.
    static AudioData Track(const std::string& name, float seconds) {
        constexpr int kRate = 1000;
        AudioData track;
        track.name = name;
        track.clips = {AudioClip::Make(name, std::vector<float>(size_t(seconds * kRate)), kRate)};
        return track;
    }
    /// The source that plays the track, absent when none does.
    Ref<AudioSource> Playing(const AudioData& track) {
        // A source counts while it plays, even during its fade-out. A paused one does not, which
        // is how the tests see that music is held.
        for (const auto& source : audio->_audioSourceBGMs) {
            if (source->IsPlaying() && source->clip == track.clips[0]) return source;
        }
        return nullptr;
    }
    Ref<AudioManager> audio;
    AudioData town = Track("town", 100), fight = Track("fight", 20), sad = Track("sad", 50);
};

TEST_F(MusicTest, VolumesAreDecibels) {
    // The scale is linear from -60 to 0, so 0.25 gives -60 + 0.25 * 60 = -45. Values outside 0 to
    // 1 are clamped.
    const std::pair<float, float> cases[] = {{-0.2f, -60}, {0, -60}, {0.25f, -45}, {1, 0}, {1.7f, 0}};
    for (auto [volume, decibels] : cases) {
        OfflineDataManager::Instance()->SetBGMVol(volume);
        EXPECT_FLOAT_EQ(Mixer::Volume("BGMVol"), decibels);
    }
    audio->SetIsMasterOn(false);
    EXPECT_EQ(Mixer::Volume("MasterVol"), -60);
}

TEST_F(MusicTest, TheNextTrackTakesOverWhereTheOldOneWas) {
    audio->PlayBGM(town);
    Run(25);
    EXPECT_EQ(Playing(town)->volume, 1);
    audio->PlayBGM(town);
    EXPECT_NEAR(Playing(town)->PlaybackTime(), 25, 0.1f) << "it goes on undisturbed";
    audio->PlayBGM(fight, 5);
    // Town stands at 25 s and fight lasts 20 s, so the position carried over wraps to 25 - 20 = 5.
    EXPECT_NEAR(Playing(fight)->PlaybackTime(), 5, 0.1f);
    Run(0.5f);
    // Half a second is the middle of a one-second cross-fade. After 1.1 s the old source has
    // stopped.
    EXPECT_NEAR(Playing(town)->volume, 0.5f, 0.05f);
    EXPECT_NEAR(Playing(fight)->volume, 0.5f, 0.05f);
    Run(0.6f);
    EXPECT_FALSE(Playing(town));
    // With true as the last argument the track begins at 0 instead of taking over the 6.1 s that
    // fight has reached.
    audio->PlayBGM(sad, 1, true);
    EXPECT_NEAR(Playing(sad)->PlaybackTime(), 0, 0.05f);
}

TEST_F(MusicTest, WhoTurnsRoundAtABorderHearsTheMusicGoOn) {
    audio->PlayBGM(town);
    Run(25);
    audio->PlayBGM(fight);
    Run(0.2f);
    audio->PlayBGM(town);
    ASSERT_TRUE(Playing(town));
    // After 0.2 s of fading out town is still near 0.8. It must rise again from there, not from
    // silence.
    EXPECT_GT(Playing(town)->volume, 0.7f);
    Run(1.2f);
    // 25 + 0.2 + 1.2 = 26.4: the source of town went on running through the detour.
    EXPECT_NEAR(Playing(town)->PlaybackTime(), 26.4f, 0.1f);
    EXPECT_EQ(Playing(town)->volume, 1);
    EXPECT_FALSE(Playing(fight));
}

TEST_F(MusicTest, WithAllSourcesBusyTheNewTrackPlaysAllTheSame) {
    audio->PlayBGM(town);
    Run(1.2f);
    audio->PlayBGM(fight);
    Run(0.3f);
    // Only 0.3 s into the fade, town and fight both still sound when the third track is asked for.
    audio->PlayBGM(sad);
    Run(1.2f);
    EXPECT_EQ(Playing(sad)->volume, 1);
    EXPECT_FALSE(Playing(town));
    EXPECT_FALSE(Playing(fight));
}

TEST_F(MusicTest, AnEffectMayHoldTheMusic) {
    audio->PlayBGM(town);
    Run(1);
    audio->PauseBGM();
    EXPECT_FALSE(Playing(town));
    audio->ResumeBGM();
    EXPECT_TRUE(Playing(town));
    const AudioData* effect = audio->GetSFXAudioData("Level Up");
    ASSERT_TRUE(effect);
    float length = effect->clips[0]->Length();
    audio->PlaySFXPauseBGM("Level Up");
    Run(length * 0.8f);
    EXPECT_FALSE(Playing(town));
    Run(length * 0.2f + 0.1f);
    EXPECT_TRUE(Playing(town));
}

TEST_F(MusicTest, UnknownNamesPlayNothing) {
    audio->PlaySFX("no such sound");
    audio->PlayBGM("no such music");
    // Capturing starts here, so whatever the two calls above log is not judged. An empty name is
    // passed over silently, an unknown one is reported.
    log::Capture log;
    audio->PlaySFXAtPoint("", {});
    EXPECT_TRUE(log.lines.empty());
    audio->PlaySFXAtPoint("no such sound", {});
    EXPECT_TRUE(log.Has("Can't find SFX AudioData with name no such sound"));
}

TEST_F(MusicTest, ATimelineIsHeard) {
    auto player = Make<TimelinePlayer>("Scene");
    player->timeline = AssetFromText<Timeline>(R"({"length": 2, "sounds": [{"at": 1, "sound": "Fight Theme"}]})");
    player->Play();
    AudioData theme = *SoundList::TheList().FindMusic("Fight Theme");
    EXPECT_FALSE(Playing(theme));
    Run(1.5f);
    EXPECT_TRUE(Playing(theme));
}

TEST_F(MusicTest, AButtonClicksUnlessItsDeedIsHeard) {
    auto heard = [&](int number) -> std::string {
        Voice* voice = world().Get<AudioSystem>().Find(number);
        return voice ? voice->clip->Name() : "";
    };
    auto button = Make<Button>("Button");
    button->Click();
    EXPECT_EQ(heard(1), "click");
    // A listener that plays a sound of its own replaces the click: the second press adds one
    // voice, "buy", and voice 3 doesn't exist.
    button->onClick.Add(audio.Get(), [this] { audio->PlaySFX("Buy"); });
    Frame();
    button->Click();
    EXPECT_EQ(heard(2), "buy");
    EXPECT_EQ(heard(3), "");
}
