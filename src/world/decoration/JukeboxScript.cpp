#include "world/decoration/JukeboxScript.h"

#include "engine/audio/AudioSource.h"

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
