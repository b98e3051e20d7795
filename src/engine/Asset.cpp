/*
 * Finds the assets folder, reads and lists files below it, and shares loaded assets through two
 * caches. LoadShared keeps any kind of asset by type and path and calls the kind's loader on a
 * miss; for described types that leads to LoadData, which keeps its own map by path and fills the
 * fields from JSON through the type's description. The end of a world empties the data map and
 * drops the entries marked to end with it. Templates own a live object tree, which goes when they
 * do.
 */
#include "engine/Asset.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <map>
#include <sstream>

#include "engine/Log.h"
#include "engine/WorldState.h"

namespace engine {

namespace fs = std::filesystem;

const TypeInfo& DataAsset::StaticType() {
    static const TypeInfo type = [] {
        TypeInfo info;
        info.name = "DataAsset";
        return info;
    }();
    return type;
}

namespace {

// Searched once, then kept. If neither start leads to a folder with assets/scenes, the relative
// path "assets" is used.
std::string& TheFolder() {
    static std::string folder = [] {
        // Beside the program, in the folder it runs in, or above either: the build folder lies in the project.
        std::error_code error;
        // Started in /game/build with /game/assets/scenes present, it tries build, then its
        // parent, and returns /game/assets. If the link can't be read, its path is empty and the
        // inner loop is skipped.
        for (fs::path start : {fs::current_path(error), fs::read_symlink("/proc/self/exe", error).parent_path()}) {
            for (fs::path at = start; !at.empty(); at = at.parent_path()) {
                if (fs::exists(at / "assets" / "scenes", error)) return (at / "assets").string();
                // The parent of a root is the root itself, so without this the loop would not end.
                if (at == at.root_path()) break;
            }
        }
        return std::string("assets");
    }();
    return folder;
}

struct Cached {
    std::shared_ptr<void> asset;
    bool endsWithWorld;
};

struct Cache {
    // The type is part of the key, so one path loaded as two kinds has two entries.
    std::map<std::pair<const std::type_info*, std::string>, Cached> assets;
    std::map<std::string, std::shared_ptr<DataAsset>> data;
    Cache() {
        // The callback keeps this pointer, which holds because the only Cache is the static in
        // TheCache.
        detail::OnWorldEnd([this] {
            data.clear();
            std::erase_if(assets, [](const auto& entry) { return entry.second.endsWithWorld; });
        });
    }
};
Cache& TheCache() {
    static Cache cache;
    return cache;
}

}  // namespace

const std::string& Assets::Folder() { return TheFolder(); }

bool Assets::FileExists(const std::string& path) {
    std::error_code error;
    return fs::is_regular_file(FilePath(path), error);
}

std::string Assets::ReadFile(const std::string& path) {
    std::ifstream file(FilePath(path), std::ios::binary);
    std::ostringstream text;
    text << file.rdbuf();
    return text.str();
}

std::vector<std::string> Assets::List(const std::string& folder, const std::string& ending) {
    std::vector<std::string> found;
    std::error_code error;
    fs::path root = FilePath(folder);
    // With the error code, a folder that is missing gives an empty list and no exception.
    for (fs::recursive_directory_iterator at(root, error), end; !error && at != end; at.increment(error)) {
        std::string path = at->path().lexically_relative(Folder()).generic_string();
        // Paths are relative to assets/, so List("items", ".json") turns items/tools/axe.json into
        // "items/tools/axe".
        if (at->is_regular_file() && path.ends_with(ending)) found.push_back(path.substr(0, path.size() - ending.size()));
    }
    // Directories are walked in no fixed order.
    std::sort(found.begin(), found.end());
    return found;
}

std::shared_ptr<void> Assets::LoadShared(const std::type_info& kind, const std::string& path, Loader load,
                                         bool endsWithWorld) {
    // An empty path means that nothing is named: null, without a log line or an entry.
    if (path.empty()) return nullptr;
    auto key = std::make_pair(&kind, path);
    auto& assets = TheCache().assets;
    auto found = assets.find(key);
    if (found != assets.end()) return found->second.asset;
    std::shared_ptr<void> asset = load(path);
    if (!asset) log::Error("no such asset, or not of that kind: {}", path);
    assets[key] = {asset, endsWithWorld};  // a failure is remembered too, and told once
    return asset;
}

std::shared_ptr<DataAsset> Assets::LoadData(const std::string& path) {
    auto& data = TheCache().data;
    auto found = data.find(path);
    if (found != data.end()) return found->second;
    // A missing file leaves no entry in this map, unlike a failure in LoadShared.
    if (!FileExists(path + ".json")) return nullptr;
    std::shared_ptr<DataAsset> asset;
    ParseText(ReadFile(path + ".json"), path, true, [&](const Reader& in) {
        std::string name;
        // Without a readable, known type the asset stays null and nothing is stored.
        if (!in.Member("type").Read(name)) return;
        const TypeInfo* type = TypeInfo::Find(name);
        if (!type || !type->createAsset) {
            in.Member("type").Complain("there is no data asset type " + name);
            return;
        }
        asset.reset(type->createAsset());
        asset->path = path;
        data[path] = asset;  // before its fields: assets may name each other
        for (const std::string& key : in.Keys()) {
            if (key == "type") continue;
            if (const FieldInfo* field = type->FindField(key)) {
                field->type->read(field->address(asset.get()), in.Member(key));
            } else {
                // An unknown field is reported, but the asset is kept and the other fields are
                // still read.
                in.Member(key).Complain(name + " has no such field");
            }
        }
        asset->OnLoaded();
    });
    return asset;
}

void Assets::UnloadUnused() {
    // A count of 1 means that only the cache holds it; a remembered failure counts 0, so it goes
    // too and is tried again next time. This map comes first, because a described asset sits in
    // both and its count in the other can only then fall to 1.
    std::erase_if(TheCache().assets, [](const auto& entry) { return entry.second.asset.use_count() <= 1; });
    std::erase_if(TheCache().data, [](const auto& entry) { return entry.second.use_count() <= 1; });
}

void Assets::CallNextFrame(Thing* owner, std::function<void()> call) {
    World::State& state = *World::Current().state_;
    // The flag tells a call that never had an owner from one whose owner has gone since.
    state.nextFrame.push_back({Ref<Thing>(owner), owner != nullptr, state.frame, std::move(call)});
}

std::shared_ptr<Template> Template::LoadAsset(const std::string& path) {
    auto loaded = std::make_shared<Template>();
    Object* original = SceneReader::ReadTemplate(path, loaded->missing);
    if (!original) return nullptr;
    loaded->path = path;
    loaded->original = original;
    return loaded;
}

bool Template::AssetExists(const std::string& path) { return Assets::FileExists("templates/" + path + ".json"); }

Template::~Template() {
    // A template can be released when no world is left, and then there is none to ask.
    if (original && World::Exists()) World::Current().DestroyNow(Ref<Thing>(original));
}

}  // namespace engine
