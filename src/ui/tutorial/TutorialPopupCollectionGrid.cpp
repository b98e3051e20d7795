/*
 * Shows one tutorial as an entry that is read, unread or hidden, and opens it on a click.
 */
#include "ui/tutorial/TutorialPopupCollectionGrid.h"

#include "core/language/UITextLanguage.h"
#include "ui/tutorial/TutorialPopupCollectionScreen.h"

DESCRIBE(TutorialPopupCollectionGrid) {
    FIELDS(nameText, notReadPanel, hasReadPanel);
    OPERATIONS(OnClickBtnOpen);
}

void TutorialPopupCollectionGrid::SetContent(const OneTimePopUpContent& tutorial) {
    content = tutorial;
    // The name of the enum value is the key of the text, so both must be renamed together.
    nameText->SetStringID(EnumName(content.type));
}

void TutorialPopupCollectionGrid::RefreshUI() {
    // Having been shown wins over being unread. One known from the start counts as read unless it
    // is unread.
    bool isRead = content.HasPopupShown() || (content.isKnownFromStart && !content.IsPopupNotRead()), isNotRead = !isRead && content.IsPopupNotRead();
    object()->SetActive(isRead || isNotRead);
    hasReadPanel->SetActive(isRead);
    notReadPanel->SetActive(isNotRead);
}

void TutorialPopupCollectionGrid::OnClickBtnOpen() {
    // Asked before opening, which may change the answer.
    bool wasNotRead = content.IsPopupNotRead();
    OneTimePopUpManagers::Instance()->ShowPopupFromTutorialCollection(content.type);
    if (wasNotRead) object()->GetInParents<TutorialPopupCollectionScreen>()->RefreshGrids();
}
