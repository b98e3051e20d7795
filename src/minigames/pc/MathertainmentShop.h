// Where the coins of the maths game are spent. What is bought comes by courier.
#pragma once

#include "minigames/pc/BaseMiniGamePC.h"

namespace engine {
class Image;
class Text;
}  // namespace engine
class OpenClosePopUp;
class UITextLanguage;

/// One line of the shop.
class MathertainmentShopContent : public Component {
    COMPONENT(MathertainmentShopContent, Component);

  public:
    Ref<Image> icon;
    Ref<UITextLanguage> itemName;
    Ref<Text> itemPrice;
    Event<MiniGamePCShopContent> OnPurchased;

    void Set(const MiniGamePCShopContent& shop);
    void OnClick() { OnPurchased(contentShop); }

  private:
    MiniGamePCShopContent contentShop;
};

class MathertainmentShop : public Component {
    COMPONENT(MathertainmentShop, Component);

  public:
    Ref<Object> content;  ///< holds the lines
    Ref<MathertainmentShopContent> rowTemplate;
    Ref<OpenClosePopUp> shopPopup;  ///< asks before a purchase
    Ref<UITextLanguage> titlePopupText;
    Ref<Text> pricePopupText;
    Event<> OnMoneyChanged;

    void Set(const MiniGamePCShopSO& shopSO);
    void OnShowPopupConfirmation(MiniGamePCShopContent shop);
    void OnCancel();
    void OnPurchase();

  private:
    std::optional<MiniGamePCShopContent> tempShopContent;  ///< waits for the answer
};
