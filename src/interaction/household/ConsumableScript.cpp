/*
 * Plays the eating sound at the start of the animation and heals only at its end, so food put away
 * halfway gives nothing.
 */
#include "interaction/household/ConsumableScript.h"

#include "core/sound/AudioManager.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerScript.h"

DESCRIBE(ConsumableScript) {
    FIELDS(consumableHealth, OnConsumed);
}

void ConsumableScript::Interact() {
    AudioManager::Instance()->PlaySFX("Eat");
    InteractablePickableWithAnimBaseClass::Interact();
}

void ConsumableScript::AnimEventDoneInteract() {
    // Cleared before the check below, so that an interrupted meal does not leave the item marked
    // as in use.
    isInteracting = false;
    if (!currentlyHeld) return;  // put away at the last bite: the hand has something else already
    PlayerScript::Instance()->playerHealth->AddHealth(float(consumableHealth));
    OnConsumed();
    InteractablePickableWithAnimBaseClass::AnimEventDoneInteract();
}
