/*
 * Plays or stops an audio source and holds back other music while the player is near. isOn is the
 * wish that is handed out as ON or OFF, and SetAudioSource carries it out.
 */
#include "world/decoration/JukeboxScript.h"

#include "engine/audio/AudioSource.h"
#include "player/PlayerScript.h"

DESCRIBE(JukeboxScript) {
    FIELDS(isOn, audio);
    OPERATIONS(ToggleOnOff, TurnOff);
}

void JukeboxScript::Switch(bool on) {
    isOn = on;
    SetAudioSource();
}

void JukeboxScript::SetAudioSource() {
    if (!audio) audio = Get<AudioSource>();
    if (!audio) return;
    isOn ? audio->Play() : audio->Stop();
}

/// Near it no other music plays: nobody wants to hear two songs at once.
void JukeboxScript::OnUpdate() {
    constexpr float kNear = 8;
    // IsPlaying is asked instead of isOn, so a source that has fallen silent by itself gives up
    // the hold.
    const bool isNear = audio && audio->IsPlaying() && PlayerScript::HasInstance() &&
                        Distance(object()->Position(), PlayerScript::Instance()->object()->Position()) < kNear;
    // Acts on changes only: the hold is taken once on coming near and dropped once on leaving, not
    // renewed in each frame.
    if (isNear == bool(rest_)) return;
    rest_ = isNear ? MusicHold(this, MusicRank::Jukebox, "") : MusicHold();
}
