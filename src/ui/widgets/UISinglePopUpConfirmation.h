// The parts of two small confirmation windows, for the screens that fill them.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

class UITextLanguage;
using namespace engine;

// Holds only references, with no handlers for its two buttons; whoever uses the window attaches
// them.
class UISinglePopUpConfirmationWithoutTitle : public Component {
    COMPONENT(UISinglePopUpConfirmationWithoutTitle, Component);

  public:
    Ref<UITextLanguage> descText;
    Ref<Image> priceIcon;
    Ref<Text> priceText;
    Ref<Button> OKButton, CancelButton;
};

// Has a single button, so it offers no way to decline, and a reward text in place of the price.
class UISinglePopUpConfirmationWithTitle : public Component {
    COMPONENT(UISinglePopUpConfirmationWithTitle, Component);

  public:
    Ref<UITextLanguage> titleText, descText, rewardText;
    Ref<Image> icon;
    Ref<Button> OKButton;
};
