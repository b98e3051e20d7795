// The definition of an item that exists as an object in the world: what it looks like there, and how it may be
// placed. Files lie in assets/Build Items, each named by its item's id.
//
//     Ref<Object> chair = TheWorld().Copy(item->Template());
#pragma once

#include "engine/World.h"
#include "engine/render/Palette.h"
#include "engine/ui/Sprite.h"
#include "items/ItemData.h"
#include "world/MarkablePlaceEnum.h"

using namespace engine;

namespace BuildSystem {

class BuildItem : public ItemData {
    DATA_ASSET(BuildItem, ItemData);

  public:
    Asset<engine::Template> templatePath;    ///< the object in the world
    Asset<engine::Template> _ghostCachePath; ///< what shows where it would stand; empty: made from the object itself
    Paint itemNameTextColor{1, 1, 1, 0.78431374f};  ///< of its name when the player looks at it
    bool _isKinematicOnPlace = true;         ///< stands still where it was put
    bool dontSaveObject = false;             ///< gone after a reload
    bool cantBePlaced = false;
    bool cantBeThrown = false;
    bool notPlaceableOnTable = false;
    bool isWallObject = false;
    bool isCeilingObject = false;
    float ratingIncrease = 0;                ///< rating XP while a copy stands in the scene
    Asset<Sprite> howToGetSpritePath;        ///< picture that shows how to obtain it
    std::string sceneObtainLocation;         ///< scene where it can be had
    MarkablePlaceEnum obtainPlaceMarkableEnum = MarkablePlaceEnum::NotMarkable;

    /// Empty when the item has no object.
    Asset<engine::Template> Template() const { return templatePath; }
    Asset<engine::Template> ghostCache() const { return _ghostCachePath; }
    bool isKinematicOnPlace() const { return isWallObject || isCeilingObject || _isKinematicOnPlace; }
    virtual Asset<Sprite> HowToGetSpritePath() const { return howToGetSpritePath; }
    /// Its own icon, else a picture of its object.
    Asset<Sprite> ItemSprite() const override;
    /// Has an object to place; complains about what is missing.
    bool isValid() const;
};

}  // namespace BuildSystem
