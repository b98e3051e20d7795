/*
 * Registers an item definition's fields, picks its icon and checks that it can be placed. A
 * missing id only brings a warning; a missing template makes the item invalid.
 */
#include "interaction/building/BuildItem.h"

#include "engine/render/ModelRenderer.h"

namespace BuildSystem {

DESCRIBE(BuildItem) {
    FIELDS(templatePath, _ghostCachePath, itemNameTextColor, _isKinematicOnPlace, dontSaveObject, cantBePlaced,
           cantBeThrown, notPlaceableOnTable, isWallObject, isCeilingObject, ratingIncrease, howToGetSpritePath,
           sceneObtainLocation, obtainPlaceMarkableEnum);
}

Asset<Sprite> BuildItem::ItemSprite() const {
    // Without a template there is no model to picture, so the icon is returned even when its path
    // is empty.
    if (!itemSpritePath.Path().empty() || !templatePath) return itemSpritePath;
    Ref<ModelRenderer> look = templatePath->original->GetInChildren<ModelRenderer>(true);
    return look ? Asset<Sprite>(look->model.Path()) : Asset<Sprite>();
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
