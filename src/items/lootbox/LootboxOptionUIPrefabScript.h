#pragma once

#include "engine/ui/Image.h"
#include "ui/widgets/UITabButton.h"

/// A loot box to choose in the shop.
class LootboxOptionUIPrefabScript : public UITabButton {
    COMPONENT(LootboxOptionUIPrefabScript, UITabButton);

  public:
    Ref<Image> chestImg;
    Ref<UITextLanguage> caseName;
    Ref<Object> entertainment, pc;  ///< marks of the two kinds
};
