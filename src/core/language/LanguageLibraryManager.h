// The table of all texts that the player reads, by key and language.
//
// It is read from assets/LanguageLibrary/: first "Language JSON QZ4.json", then every other JSON file there,
// by name. Each is a list (or a table) of lists of {"StringID": ..., "English": ..., "Indonesia": ...,
// "Russian": ...}. The first record of a key wins; a second one is a warning. "{venue}" is the name on the player's sign.
#pragma once

#include <array>
#include <unordered_map>

#include "core/Singleton.h"
#include "core/language/Language.h"

class LanguageLibraryManager : public Singleton<LanguageLibraryManager> {
    COMPONENT(LanguageLibraryManager, Singleton);

  public:
    static constexpr int kLanguages = 3;
    using Texts = std::array<std::string, kLanguages>;  ///< one for each Language
    std::unordered_map<std::string, Texts> LanguageLibrary;

    /// In the saved language when none is given. "KEY <x> NOT FOUND!" for an unknown key.
    static std::string GetText(const std::string& key, std::optional<Language> lang = {});
    /// The same, and whether the key exists.
    static bool GetText(const std::string& key, std::string& value, std::optional<Language> lang = {});

    /// Loads the table anew.
    void Initialize();
    /// The table as the files have it now, without a manager: for checks of data files.
    static std::unordered_map<std::string, Texts> ReadTable();

  protected:
    void InitializeAwake() override { Initialize(); }
};
