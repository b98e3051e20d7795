/*
 * Shows a window with two buttons for the question and raises onYes only when yes is clicked.
 */
#include "ui/AsksFirst.h"

#include "ui/UIUtilityManager.h"

DESCRIBE(AsksFirst) {
    FIELDS(question, onYes);
    OPERATIONS(Ask);
}

void AsksFirst::Ask() {
    PopUpWindow2BtnsData window;
    window.titleStringID = "general-alert";
    window.titleColor = {1, 0, 0, 1};
    window.contentStringID = question;
    window.endsSomething = true;
    // The window may outlive this component; then a yes does nothing.
    window.OnYesBtnClicked = [self = Ref(this)] {
        if (self) self->onYes();
    };
    UIUtilityManager::Instance()->ShowPopUpWindow2Btns(window);
}
