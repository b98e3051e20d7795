#include "quests/NPCIconData.h"

DESCRIBE(NPCIconData) {
    FIELDS(nameStringID, iconNPC);
}
