/*
 * Maps item ids to asset paths at start-up and answers lookups from that map. Listed entries go in
 * before the files of the folder, and the first path for an id stays.
 */
#include "items/DataManager.h"

#include <algorithm>
#include <array>

#include "interaction/building/BuildItem.h"

DESCRIBE(DataIDPath) {
    FIELDS(ID, Path);
}

DESCRIBE(DataManager) {
    FIELDS(listBuildItemDataPath);
}

void DataManager::InitializeAwake() {
    for (const DataIDPath& entry : listBuildItemDataPath) _dictBuildItemData.emplace(entry.ID, entry.Path);
    for (const std::string& path : Assets::List(BUILDITEM_PATH, ".json")) {
        // emplace keeps an existing entry, so a listed id wins over a file. The id is what follows
        // the last slash: "a/b/chair" gives "chair", and a path without a slash is taken whole.
        _dictBuildItemData.emplace(path.substr(path.rfind('/') + 1), path);
    }
    listBuildItemDataPath.clear();
}

Asset<BuildSystem::BuildItem> DataManager::GetBuildItemData(const std::string& id) const {
    auto found = _dictBuildItemData.find(id);
    return found == _dictBuildItemData.end() ? Asset<BuildSystem::BuildItem>() : Asset<BuildSystem::BuildItem>(found->second);
}

std::vector<std::string> DataManager::AllItemIDs() const {
    std::vector<std::string> ids;
    for (const auto& [id, path] : _dictBuildItemData) ids.push_back(id);
    // The map has no dependable order of its own.
    std::sort(ids.begin(), ids.end());
    return ids;
}

std::string DataManager::MonsterTierRomanNumerals(int tier) {
    static constexpr std::array kNumerals{"I", "II", "III", "IV", "V"};
    return tier >= 1 && tier <= int(kNumerals.size()) ? kNumerals[size_t(tier - 1)] : "-";
}
