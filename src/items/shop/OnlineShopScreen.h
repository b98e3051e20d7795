// A shop on the operator's screen. Each thing that the player orders comes with the courier, later. The parts shop,
// the game store and the shop for everything are three of these, with other goods and settings.
#pragma once

#include "ui/OpenClosePopUp.h"

namespace BuildSystem {
class BuildItem;
}
namespace engine {
class Image;
class Text;
}  // namespace engine
class OnlineShopEntry;
class UITabButton;
class UITextLanguage;

struct OnlineShopItem {
    RECORD(OnlineShopItem);
    Asset<BuildSystem::BuildItem> item;
    int star = 0;           ///< the more, the longer it is on its way
    int levelNeeded = 0;    ///< left out, it is that of the item's price
    int LevelNeeded() const;
    std::string storyID;    ///< quest that must be done, in place of a level
    std::string requirementStringID;  ///< says so
    int stockAmount = 0;    ///< only shown; 0: nothing is said
};

struct OnlineShopTab {
    RECORD(OnlineShopTab);
    std::string nameStringID;
    std::vector<OnlineShopItem> items;
};

class OnlineShopScreen : public OpenClosePopUp {
    COMPONENT(OnlineShopScreen, OpenClosePopUp);

  public:
    // --- settings
    std::vector<OnlineShopTab> tabs;
    float deliveryTime = 0;        ///< seconds, for whatever is ordered; 0: by its stars
    bool opensAtFirstTab = false;  ///< else where the player left it
    bool guidesTutorial = false;   ///< shows a new player each next button
    std::string confirmationStringID;
    Asset<Template> tabPrefab, entryPrefab;

    // --- its parts
    Ref<Object> tabRow, entryParent;
    Ref<OpenClosePopUp> buyPopup, noMoneyPopup;
    Ref<UITextLanguage> popupItemNameText;
    Ref<Image> popupCurrencyIcon;
    Ref<Text> popupPriceText;

    Event<> onPaid;  ///< an order was paid, whatever its amount

    void OpenMenu() override;
    void CloseMenu() override;
    void CloseUI() override { CloseMenu(); }
    void SwitchTab(int index);
    /// What that many cost now, with the player's discount.
    static float Total(const OnlineShopItem& item, int amount);
    /// Asks first, or says that the money won't do.
    void AskToBuy(const OnlineShopItem& item, int amount);
    void OnClickYes();
    /// One of the amounts went up, or its order was declined: the tutorial leads to the cart.
    void OnAmountRaised();

  private:
    void MakeEntries();
    float DeliveryTime(const OnlineShopItem& item) const;

    std::vector<std::vector<Ref<OnlineShopEntry>>> entries;  ///< by tab
    std::vector<Ref<UITabButton>> tabButtons;
    int tabSelected = 0;
    const OnlineShopItem* ordered = nullptr;  ///< what the open question is about
    int orderedAmount = 0;
};
