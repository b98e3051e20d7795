/*
 * Adds an item's share to the XP multiplier kept by RatingManager when it is placed inside the
 * venue, and withdraws it on pickup by the same pair of item and object ids.
 */
#include "venue_services/GuestPleaser.h"

#include "interaction/PickablesScript.h"
#include "interaction/building/BuildItem.h"
#include "venue/LanoraManager.h"
#include "venue_services/RatingManager.h"

DESCRIBE(GuestPleaser) {
    FIELDS(percentage);
    OPERATIONS(Placed, PickedUp);
}

void GuestPleaser::Placed(bool isOnLoaded) {
    if (!RatingManager::HasInstance() || !LanoraManager::IsInVenue(object()->Position())) return;
    // A percentage of 10 is passed as 0.1.
    RatingManager::Instance()->AddXPMultiplierItem(Get<PickablesScript>()->itemToPlace->ItemID(), object()->Id(), percentage / 100, isOnLoaded);
}

void GuestPleaser::PickedUp() {
    if (!RatingManager::HasInstance()) return;
    RatingManager::Instance()->RemoveXPMultiplierItem(Get<PickablesScript>()->itemToPlace->ItemID(), object()->Id());
}
