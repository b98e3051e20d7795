/*
 * Plays one track chosen by the hour, then hands the music back. Execute picks the track, takes
 * hold of the music, disables the collider and starts the particles. A timer as long as the clip
 * leads to TrackEnded, which undoes this in two steps: music and particles first, the collider
 * after a pause.
 */
#include "interaction/household/JukeboxInteractionScript.h"

#include "core/sound/AudioManager.h"
#include "engine/physics/Collider.h"
#include "engine/Random.h"
#include "engine/render/ParticleEmitter.h"
#include "events/DayNightManager.h"

DESCRIBE(JukeboxMusic) {
    FIELDS(timeRange, bgmID);
}

DESCRIBE(JukeboxInteractionScript) {
    FIELDS(coll, musicList, fallbackMusicID, musicPlayingParticle);
}

void JukeboxInteractionScript::OnStarted() {
    if (!coll) coll = Get<Collider>();
    // Without a particle object the emitter list stays empty, and the loops that play and stop
    // them do nothing.
    if (!musicPlayingParticle) return;
    particles = musicPlayingParticle->GetAllInChildren<ParticleEmitter>(true);
    musicPlayingParticle->SetActive(false);
}

std::string JukeboxInteractionScript::ChooseTrack() const {
    for (const JukeboxMusic& music : musicList) {
        if (!DayNightManager::Instance()->IsCurrentTimeWithinRange(music.timeRange)) continue;
        if (!music.bgmID.empty()) return music.bgmID;
        // The first entry that covers the hour decides. If it names no track, later entries are
        // not tried and the fallback list takes over.
        break;
    }
    if (fallbackMusicID.empty()) return {};
    return fallbackMusicID[size_t(Random::Range(0, int(fallbackMusicID.size())))];
}

void JukeboxInteractionScript::Execute() {
    TriggerEventBaseClass::Execute();
    std::string track = ChooseTrack();
    if (track.empty()) return;
    const AudioData* music = AudioManager::Instance()->GetBGMAudioData(track);
    Asset<AudioClip> clip = music ? music->GetSoundClip() : Asset<AudioClip>();
    // Nothing has been changed up to here, so a track without a clip leaves the area's music on
    // and the jukebox usable.
    if (!clip) return;

    playing = MusicHold(this, MusicRank::Jukebox, track, true);
    if (coll) coll->SetEnabled(false);
    if (musicPlayingParticle) musicPlayingParticle->SetActive(true);
    for (const Ref<ParticleEmitter>& particle : particles) particle->Play();
    Tween::Later(Ref<Object>(object()), clip->Length(), [this] { TrackEnded(); }).RealTime();  // as music plays
}

void JukeboxInteractionScript::TrackEnded() {
    constexpr float kFadingSeconds = 2;
    playing.Release();
    for (const Ref<ParticleEmitter>& particle : particles) particle->Stop();
    // The collider stays off for two more seconds, so a new piece cannot be started while the old
    // one fades.
    Tween::Later(Ref<Object>(object()), kFadingSeconds, [this] {
        if (coll) coll->SetEnabled(true);
    });
}
