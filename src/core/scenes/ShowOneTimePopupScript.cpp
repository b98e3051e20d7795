/*
 * Asks the popup manager for the configured popup and turns its two callbacks into events: the
 * popup was closed, or there was none.
 */
#include "core/scenes/ShowOneTimePopupScript.h"

#include "ui/OneTimePopUpManagers.h"

DESCRIBE(ShowOneTimePopupScript) {
    FIELDS(popupType, OnPopupClosed, OnNoPopup);
    OPERATIONS(TryShowPopup);
}

void ShowOneTimePopupScript::TryShowPopup() {
    Ref<ShowOneTimePopupScript> self(this);
    OneTimePopUpManagers::Instance()->TryShowPopUp(
        popupType, [self] { self->OnPopupClosed(); }, [self] { self->OnNoPopup(); });
}
