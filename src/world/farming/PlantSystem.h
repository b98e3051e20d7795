// What grows in the garden. It goes on growing in whatever scene the player is, as long as the soil was left wet; the
// plots in the garden (Land) only show it.
#pragma once

#include <list>

#include "core/SingletonSceneSpecific.h"
#include "persistence/ISaved.h"
#include "world/farming/SeedItem.h"

struct LandSaveData;

/// A planted plot.
struct LandData {
    std::string landID;
    float currentDuration = 0;  ///< seconds left to grow
    float currentHumidity = 50; ///< 0 to 100
    Asset<SeedItem> seedItem;
    const PlantKind* plantKind = nullptr;  ///< one of the seed's

    float GrowDuration() const { return plantKind->gorwDuration; }
    bool IsRipe() const { return currentDuration <= 0; }
    bool IsYoung() const { return currentDuration > GrowDuration() / 2; }
};

struct FertilizerData {
    RECORD(FertilizerData);
    Asset<BuildSystem::BuildItem> item;
    float fertilizerValue = 60;  ///< seconds off the time left
};

class PlantSystem : public SingletonSceneSpecific<PlantSystem>, public ISaved {
    COMPONENT(PlantSystem, SingletonSceneSpecific);

  public:
    std::vector<FertilizerData> fertilizer;
    std::vector<Asset<SeedItem>> seedItem;  ///< all that a save may name

    /// The record of a plot, null when nothing grows there. It stays where it is until the harvest.
    LandData* GetLandData(const std::string& landID);
    /// A plot that has one keeps it.
    LandData* AddLandData(LandData data);
    void RemoveLandData(const std::string& landID);

    std::vector<LandSaveData> SavePlantProgress() const;
    void LoadPlantProgress(const std::vector<LandSaveData>& list);  ///< once
    SaveTurn Turn() const override { return SaveTurn::Plants; }
    void LoadFrom(OfflineDataManager& hub) override;
    void SaveTo(OfflineDataManager& hub) override;

  protected:
    void OnUpdate() override;

  private:
    std::list<LandData> landDatas;
    bool hasLoaded = false;
};
