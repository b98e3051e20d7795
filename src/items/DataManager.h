// Finds the definition of an item by its id, the only form in which items are saved.
//
//     Asset<BuildSystem::BuildItem> chair = DataManager::Instance()->GetBuildItemData("chair-normal");
//
// A definition is the file assets/Build Items/.../<its id>.json.
#pragma once

#include <unordered_map>

#include "core/Singleton.h"

namespace BuildSystem {
class BuildItem;
}

struct DataIDPath {
    RECORD(DataIDPath);
    std::string ID;
    std::string Path;
};

class DataManager : public Singleton<DataManager> {
    COMPONENT(DataManager, Singleton);

  public:
    static constexpr const char* BUILDITEM_PATH = "Build Items";
    static constexpr const char* SPRITE_PATH = "Pickables Sprite";

    /// Ids whose file has another name: what an item of an old save is now. They come before the files of the folder,
    /// and the first one of an id counts.
    std::vector<DataIDPath> listBuildItemDataPath;

    /// Empty for an unknown id.
    Asset<BuildSystem::BuildItem> GetBuildItemData(const std::string& id) const;
    /// All ids there are, sorted.
    std::vector<std::string> AllItemIDs() const;
    /// "IV" for 4; "-" beyond 1 to 5.
    static std::string MonsterTierRomanNumerals(int tier);

  protected:
    void InitializeAwake() override;

  private:
    std::unordered_map<std::string, std::string> _dictBuildItemData;  ///< id to path
};
