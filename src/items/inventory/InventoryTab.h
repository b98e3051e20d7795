#pragma once

#include "engine/render/Palette.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

using namespace engine;

/// One page of the bag.
class InventoryTab : public Component {
    COMPONENT(InventoryTab, Component);

  public:
    Ref<engine::Button> _button;
    Ref<Text> _textTMP;
    Paint _selectedColor{0.2f, 0.4f, 0.8f, 1};
    Ref<Image> _btnImage;

    /// false: the look of the page that is shown.
    void SetInteract(bool state);
};
