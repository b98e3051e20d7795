// Seeds: what can grow from them, how long it takes, and what is harvested.
#pragma once

#include "engine/render/Model.h"
#include "interaction/building/BuildItem.h"

ENUM(KindOfPlant, Kubis = 0, Tomat = 1, Timun = 2, Semangka = 3, Carrot = 4, Potato = 5, Mawar = 6, Sunflower = 7,
     BambooTree = 8, PalmTree = 9);

struct PlantKind {
    RECORD(PlantKind);
    KindOfPlant kind = KindOfPlant::Kubis;
    float gorwDuration = 300;  ///< seconds, while the soil is wet
    Asset<BuildSystem::BuildItem> droppedItem;
    Asset<Model> plantModel, ripeModel;
};

class SeedItem : public BuildSystem::BuildItem {
    DATA_ASSET(SeedItem, BuildItem);

  public:
    std::vector<PlantKind> harvestItem;  ///< one of them, by chance

    const PlantKind* GetHarvestItem() const;
    const PlantKind* GetPlantKind(KindOfPlant kind) const;  ///< null when it can't grow from these
};
