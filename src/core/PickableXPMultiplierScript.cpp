/*
 * Registers an XP multiplier for the placed item with the level manager and takes it out again.
 * Both ways use the same pair of keys, the item's ID and this object's ID, and do nothing without
 * a pickable, its item or a living LevelXPManager.
 */
#include "core/PickableXPMultiplierScript.h"

#include "core/LevelXPManager.h"
#include "interaction/PickablesScript.h"
#include "interaction/building/BuildItem.h"

DESCRIBE(PickableXPMultiplierScript) {
    FIELDS(xpMultiplierPercentage);
    OPERATIONS(ApplyMultiplier, RemoveMultiplier);
}

void PickableXPMultiplierScript::ApplyMultiplier(bool isOnLoaded) {
    Ref<PickablesScript> pickable = Get<PickablesScript>();
    if (!pickable || !pickable->itemToPlace || !LevelXPManager::HasInstance()) return;
    // The percentage goes in as a fraction: 50 becomes 0.5.
    LevelXPManager::Instance()->AddXPMultiplierItem(pickable->itemToPlace->ItemID(), object()->Id(),
                                                    xpMultiplierPercentage / 100, isOnLoaded);
}

void PickableXPMultiplierScript::RemoveMultiplier() {
    Ref<PickablesScript> pickable = Get<PickablesScript>();
    if (!pickable || !pickable->itemToPlace || !LevelXPManager::HasInstance()) return;
    LevelXPManager::Instance()->RemoveXPMultiplierItem(pickable->itemToPlace->ItemID(), object()->Id());
}
