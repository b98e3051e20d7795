/*
 * Builds an asset path from a name and looks the asset up.
 */
#include "quests/NPCIconData.h"

DESCRIBE(NPCIconData) {
    FIELDS(nameStringID, iconNPC);
}

Asset<NPCIconData> NPCIconData::Of(const std::string& name) {
    std::string file = "quests/people/";
    // The cast keeps negative char values out of std::tolower, which isn't defined for them.
    for (char letter : name) file += letter == ' ' ? '-' : char(std::tolower(static_cast<unsigned char>(letter)));
    return AssetKind<NPCIconData>::Exists(file) ? Asset<NPCIconData>(file) : Asset<NPCIconData>();
}
