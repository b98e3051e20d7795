/*
 * Looks sounds up by name in two maps filled at the start, then plays effects as one-shots on one
 * source and music on sources that cross-fade. The index of the current music source and the tween
 * id kept for each source are shared by the music methods and have to stay in step with what the
 * sources do. InitializeAwake comes before anything else, since it makes the sources, sizes the id
 * list and fills the maps. Effects also note their frame, which decides whether a pressed button
 * clicks.
 */
#include "core/sound/AudioManager.h"

#include <algorithm>

#include "engine/Log.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "engine/animation/TimelinePlayer.h"
#include "engine/ui/Button.h"
#include "persistence/OfflineDataManager.h"

DESCRIBE(AudioManager) {
    FIELDS(_audioSourceSFX, _audioSourceBGMs);
    OPERATIONS(PlayAudio, PlaySFXPauseBGM);
}

void AudioManager::InitializeAwake() {
    Ref<Object> own(object());
    if (!_audioSourceSFX) _audioSourceSFX = own->Add<AudioSource>();
    while (_audioSourceBGMs.size() < 2) {
        Ref<AudioSource> source = own->Add<AudioSource>();
        source->group = MixerGroup::BGM;
        source->loop = true;
        _audioSourceBGMs.push_back(source);
    }
    // One slot per source, so this follows the loop that adds them; Fade indexes it by source.
    _tweenBGMID.assign(_audioSourceBGMs.size(), -1);

    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    // The saved volumes are applied directly here, and the listeners below handle later changes.
    SetSFXVol(hub->sfxVol);
    SetBGMVol(hub->bgmVol);
    hub->OnSFXValueChanged.Add(this, &AudioManager::SetSFXVol);
    hub->onBGMValueChanged.Add(this, &AudioManager::SetBGMVol);
    TimelinePlayer::OnSound().Add(this, &AudioManager::PlayAudio);
    Button::OnPressed().Add(this, &AudioManager::AnswerButton);
    // emplace keeps the first entry when a name occurs twice.
    for (const SoundData& sound : SoundList::TheList().music) _bgmDict.emplace(sound.name, sound);
    for (const SoundData& sound : SoundList::TheList().effects) _sfxDict.emplace(sound.name, sound);
}

// Looks up without a warning, for callers that try another map or stay silent. Entries of a
// std::map don't move, so the pointer holds as long as its entry does.
static const AudioData* Find(const std::map<std::string, AudioData>& sounds, const std::string& name) {
    auto found = sounds.find(name);
    return found == sounds.end() ? nullptr : &found->second;
}

// --- volumes

void AudioManager::SetSFXVol(float value) {
    _SFXVol = value;
    SetVolume(AudioVolumeType::SFX, value);
}

void AudioManager::SetBGMVol(float value) {
    _BGMVol = value;
    SetVolume(AudioVolumeType::BGM, value);
}

void AudioManager::SetIsMasterOn(bool on) {
    _isMasterOn = on;
    SetVolume(AudioVolumeType::Master, on ? 1 : 0);
}

void AudioManager::SetVolume(AudioVolumeType audioVolType, float volume) {
    constexpr float kSpan = 60;  // decibels from hardly heard to full volume
    // Indexed by AudioVolumeType, so the order must match that enum.
    const char* names[] = {"MasterVol", "SFXVol", "BGMVol"};
    // Linear in decibels: 1 gives 0, 0.5 gives -30 and 0 gives -60. Values outside 0 to 1 are
    // clamped first.
    Mixer::SetVolume(names[int(audioVolType)], std::clamp(volume, 0.f, 1.f) * kSpan - kSpan);
}

// --- effects

const AudioData* AudioManager::GetSFXAudioData(const std::string& audioName) const {
    const AudioData* found = Find(_sfxDict, audioName);
    if (!found) log::Warning("Can't find SFX AudioData with name {}", audioName);
    return found;
}

const AudioData* AudioManager::GetBGMAudioData(const std::string& audioName) const {
    const AudioData* found = Find(_bgmDict, audioName);
    if (!found) log::Warning("Can't find BGM AudioData with name {}", audioName);
    return found;
}

// An unknown name is dropped without a warning and leaves _lastEffect alone, so a button press
// still clicks.
void AudioManager::PlaySFX(std::string audioName) {
    if (const AudioData* sound = Find(_sfxDict, audioName)) PlaySFX(*sound);
}

void AudioManager::PlaySFX(const AudioData& audioDat) {
    // Noted before the clip is checked, so an effect without a clip also keeps the click away in
    // this frame.
    _lastEffect = Time::Frame();
    if (Asset<AudioClip> clip = audioDat.GetSoundClip()) _audioSourceSFX->PlayOneShot(clip, audioDat.GetVolume());
}

/// Whoever presses a button hears what it does, or else a click.
void AudioManager::AnswerButton() {
    // Only effects that went through PlaySFX earlier in this frame count; PlaySFXAtPoint doesn't
    // set _lastEffect.
    if (_lastEffect != Time::Frame()) PlaySFX("click");
}

void AudioManager::PlaySFXAtPoint(const std::string& audioID, Vec3 pos) {
    if (audioID.empty()) return;
    if (const AudioData* sound = GetSFXAudioData(audioID)) {
        constexpr float kNear = 3;  // metres: who strikes the player is heard as well as the player's own blows
        AudioSource::PlayAt(sound->GetSoundClip(), pos, sound->GetVolume(), kNear);
    }
}

void AudioManager::PlayAudio(std::string audioName) {
    if (const AudioData* effect = Find(_sfxDict, audioName)) {
        PlaySFX(*effect);
    } else {
        // Music started this way gets the default cross-fade.
        PlayBGM(audioName);
    }
}

// Wraps the clip in a temporary AudioData, so it takes the same path as a named sound. A null clip
// ends up as the single entry and is turned away by the clip checks in PlaySFX and PlayBGM.
void AudioManager::PlayClip(const Asset<AudioClip>& clip, SoundTypeEnum soundTypeEnum, Vec2 vol) {
    AudioData sound;
    sound.name = clip ? clip->Name() : "";
    sound.clips = {clip};
    sound.volume = vol;
    if (soundTypeEnum == SoundTypeEnum::SFX) {
        PlaySFX(sound);
    } else {
        PlayBGM(sound);
    }
}

void AudioManager::PlaySFXPauseBGM(std::string audioName) {
    const AudioData* sound = Find(_sfxDict, audioName);
    if (!sound) return;
    float seconds = sound->clips.empty() || !sound->clips[0] ? 0 : sound->clips[0]->Length();
    // A shorter effect leaves a longer pause alone.
    const double until = Time::RealNow() + seconds;
    if (until > _sfxPauseBGMUntil) {
        _sfxPauseBGMUntil = until;
        _sfxPauseBGM = MusicHold(this, MusicRank::Moment, "");
        // Every extension schedules its own release, and only the one whose end is still the
        // latest lets go. An effect of 3 s at time 10 ends at 13; one of 4 s at 11 moves the end
        // to 15, so the call at 13 finds a different value and does nothing.
        Tween::Later(Ref<Object>(object()), seconds, [this, until] {
            if (until == _sfxPauseBGMUntil) _sfxPauseBGM.Release();
        }).RealTime();
    }
    PlaySFX(*sound);
}

// --- music

void AudioManager::PauseBGM() {
    // Only the current source pauses; one that is fading out plays on until its fade ends.
    if (_bgmPlayingSourceIndex >= 0) _audioSourceBGMs[size_t(_bgmPlayingSourceIndex)]->Pause();
}

void AudioManager::ResumeBGM() {
    // The index still names the paused source unless PlayBGM has picked another since.
    if (_bgmPlayingSourceIndex >= 0) _audioSourceBGMs[size_t(_bgmPlayingSourceIndex)]->Resume();
}

void AudioManager::FinishFades() {
    // Goes through a copy, because the callback at the end of a fade writes to _tweenBGMID.
    for (int id : std::vector(_tweenBGMID)) Tween::Cancel(id, true);
}

void AudioManager::Fade(int source, float to, float seconds, float delay, std::function<void()> done) {
    Ref<AudioSource> music = _audioSourceBGMs[size_t(source)];
    // Starts from the volume at the time of the call, so a track caught at 0.4 goes on from 0.4.
    // The slot is overwritten, so the callers deal with earlier fades first.
    _tweenBGMID[size_t(source)] = Tween::Value(Ref<Object>(object()), music->volume, to, seconds,
                                               [music](float volume) { music->volume = volume; })
                                      .Delay(delay)
                                      .RealTime()  // music plays on while the game is paused
                                      .Then([this, source, done = std::move(done)] {
                                          // Cleared before done runs, so done finds no running
                                          // fade on this source.
                                          _tweenBGMID[size_t(source)] = -1;
                                          if (done) done();
                                      })
                                      .Id();
}

void AudioManager::PlayBGM(const std::string& audioName, float crossFadeNorm, bool startNextBGMFromBeginning,
                           float transitionDelay) {
    if (const AudioData* track = Find(_bgmDict, audioName)) {
        PlayBGM(*track, crossFadeNorm, startNextBGMFromBeginning, transitionDelay);
    }
}

// Chooses a source in this order: the current one if it already has the clip, one that is fading
// out with that clip, one that isn't playing. If there is none, it stops the quietest and starts
// over.
void AudioManager::PlayBGM(const AudioData& audioDat, float crossFadeNorm, bool startNextBGMFromBeginning,
                           float transitionDelay) {
    Asset<AudioClip> clip = audioDat.GetSoundClip();
    if (!clip) return;
    const float fadeTime = std::clamp(crossFadeNorm, 0.f, 1.f);
    auto& sources = _audioSourceBGMs;
    auto isPlaying = [](const Ref<AudioSource>& source) { return source->IsPlaying(); };

    // A paused track counts as ended: it stays where it is and the new one starts beside it.
    int& current = _bgmPlayingSourceIndex;
    if (current >= 0 && !isPlaying(sources[size_t(current)])) current = -1;
    if (current >= 0 && sources[size_t(current)]->clip == clip) {
        Ref<AudioSource> source = sources[size_t(current)];
        // Any volume above 0 counts as playing already, so a fade-in under way goes on
        // undisturbed.
        if (source->volume > 0) return;
        FinishFades();
        source->Play();
        Fade(current, audioDat.GetVolume(), fadeTime, transitionDelay);
        return;
    }

    // Who turns round at a border hears what was fading out rise again.
    auto fadesOut = [&](const Ref<AudioSource>& source) { return isPlaying(source) && source->clip == clip; };
    auto free = std::find_if(sources.begin(), sources.end(), fadesOut);
    // A track that must start from the beginning isn't caught in mid-fade; it gets a source that
    // isn't playing.
    const bool rises = free != sources.end() && !startNextBGMFromBeginning;
    if (rises) {
        // Takes the id out of its slot, so FinishFades below can't complete this fade-out, whose
        // end would stop the source and drop its clip.
        Tween::Cancel(std::exchange(_tweenBGMID[size_t(free - sources.begin())], -1));
    } else {
        free = std::find_if_not(sources.begin(), sources.end(), isPlaying);
    }
    if (free == sources.end()) {
        // Ends what was fading out; the quietest makes room in any case.
        FinishFades();
        auto quieter = [](const auto& a, const auto& b) { return a->volume < b->volume; };
        (*std::min_element(sources.begin(), sources.end(), quieter))->Stop();
        // The source just stopped is free now, so the second pass finds room. It also checks anew
        // whether the current source still plays.
        PlayBGM(audioDat, crossFadeNorm, startNextBGMFromBeginning, transitionDelay);
        return;
    }

    FinishFades();
    float share = 0;
    if (current >= 0) {
        Ref<AudioSource> old = sources[size_t(current)];
        // With the old track at 30 of 120 s the share is 0.25, and a new one of 80 s starts at 20
        // s. The lower bound avoids a division by zero.
        if (old->clip) share = old->PlaybackTime() / std::max(old->clip->Length(), 0.001f);
        // The old track fades at once and only the new one waits for transitionDelay. The index
        // goes in by value, so changing current below doesn't redirect this fade.
        Fade(current, 0, fadeTime, 0, [old] {
            old->Stop();
            old->clip = {};
        });
    }
    current = int(free - sources.begin());
    Ref<AudioSource> next = *free;
    // A track that rises again keeps its position and its present volume; any other starts silent,
    // as Fade begins from the volume it finds.
    if (!rises) {
        next->volume = 0;
        next->PlayClip(clip);
        next->SetPlaybackTime(startNextBGMFromBeginning ? 0 : share * clip->Length());
    }
    Fade(current, audioDat.GetVolume(), fadeTime, transitionDelay);
}
