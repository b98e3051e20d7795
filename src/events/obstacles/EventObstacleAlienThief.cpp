/*
 * Picks what the thief heads for: a random pickable flagged AlienItem that is inside the venue, or
 * destinationPos when there is none.
 */
#include "events/obstacles/EventObstacleAlienThief.h"

#include "core/CoreExtension.h"
#include "core/objects/EntityEnumFlag.h"
#include "interaction/PickablesScript.h"
#include "interaction/PlacedObjectStorage.h"
#include "venue/LanoraManager.h"

DESCRIBE(EventObstacleAlienThief) {}

Ref<Object> EventObstacleAlienThief::Destination() const {
    Ref<Object> thing = AlienThing();
    return thing ? thing : destinationPos;
}

// Each call searches and draws anew, so two calls may return different things; Destination keeps
// its result in a local for that reason.
Ref<Object> EventObstacleAlienThief::AlienThing() const {
    std::vector<Ref<Object>> things;
    for (const Ref<PickablesScript>& one : PlacedObjectStorage::Instance()->objectParent->GetAllInChildren<PickablesScript>()) {
        Ref<Object> thing(one->object());
        if (EntityEnumFlag::Has(thing, EntityEnum::AlienItem) && LanoraManager::IsInVenue(thing->Position())) things.push_back(thing);
    }
    return things.empty() ? nullptr : CoreExtension::GetRandomItem(things);
}
