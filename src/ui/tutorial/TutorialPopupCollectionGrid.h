#pragma once

#include "ui/OneTimePopUpManagers.h"

class TutorialPopupCollectionScreen;
class UITextLanguage;

/// A tutorial in the collection. Hidden until the player has met it.
class TutorialPopupCollectionGrid : public Component {
    COMPONENT(TutorialPopupCollectionGrid, Component);

  public:
    Ref<UITextLanguage> nameText;
    Ref<Object> notReadPanel, hasReadPanel;

    void SetContent(const OneTimePopUpContent& tutorial);
    void RefreshUI();
    bool IsNotRead() const { return content.IsPopupNotRead(); }
    void OnClickBtnOpen();

  private:
    OneTimePopUpContent content;
};
