/*
 * Lets data-bound events reach the popup and audio singletons. It keeps no state of its own, so
 * several of these in a scene don't affect each other.
 */
#include "core/objects/UtilityFunctions.h"

#include "core/sound/AudioManager.h"
#include "ui/PopupTextManager.h"

DESCRIBE(UtilityFunctions) {
    OPERATIONS(ShowLeftPopUp, ShowTopPopUp, PlaySFX);
}

void UtilityFunctions::ShowLeftPopUp(TextKey stringID) {
    PopupTextManager::Instance()->leftPopup->AddNotify(stringID);
}

void UtilityFunctions::ShowTopPopUp(TextKey stringID) {
    PopupTextManager::Instance()->topPopup->AddNotify(stringID);
}

void UtilityFunctions::PlaySFX(SoundName audioID) {
    AudioManager::Instance()->PlaySFX(audioID);
}
