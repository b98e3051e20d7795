// The shop for loot boxes: a tab for each category, a card for each box, and the reel of the one chosen.
#pragma once

#include "core/PooledComponent.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "items/lootbox/LootboxStoreData.h"
#include "ui/IUIScreen.h"

class LootboxController;
class LootboxOptionUIPrefabScript;
class OpenClosePopUp;
class UITabButton;

class GenericShopLootboxScript : public Component, public IShopScreen {
    COMPONENT(GenericShopLootboxScript, Component);

  public:
    Asset<StoreData> storeData;       ///< what it sells unless it is given another
    Ref<OpenClosePopUp> window;       ///< when it has one of its own
    Ref<LootboxController> lootboxController;
    Ref<UITabButton> categoryTemplate;
    Ref<Object> categoryParent;
    Ref<LootboxOptionUIPrefabScript> optionTemplate;
    Ref<Object> optionParent;
    Ref<Text> priceText, priceText10;
    Ref<Image> iconPrice, iconPrice10;

    void OpenMenu() override;
    void CloseMenu() override;
    void OpenShop(const Asset<StoreData>& newData) override;

  private:
    using Boxes = std::vector<Asset<CaseConfig>>;
    void InitializeOptions(const Boxes& boxes, const Ref<UITabButton>& tab);
    void InitializeOption(const Asset<CaseConfig>& box, const Ref<LootboxOptionUIPrefabScript>& card);

    PooledComponent<UITabButton> _tabs;
    PooledComponent<LootboxOptionUIPrefabScript> _options;
    Ref<UITabButton> _selectedTab;
    Ref<LootboxOptionUIPrefabScript> _selectedOption;
};
