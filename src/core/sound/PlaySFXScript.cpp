/*
 * Hands its effect to AudioManager, either at the object's position or on the shared source for
 * effects.
 */
#include "core/sound/PlaySFXScript.h"

#include "core/sound/AudioManager.h"

DESCRIBE(PlaySFXScript) {
    FIELDS(sfxAudioID, isPlay3DAudio);
    OPERATIONS(PlaySFX);
}

void PlaySFXScript::PlaySFX() {
    if (isPlay3DAudio) {
        AudioManager::Instance()->PlaySFXAtPoint(sfxAudioID, object()->Position());
    } else {
        AudioManager::Instance()->PlaySFX(sfxAudioID);
    }
}
