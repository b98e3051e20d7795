#pragma once

#include "core/objects/ObjectsToActivateDeactivate.h"
#include "engine/render/Palette.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

class UITextLanguage;
using namespace engine;

/// One of a row of tabs. Whoever owns the row tells each whether it is the chosen one.
class UITabButton : public Component {
    COMPONENT(UITabButton, Component);

  public:
    Ref<Button> _button;  ///< the one on its object when unset
    Ref<Image> icon;
    Ref<UITextLanguage> text;
    ObjectsToActivateDeactivate activateOnSelected;
    Paint tabSelectedColor, tabUnselectedColor, textSelectedColor, textUnselectedColor;
    Event<> onTabSelected, onTabUnselected;

    Ref<Button> GetButton();
    virtual void TabSelected() { Show(true); }
    virtual void TabUnSelected() { Show(false); }

  private:
    void Show(bool selected);
};
