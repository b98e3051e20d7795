#pragma once

#include "engine/render/Palette.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "items/RewardData.h"

/// A reward as a card: on the reel of a loot box, or in the list of what may be in it.
class CaseItemBase : public Component {
    COMPONENT(CaseItemBase, Component);

  public:
    Ref<Image> itemIcon, itemRarity;
    Ref<Text> itemNameText;           ///< none on the reel
    std::vector<Paint> rarityColors;  ///< from common to legendary

    void Setup(const RewardData& reward);
};
