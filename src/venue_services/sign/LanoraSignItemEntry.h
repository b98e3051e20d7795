#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

class ButtonWithSound;
class LanoraSignItemData;
class UITextLanguage;
using namespace engine;

/// A sign on the venue's customising screen: to look at, to buy, to put up.
class LanoraSignItemEntry : public Component {
    COMPONENT(LanoraSignItemEntry, Component);

  public:
    Ref<Object> selectedHighlight;
    Ref<UITextLanguage> itemName;
    Ref<Image> itemIcon;
    Ref<Button> entryButton;
    Ref<ButtonWithSound> purchaseButton, equipButton;
    Ref<Object> equipedLabel;
    Ref<Image> priceCurrencyIcon;
    Ref<Text> priceTag;

    const LanoraSignItemData* itemData = nullptr;  ///< an asset that the venue's list holds
    bool isOwned = false, isEquipped = false;

    void InitEntry(const LanoraSignItemData& data, bool isowned, bool isequiped);
    void SetOwned(bool owned);
    void SetEquipItem(bool equiped);
    void SetSelected(bool isSelected) { selectedHighlight->SetActive(isSelected); }
};
