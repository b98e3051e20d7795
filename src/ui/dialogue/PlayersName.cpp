/*
 * Picks what to call the player, with a localized text in place of a name that is "default-name",
 * empty or only spaces.
 */
#include "ui/dialogue/PlayersName.h"

#include "core/language/LanguageLibraryManager.h"
#include "persistence/OfflineDataManager.h"

std::string PlayersName() {
    const std::string& name = OfflineDataManager::Instance()->playerName;
    const bool hasOne = name != "default-name" && name.find_first_not_of(' ') != std::string::npos;
    return hasOne ? name : LanguageLibraryManager::GetText("dialogue-no-name");
}
