/*
 * Adds a sound to a button's click and submit, then lets the base class do the actual work.
 */
#include "core/objects/ButtonWithSound.h"

#include "core/animation/AnimationClickDownAndUp.h"
#include "core/sound/AudioManager.h"

DESCRIBE(ButtonWithSound) {
    FIELDS(AudioName);
    OPERATIONS(SetIsInteractableAndAnimated);
}

void ButtonWithSound::OnPointerClick(const PointerEvent& event) {
    // Interactability is tested before the base call, so a click that disables the button is still
    // heard. A right click makes no sound but is passed on.
    if (!event.rightButton && IsInteractable()) AudioManager::Instance()->PlaySFX(AudioName);
    Button::OnPointerClick(event);
}

void ButtonWithSound::OnSubmit() {
    if (IsInteractable()) AudioManager::Instance()->PlaySFX(AudioName);
    Button::OnSubmit();
}

void ButtonWithSound::SetIsInteractableAndAnimated(bool on) {
    SetInteractable(on);
    if (auto feedback = Get<AnimationClickDownAndUp>()) feedback->SetEnabled(on);
}
