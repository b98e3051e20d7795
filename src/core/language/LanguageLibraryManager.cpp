/*
 * Builds the text table from JSON files and answers lookups in it. ReadTable passes each file
 * through AddFile, AddRecords and AddRecord, which all fill one map, and Initialize swaps the
 * result in. GetText then picks the key's row, chooses the language column and puts the venue name
 * in. Since ReadTable touches no instance, TextKey can check keys of data files with it.
 */
#include "core/language/LanguageLibraryManager.h"

#include "core/language/SubstituteText.h"
#include "engine/Log.h"
#include "persistence/OfflineDataManager.h"

// Texts is indexed by the value of a Language, so Russian, value 2, needs three slots.
static_assert(LanguageLibraryManager::kLanguages == int(Language::Russian) + 1);

DESCRIBE(LanguageLibraryManager) {
    OPERATIONS(Initialize);
}

namespace {

using Table = std::unordered_map<std::string, LanguageLibraryManager::Texts>;

constexpr const char* kFolder = "LanguageLibrary";
constexpr const char* kVenue = "{venue}";  ///< the player's own, by the name on its sign
constexpr const char* kMainFile = "LanguageLibrary/Language JSON QZ4";

void AddRecord(Table& table, const Reader& record) {
    std::string key;
    // A record without a readable, non-null StringID is skipped silently.
    if (!record.Has("StringID") || record.Member("StringID").IsNull() || !record.Member("StringID").Read(key)) return;
    if (key.empty()) return;
    if (table.contains(key)) {
        log::Warning("There's a duplicate in LanguageLibrary with StringID '{}'", key);
        return;
    }
    // This creates the row with empty texts, so a language that the record lacks stays an empty
    // string rather than falling back to another.
    LanguageLibraryManager::Texts& texts = table[key];
    for (const auto& [language, value] : EnumOf<Language>().members) {
        if (record.Has(language)) record.Member(language).Read(texts[size_t(value)]);
    }
}

void AddRecords(Table& table, const Reader& list) {
    for (size_t i = 0; i < list.Size(); ++i) AddRecord(table, list.At(i));
}

void AddFile(Table& table, const std::string& path) {
    ParseText(Assets::ReadFile(path + ".json"), path, false, [&](const Reader& document) {
        if (document.IsArray()) {
            for (size_t i = 0; i < document.Size(); ++i) AddRecords(table, document.At(i));
        } else {
            for (const std::string& entry : document.Keys()) AddRecords(table, document.Member(entry));
        }
    });
}

}  // namespace

Table LanguageLibraryManager::ReadTable() {
    Table table;
    if (!Assets::FileExists(std::string(kMainFile) + ".json")) {
        log::Warning("Can't find Language Library file. Should be 'Resources/LanguageLibrary/Language.json'");
        return table;
    }
    // The main file must come first: AddRecord keeps the first record of a key, so its texts win
    // over those of the other files.
    AddFile(table, kMainFile);
    for (const std::string& path : Assets::List(kFolder, ".json")) {
        // Reading the main file twice would report each of its keys as a duplicate.
        if (path != kMainFile) AddFile(table, path);
    }
    return table;
}

void LanguageLibraryManager::Initialize() {
    LanguageLibrary = ReadTable();
}

std::string LanguageLibraryManager::GetText(const std::string& key, std::optional<Language> lang) {
    // Only this overload has a special answer for an empty key. The other one looks it up and
    // gives "KEY <> NOT FOUND!", as AddRecord stores no empty key.
    if (key.empty()) return "KEY NULL!";
    std::string text;
    GetText(key, text, lang);
    return text;
}

bool LanguageLibraryManager::GetText(const std::string& key, std::string& value, std::optional<Language> lang) {
    Ref<LanguageLibraryManager> manager = Instance();
    auto found = manager->LanguageLibrary.find(key);
    if (found == manager->LanguageLibrary.end()) {
        value = "KEY <" + key + "> NOT FOUND!";
        return false;
    }
    // An explicit language goes before the saved one. A value outside 0 to 2, such as 3, ends up
    // as 0, English.
    int index = int(lang ? *lang : OfflineDataManager::Instance()->LanguageUsed());
    // A save may hold a language that this version doesn't know.
    value = found->second[size_t(index >= 0 && index < kLanguages ? index : 0)];
    // Done at each lookup and not while loading, so a renamed venue shows in the next text
    // fetched.
    if (value.find(kVenue) != value.npos) value = Substitute(value, {{kVenue, OfflineDataManager::Instance()->lanoraName}});
    return true;
}
