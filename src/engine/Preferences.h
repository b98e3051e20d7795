// Small settings that outlive the game, kept as key and value in the data folder. They belong to the
// machine rather than to the player's progress: key bindings, whether a question was asked already.
#pragma once

#include <string>
#include <string_view>

namespace engine {

/// The folder that holds all the game writes: saves, preferences, the log. Created when first asked for.
const std::string& DataFolder();
/// Before the first world is made, or in tests. Preferences are read anew from there.
void SetDataFolder(const std::string& folder);

class Preferences {
  public:
    static bool Has(std::string_view key);
    // Each answers `otherwise` when the key is absent or holds another kind of value.
    static int GetInt(std::string_view key, int otherwise = 0);
    static float GetFloat(std::string_view key, float otherwise = 0);
    static std::string GetString(std::string_view key, std::string_view otherwise = "");
    // Written to the disk at once, in a way that a crash can't leave half a file.
    static void SetInt(std::string_view key, int value);
    static void SetFloat(std::string_view key, float value);
    static void SetString(std::string_view key, std::string_view value);
    static void Delete(std::string_view key);
};

}  // namespace engine
