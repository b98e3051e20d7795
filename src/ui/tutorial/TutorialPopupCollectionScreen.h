// All tutorials that the player has met, to read again; the unread ones come first.
#pragma once

#include "ui/OpenClosePopUp.h"

class TutorialPopupCollectionGrid;

class TutorialPopupCollectionScreen : public OpenClosePopUp {
    COMPONENT(TutorialPopupCollectionScreen, OpenClosePopUp);

  public:
    Ref<TutorialPopupCollectionGrid> gridTemplate;  ///< copied for each tutorial
    Ref<Object> gridParent;

    /// Refused while the tutorial chapter runs.
    void OpenMenu() override;
    void CloseMenu() override;
    void RefreshGrids();

  private:
    void Init();
    std::vector<Ref<TutorialPopupCollectionGrid>> initializedGrids;  ///< in the order of the manager's list
    bool hasInit = false;
};
