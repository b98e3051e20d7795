// What every thing that the player can own is made of: id, names, icon, rarity, prices. Definitions are shared
// and never change while the game runs; saves hold their ids.
#pragma once

#include "core/language/TextKey.h"
#include "engine/Asset.h"
#include "engine/ui/Sprite.h"
#include "items/ItemPrice.h"

using namespace engine;

ENUM(RarityEnum, Common = 0, Uncommon = 1, Rare = 2, Epic = 3, Legendary = 4);
ENUM(ItemBagTypeEnum, Essence = 1, Artifact = 2, Jar = 3, Stone = 4, Monster = 5, Other = 101);

class ItemData : public DataAsset {
    DATA_ASSET(ItemData, DataAsset);

  public:
    std::string itemID;                  ///< in every save: never to be changed
    TextKey itemNameID;
    TextKey itemDescriptionID;
    Asset<Sprite> itemSpritePath;        ///< the icon
    RarityEnum itemRarity = RarityEnum::Common;
    ItemBagTypeEnum itemBagType = ItemBagTypeEnum::Other;
    std::vector<::ItemPrice> _itemPrices{::ItemPrice()};  ///< the first one counts
    float ProbabilityInheritedFromGroup = 0;

    virtual const std::string& ItemID() const { return itemID; }
    virtual const std::string& ItemNameID() const { return itemNameID; }
    virtual const std::string& ItemDescriptionID() const { return itemDescriptionID; }
    virtual Asset<Sprite> ItemSprite() const { return itemSpritePath; }
    virtual RarityEnum ItemRarity() const { return itemRarity; }
    virtual ItemBagTypeEnum ItemBagType() const { return itemBagType; }
    const ::ItemPrice& ItemPrice() const { return _itemPrices.front(); }
    const std::vector<::ItemPrice>& ItemPrices() const { return _itemPrices; }

  protected:
    ItemData() = default;
};
