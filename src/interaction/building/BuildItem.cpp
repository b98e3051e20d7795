#include "interaction/building/BuildItem.h"

namespace BuildSystem {

DESCRIBE(BuildItem) {
    FIELDS(templatePath, _ghostCachePath, itemNameTextColor, _isKinematicOnPlace, dontSaveObject, cantBePlaced,
           cantBeThrown, notPlaceableOnTable, isWallObject, isCeilingObject, ratingIncrease, howToGetSpritePath,
           sceneObtainLocation, obtainPlaceMarkableEnum);
}

bool BuildItem::isValid() const {
    if (ItemID().empty()) log::Warning("Build Item name is null");
    if (!templatePath) {
        log::Error("item: {} has no object template", ItemID());
        return false;
    }
    return true;
}

}  // namespace BuildSystem
