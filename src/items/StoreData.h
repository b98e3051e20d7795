/*
 * Holds a shop's name as a text key and its picture as a sprite asset.
 */
#pragma once

#include "core/language/TextKey.h"
#include "engine/Asset.h"
#include "engine/ui/Sprite.h"

using namespace engine;

/// A shop.
class StoreData : public DataAsset {
    DATA_ASSET(StoreData, DataAsset);

  public:
    TextKey storeNameID;
    Asset<Sprite> storeSprite;
};
