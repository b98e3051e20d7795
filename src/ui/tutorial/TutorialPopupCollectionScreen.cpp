/*
 * Fills a list with one grid for each tutorial of the popup manager. The grids are copied at the
 * first opening; later ones only refresh and sort them, as does a grid whose unread tutorial was
 * opened.
 */
#include "ui/tutorial/TutorialPopupCollectionScreen.h"

#include "core/animation/AnimationOpenClose.h"
#include "ui/PopupTextManager.h"
#include "ui/tutorial/TutorialPopupCollectionGrid.h"

DESCRIBE(TutorialPopupCollectionScreen) {
    FIELDS(gridTemplate, gridParent);
}

void TutorialPopupCollectionScreen::OpenMenu() {
    if (PopupTextManager::RefusesInTutorial()) return;
    OpenClosePopUp::OpenMenu();
    Init();
}

void TutorialPopupCollectionScreen::CloseMenu() {
    // Starts at 1 because the first animation closes the screen as a whole and switches it off at
    // its end.
    for (size_t i = 1; i < anims.size(); ++i) anims[i]->ButtonAnimationClose();
    if (anims.empty()) return object()->SetActive(false);
    anims.front()->AnimationClose({}, {}, [self = Ref<Object>(object())] { self->SetActive(false); });
}

void TutorialPopupCollectionScreen::Init() {
    if (!hasInit) {
        for (const OneTimePopUpContent& tutorial : OneTimePopUpManagers::Instance()->popupsList) {
            Ref<Object> copy = TheWorld().Copy(gridTemplate->object(), gridParent);
            initializedGrids.push_back(copy->Get<TutorialPopupCollectionGrid>());
            initializedGrids.back()->SetContent(tutorial);
        }
        hasInit = true;
    }
    RefreshGrids();
}

void TutorialPopupCollectionScreen::RefreshGrids() {
    for (const Ref<TutorialPopupCollectionGrid>& grid : initializedGrids) {
        // Moving each to the end in turn restores the manager's order before the unread ones are
        // pulled out.
        grid->object()->SetAsLastSibling();
        grid->RefreshUI();
    }
    int firstRead = 0;
    for (const Ref<TutorialPopupCollectionGrid>& grid : initializedGrids) {
        // From A, B, C, D with B and D unread, B goes to 0 and D to 1: B, D, A, C.
        if (grid->IsNotRead()) grid->object()->SetSiblingIndex(firstRead++);
    }
}
