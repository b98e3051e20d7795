// One card of the reward screen.
#pragma once

#include "engine/render/Palette.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "items/RewardData.h"

class UIClaimRewardPrefab : public Component {
    COMPONENT(UIClaimRewardPrefab, Component);

  public:
    Ref<Image> baseBG, insideBG, ribbon;
    std::vector<Ref<Object>> particleItem, particleLP, particleCrystal, particleXP, particleCoin;
    Ref<Image> itemImage;
    Asset<Sprite> xpIcon;
    Ref<Text> itemText, valueText;
    Edges insideOfMany, insideOfOne;  ///< margins of `insideBG`; the card of a single thing has no number
    float ribbonOfMany = 0, ribbonOfOne = 0;  ///< where the ribbon is, above the lower end
    Paint lpBgColor, crystalBgColor, xpBgColor, itemBgColor, coinBgColor;
    Paint lpInsideColor, crystalInsideColor, xpInsideColor, itemInsideColor, coinInsideColor;

    void Show(const RewardData& reward);
    void SetRewardType(RewardTypeEnum type);  ///< colours, icon and effects of the kind
    void SetText(const std::string& amount);
    void SetNameText(const std::string& itemName);
};
