/*
 * Finds a plant kind for a seed, by chance when planting or by its kind when loading. The pointers
 * lead into harvestItem, so that list must not change while plants use them.
 */
#include "world/farming/SeedItem.h"

#include "engine/Random.h"

DESCRIBE(PlantKind) { FIELDS(kind, gorwDuration, droppedItem, plantModel, ripeModel); }
DESCRIBE(SeedItem) { FIELDS(harvestItem); }

const PlantKind* SeedItem::GetHarvestItem() const {
    return harvestItem.empty() ? nullptr : &harvestItem[size_t(Random::Range(0, int(harvestItem.size())))];
}

const PlantKind* SeedItem::GetPlantKind(KindOfPlant kind) const {
    auto found = std::ranges::find(harvestItem, kind, &PlantKind::kind);
    return found == harvestItem.end() ? nullptr : &*found;
}
