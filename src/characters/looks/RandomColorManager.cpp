/*
 * Draws a colour of skin or hair from its lists. An empty list gives white, which
 * MeshColorRandomizer takes for none given.
 */
#include "characters/looks/RandomColorManager.h"

#include "core/CoreExtension.h"

DESCRIBE(RandomColorManager) { FIELDS(skinColors, hairColors); }

static Color OneOf(const std::vector<Color>& colors) {
    return colors.empty() ? Color(1, 1, 1, 1) : CoreExtension::GetRandomItem(colors);
}
Color RandomColorManager::GetRandomSkinColor() const { return OneOf(skinColors); }
Color RandomColorManager::GetRandomHairColor() const { return OneOf(hairColors); }
