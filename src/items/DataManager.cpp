#include "items/DataManager.h"

#include "interaction/building/BuildItem.h"

DESCRIBE(DataIDPath) {
    FIELDS(ID, Path);
}

DESCRIBE(DataManager) {
    FIELDS(listBuildItemDataPath);
}

void DataManager::InitializeAwake() {
    for (const DataIDPath& entry : listBuildItemDataPath) _dictBuildItemData.emplace(entry.ID, entry.Path);
    listBuildItemDataPath.clear();
    for (const std::string& path : Assets::List(BUILDITEM_PATH, ".json")) {
        _dictBuildItemData.emplace(path.substr(path.rfind('/') + 1), path);
    }
}

Asset<BuildSystem::BuildItem> DataManager::GetBuildItemData(const std::string& id) const {
    auto found = _dictBuildItemData.find(id);
    return found == _dictBuildItemData.end() ? Asset<BuildSystem::BuildItem>() : Asset<BuildSystem::BuildItem>(found->second);
}

std::string DataManager::MonsterTierRomanNumerals(int tier) {
    constexpr const char* kNumerals[] = {"I", "II", "III", "IV", "V"};
    return tier >= 1 && tier <= 5 ? kNumerals[tier - 1] : "-";
}
