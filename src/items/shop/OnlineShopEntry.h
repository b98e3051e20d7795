#pragma once

#include "engine/World.h"

namespace engine {
class Image;
class Text;
}  // namespace engine
class OnlineShopScreen;
class UITextLanguage;
struct OnlineShopItem;
using namespace engine;

/// One thing on sale, and how many of it the player wants.
class OnlineShopEntry : public Component {
    COMPONENT(OnlineShopEntry, Component);

  public:
    Ref<UITextLanguage> itemName, requirementText;
    Ref<Image> itemIcon, currencyIcon;
    Ref<Text> priceText, amountText, stockText;
    std::vector<Ref<Object>> stars;
    Ref<Object> requirementPanel;  ///< covers the buttons

    /// The item must live as long as the entry does.
    void SetUI(const Ref<OnlineShopScreen>& owner, const OnlineShopItem& shown);
    void ResetUI();
    void OnClickReduceAmount() { SetAmount(amount - 1); }
    void OnClickAddAmount();
    void OnClickBuy();

  private:
    void SetAmount(int newAmount);
    void RefreshRequirement();

    Ref<OnlineShopScreen> shop;
    const OnlineShopItem* item = nullptr;
    int amount = 0;
};
