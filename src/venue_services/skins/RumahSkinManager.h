#pragma once

#include "persistence/ISaved.h"
#include "venue_services/skins/BuildingSkin.h"

/// One that has a price is owned once it was bought in the store.
class RumahSkinData : public BuildingSkinData {
    DATA_ASSET(RumahSkinData, BuildingSkinData);
};

/// How the player's house looks.
class RumahSkinManager : public BuildingSkinManager<RumahSkinManager>, public ISaved {
    COMPONENT(RumahSkinManager, BuildingSkinManager);

  public:
    std::vector<Asset<RumahSkinData>> rumahSkinDatas;

    SaveTurn Turn() const override { return SaveTurn::HouseSkin; }
    void LoadFrom(OfflineDataManager& hub) override;
    void SaveTo(OfflineDataManager& hub) override;

  protected:
    std::vector<BuildingSkinData*> Skins() const override;
    std::vector<std::string>& Unlocked() const override;
};
