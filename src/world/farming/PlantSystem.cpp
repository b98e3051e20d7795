/*
 * Holds the records of all planted plots, counts their time down and carries them to and from the
 * save. Plots are given bare pointers to the records, which hold because a std::list doesn't move
 * its elements. The save stores IDs and numbers instead of pointers, and loading finds seed and
 * kind again through seedItem.
 */
#include "world/farming/PlantSystem.h"

#include "engine/Time.h"
#include "persistence/OfflineDataManager.h"
#include "persistence/SaveRecords.h"

DESCRIBE(FertilizerData) { FIELDS(item, fertilizerValue); }
DESCRIBE(PlantSystem) { FIELDS(fertilizer, seedItem); }

void PlantSystem::OnUpdate() {
    for (LandData& land : landDatas) {
        // A dry plot stands still until it is watered, and a ripe one stops counting.
        if (land.currentHumidity > 0 && land.currentDuration > 0) land.currentDuration -= Time::Delta();
    }
}

LandData* PlantSystem::GetLandData(const std::string& landID) {
    auto found = std::ranges::find(landDatas, landID, &LandData::landID);
    return found == landDatas.end() ? nullptr : &*found;
}

LandData* PlantSystem::AddLandData(LandData data) {
    if (LandData* present = GetLandData(data.landID)) return present;
    return &landDatas.emplace_back(std::move(data));
}

void PlantSystem::RemoveLandData(const std::string& landID) {
    // Pointers to this record are invalid from here on; those to other plots stay good.
    std::erase_if(landDatas, [&](const LandData& land) { return land.landID == landID; });
}

std::vector<LandSaveData> PlantSystem::SavePlantProgress() const {
    std::vector<LandSaveData> saved;
    for (const LandData& land : landDatas) {
        saved.push_back({land.landID, land.currentDuration, land.currentHumidity, land.seedItem->ItemID(), int(land.plantKind->kind)});
    }
    return saved;
}

void PlantSystem::LoadPlantProgress(const std::vector<LandSaveData>& list) {
    // A second load would bring back plots harvested since the first.
    if (std::exchange(hasLoaded, true)) return;
    for (const LandSaveData& saved : list) {
        auto seed = std::ranges::find_if(seedItem, [&](const Asset<SeedItem>& one) { return one && one->ItemID() == saved.seedItemID; });
        const PlantKind* kind = seed == seedItem.end() ? nullptr : (*seed)->GetPlantKind(KindOfPlant(saved.plantKind));
        // Entries whose seed or kind is no longer listed are dropped. If a plot is named twice,
        // the first entry stays.
        if (kind) AddLandData({saved.landID, saved.currentDuration, std::clamp(saved.currentHumidity, 0.f, 100.f), *seed, kind});
    }
}

void PlantSystem::LoadFrom(OfflineDataManager& hub) { LoadPlantProgress(hub.landPlantList); }
void PlantSystem::SaveTo(OfflineDataManager& hub) { hub.landPlantList = SavePlantProgress(); }
