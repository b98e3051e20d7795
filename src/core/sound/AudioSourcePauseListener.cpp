/*
 * Subscribes to the pause events of the screens manager and remembers whether the sound was
 * playing, so that a sound already silent isn't started by the end of the pause.
 */
#include "core/sound/AudioSourcePauseListener.h"

#include "ui/GameUIScreensManager.h"

DESCRIBE(AudioSourcePauseListener) {
    FIELDS(audioSource);
}

void AudioSourcePauseListener::OnStarted() {
    if (!audioSource) audioSource = Get<AudioSource>();
    // Subscribes only with a source at hand, since SetAudioPaused needs one.
    if (!audioSource || !GameUIScreensManager::HasInstance()) return;
    GameUIScreensManager::Instance()->OnPaused.Add(this, &AudioSourcePauseListener::PauseListener);
    GameUIScreensManager::Instance()->OnUnpaused.Add(this, &AudioSourcePauseListener::UnpauseListener);
}

void AudioSourcePauseListener::SetAudioPaused(bool paused) {
    if (paused) {
        isPlaying = audioSource->IsPlaying();
        if (isPlaying) audioSource->Pause();
    } else if (isPlaying) {
        audioSource->Resume();
    }
}
