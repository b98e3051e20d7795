#pragma once

#include "items/RewardData.h"
#include "ui/OpenClosePopUp.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

/// Shows what came out of a loot box.
class ClaimPanel : public OpenClosePopUp {
    COMPONENT(ClaimPanel, OpenClosePopUp);

  public:
    Ref<Image> iconImage;
    Ref<Text> itemNameText;
    Ref<Object> animationEffect;  ///< for the rarest
    Ref<Object> _btn;             ///< takes the last one

    void Setup(const RewardData& item, bool showBtn);
};
