/*
 * Keeps the preferences as one JSON object in memory, read from the data folder at first use and
 * written back whole after each real change. Getters fall back to the caller's value when a key is
 * absent or of another type. Choosing another folder drops the loaded values, so the next access
 * reads from there.
 */
#include "engine/Preferences.h"

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>
#include <optional>
#include <sstream>

#include "engine/Log.h"
#include "engine/WholeFile.h"

namespace engine {

namespace fs = std::filesystem;
using Json = nlohmann::ordered_json;

namespace {

std::string& FolderSetting() {
    static std::string folder;
    return folder;
}

std::optional<Json>& Loaded() {
    static std::optional<Json> loaded;
    return loaded;
}

std::string UsualFolder() {
    if (const char* data = std::getenv("XDG_DATA_HOME"); data && *data) return std::string(data) + "/lanora";
    if (const char* home = std::getenv("HOME"); home && *home) return std::string(home) + "/.local/share/lanora";
    return (fs::temp_directory_path() / "lanora").string();
}

fs::path File() { return fs::path(DataFolder()) / "preferences.json"; }

Json& All() {
    std::optional<Json>& loaded = Loaded();
    if (loaded) return *loaded;
    // Set before reading, so a missing file counts as loaded and isn't looked for on each access.
    loaded = Json::object();
    std::ifstream in(File());
    if (!in) return *loaded;
    // Parsing without exceptions: broken text gives a discarded value, which is no object and so
    // takes the same path as a valid file holding, say, a list.
    Json read = Json::parse(in, nullptr, false);
    if (read.is_object()) {
        loaded = std::move(read);
    } else {
        std::error_code ignored;
        fs::rename(File(), File().string() + ".broken", ignored);
        log::Warning("The preferences can't be read; they start anew, and the old file is kept as {}.broken", File().string());
    }
    return *loaded;
}

void Save() {
    // Invalid UTF-8 in a string is replaced; the default handler would throw.
    std::string text = All().dump(2, ' ', false, Json::error_handler_t::replace) + "\n";
    std::string failure = WriteWhole(File().string(), text);
    if (!failure.empty()) log::Warning("The preferences can't be written to {}: {}", File().string(), failure);
}

void Set(std::string_view key, Json value) {
    Json& entry = All()[std::string(key)];
    // The type counts too, because 1 and 1.0 compare equal in JSON, yet GetInt accepts only the
    // first. A new key starts as null and so differs from the values set here.
    if (entry == value && entry.type() == value.type()) return;
    entry = std::move(value);
    Save();
}

// The pointer leads into the loaded JSON; use it before the next change or change of folder.
const Json* Find(std::string_view key) {
    Json& all = All();
    auto found = all.find(std::string(key));
    return found == all.end() ? nullptr : &*found;
}

}  // namespace

const std::string& DataFolder() {
    std::string& folder = FolderSetting();
    // SetDataFolder fills the very string that `folder` refers to, so the return below gives the
    // new path.
    if (folder.empty()) SetDataFolder(UsualFolder());
    return folder;
}

void SetDataFolder(const std::string& folder) {
    std::error_code failure;
    fs::create_directories(folder, failure);
    if (failure) log::Warning("The data folder {} can't be made: {}", folder, failure.message());
    FolderSetting() = folder;
    Loaded().reset();
}

bool Preferences::Has(std::string_view key) { return Find(key) != nullptr; }

int Preferences::GetInt(std::string_view key, int otherwise) {
    const Json* value = Find(key);
    return value && value->is_number_integer() ? value->get<int>() : otherwise;
}

float Preferences::GetFloat(std::string_view key, float otherwise) {
    const Json* value = Find(key);
    // Whole numbers pass as well: a stored 3 reads as 3.0, while GetInt turns down a stored 2.5.
    return value && value->is_number() ? value->get<float>() : otherwise;
}

std::string Preferences::GetString(std::string_view key, std::string_view otherwise) {
    const Json* value = Find(key);
    return value && value->is_string() ? value->get<std::string>() : std::string(otherwise);
}

void Preferences::SetInt(std::string_view key, int value) { Set(key, value); }
void Preferences::SetFloat(std::string_view key, float value) { Set(key, value); }
void Preferences::SetString(std::string_view key, std::string_view value) { Set(key, std::string(value)); }

void Preferences::Delete(std::string_view key) {
    // erase returns how many entries went, so an unknown key causes no write.
    if (All().erase(std::string(key))) Save();
}

}  // namespace engine
