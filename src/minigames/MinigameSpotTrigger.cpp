/*
 * Keeps the offer and the mark opposite to each other: when one turns on the other turns off,
 * unless triggerOnly leaves the mark alone. It starts with the offer hidden and the mark shown.
 */
#include "minigames/MinigameSpotTrigger.h"

#include "engine/physics/Collider.h"
#include "engine/ui/Image.h"

DESCRIBE(MinigameSpotTrigger) {
    FIELDS(spotSprite, spotIcon, interactPlay, spotPointer);
    OPERATIONS(DisableInteractPlay, EnableInteractPlay, EnableSpotPointer, EnableTrigger);
}

void MinigameSpotTrigger::OnStarted() {
    DisableInteractPlay(false);
    if (spotIcon) spotIcon->sprite = spotSprite;
}

void MinigameSpotTrigger::Offer(bool on, bool triggerOnly) {
    if (interactPlay) interactPlay->SetActive(on);
    if (!triggerOnly) EnableSpotPointer(!on);
}

void MinigameSpotTrigger::EnableSpotPointer(bool value) {
    if (spotPointer) spotPointer->SetActive(value);
}

void MinigameSpotTrigger::EnableTrigger(bool value) {
    // Switches only the collider; an offer already showing stays.
    if (Ref<Collider> zone = Get<Collider>()) zone->SetEnabled(value);
}
