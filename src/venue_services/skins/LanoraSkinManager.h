/*
 * Gives the shared skin manager the venue's own list of skins and a place in the save, by
 * overriding the hooks through which the base class asks for skins and unlocked ids.
 */
#pragma once

#include "persistence/ISaved.h"
#include "venue_services/skins/BuildingSkin.h"

class LanoraSkinData : public BuildingSkinData {
    DATA_ASSET(LanoraSkinData, BuildingSkinData);
};

/// How the venue looks. The player owns every skin of it.
class LanoraSkinManager : public BuildingSkinManager<LanoraSkinManager>, public ISaved {
    COMPONENT(LanoraSkinManager, BuildingSkinManager);

  public:
    std::vector<Asset<LanoraSkinData>> lanoraSkinDatas;

    SaveTurn Turn() const override { return SaveTurn::VenueSkin; }
    void LoadFrom(OfflineDataManager& hub) override;
    void SaveTo(OfflineDataManager& hub) override;

  protected:
    // As plain BuildingSkinData, the type the shared manager works with.
    std::vector<BuildingSkinData*> Skins() const override;
    std::vector<std::string>& Unlocked() const override;
};
