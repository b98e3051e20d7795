#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "items/ItemPrice.h"
#include "items/RewardData.h"
#include "ui/store/UnlockEnum.h"

class ButtonWithSound;
class ItemData;
class UITextLanguage;
using namespace engine;

/// A tile of the store that sells something once: a feature of the game, or an item such as a skin of the house.
class ExclusiveUnlockUIScript : public Component {
    COMPONENT(ExclusiveUnlockUIScript, Component);

  public:
    Ref<Image> priceImage;
    Ref<Text> priceText;
    Ref<ButtonWithSound> _buyButton;  ///< the one on its object when unset
    Ref<Object> soldOutBG;
    bool isEnum = true;               ///< sells the feature, else the item
    UnlockEnum nameProduct = UnlockEnum::LuckyCatMoney;
    Asset<ItemData> data;
    RewardTypeEnum type = RewardTypeEnum::Other;  ///< of the item
    Ref<Image> img;
    Ref<UITextLanguage> textName;
    ItemPrice _itemPrices;            ///< of a feature; an item has its own
    bool _isIncreaseRating = false;   ///< customers like the venue better while it is owned
    float _increaseValue = 0;         ///< rating XP from each customer

    void SetLocked(bool state);       ///< sold out
    void BuyUnlockabkle();
    /// When it was bought. They forget it with each scene, whether or not anybody opens the store.
    void PleaseGuests();

  protected:
    void OnStarted() override;

  private:
    void Initialize();
};
