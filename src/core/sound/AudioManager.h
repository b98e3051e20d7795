// All sounds and music that are played by name.
//
//     AudioManager::Instance()->PlaySFX("Buy");
//
// Music is held for as long as something needs it: MusicHold.h.
// The names are those of assets/audio/sounds.json; an unknown name plays nothing.
#pragma once

#include <map>

#include "core/MusicHold.h"
#include "core/Singleton.h"
#include "core/sound/AudioData.h"
#include "engine/audio/AudioSource.h"

ENUM(SoundTypeEnum, SFX = 0, BGM = 1);
ENUM(AudioVolumeType, Master = 0, SFX = 1, BGM = 2);

class AudioManager : public Singleton<AudioManager> {
    COMPONENT(AudioManager, Singleton);

  public:
    static constexpr float BGM_TRANSITION_DUR = 1;  ///< seconds

    Ref<AudioSource> _audioSourceSFX;                ///< all effects without a place; made when unset
    std::vector<Ref<AudioSource>> _audioSourceBGMs;  ///< a cross-fade needs two; made when empty

    void PlaySFX(std::string audioName);
    void PlaySFX(const AudioData& audioDat);
    void PlaySFXAtPoint(const std::string& audioID, Vec3 pos);
    /// The music pauses as long as the effect sounds.
    void PlaySFXPauseBGM(std::string audioName);
    /// Fades over within `crossFadeNorm` seconds (0 to 1). The new track starts where the old one was, as a
    /// share of its length, unless it is to start from the beginning. Nothing when it plays already.
    void PlayBGM(const std::string& audioName, float crossFadeNorm = BGM_TRANSITION_DUR, bool startNextBGMFromBeginning = false,
                 float transitionDelay = 0);
    void PlayBGM(const AudioData& audioDat, float crossFadeNorm = BGM_TRANSITION_DUR, bool startNextBGMFromBeginning = false,
                 float transitionDelay = 0);
    /// For data files, which don't tell the kind: an effect of that name, else music.
    void PlayAudio(std::string audioName);
    /// A sound that has no name. The volume is drawn from the range.
    void PlayClip(const Asset<AudioClip>& clip, SoundTypeEnum soundTypeEnum, Vec2 vol = Vec2(1));
    void PauseBGM();
    void ResumeBGM();

    /// Null after a warning when there is none.
    const AudioData* GetSFXAudioData(const std::string& audioName) const;
    const AudioData* GetBGMAudioData(const std::string& audioName) const;

    // --- volumes, 0 to 1
    float SFXVol() const { return _SFXVol; }
    void SetSFXVol(float value);
    float BGMVol() const { return _BGMVol; }
    void SetBGMVol(float value);
    bool IsMasterOn() const { return _isMasterOn; }
    void SetIsMasterOn(bool on);
    void SetVolume(AudioVolumeType audioVolType, float volume);

  protected:
    void InitializeAwake() override;

  private:
    void AnswerButton();
    void FinishFades();
    void Fade(int source, float to, float seconds, float delay, std::function<void()> done = {});

    std::map<std::string, AudioData> _sfxDict, _bgmDict;
    int64_t _lastEffect = -1;  ///< the frame that it began in
    float _SFXVol = 1, _BGMVol = 1;
    bool _isMasterOn = true;
    std::vector<int> _tweenBGMID;     ///< the running fade of each music source, -1 for none
    MusicHold _sfxPauseBGM;           ///< silence while an effect sounds
    double _sfxPauseBGMUntil = 0;     ///< real seconds
    int _bgmPlayingSourceIndex = -1;  ///< the source of the current track, -1 for none
};
