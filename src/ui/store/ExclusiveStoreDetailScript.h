/*
 * Holds the texts and picture of one showcase tile along with the widgets that show them; the
 * store reads them for its detail panel.
 */
#pragma once

#include "core/language/TextKey.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

class UITextLanguage;
using namespace engine;

/// Something in the store's showcase.
class ExclusiveStoreDetailScript : public Component {
    COMPONENT(ExclusiveStoreDetailScript, Component);

  public:
    Ref<Button> btn;
    Ref<Object> _selectedBorder;
    Ref<UITextLanguage> _name;
    Ref<Image> _image;
    // The tile itself shows only nameID; ExclusiveStoreUIScript::SelectGrid also puts infoID in
    // the detail panel.
    TextKey nameID, infoID;
    Asset<Sprite> spriteItem;

    void SetSelected(bool selected);

  protected:
    void OnStarted() override;
};
