#pragma once

#include "venue_services/skins/BuildingSkin.h"

class LanoraSkinData : public BuildingSkinData {
    DATA_ASSET(LanoraSkinData, BuildingSkinData);
};

/// How the venue looks. The player owns every skin of it.
class LanoraSkinManager : public BuildingSkinManager<LanoraSkinManager> {
    COMPONENT(LanoraSkinManager, BuildingSkinManager);

  public:
    std::vector<Asset<LanoraSkinData>> lanoraSkinDatas;

  protected:
    std::vector<BuildingSkinData*> Skins() const override;
    std::vector<std::string>& Unlocked() const override;
};
