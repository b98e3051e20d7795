/*
 * Sets the badge by the save's list of unread popups, and only when RefreshNotif is called.
 */
#include "ui/tutorial/TutorialPopupNotificationHUD.h"

#include "persistence/OfflineDataManager.h"

DESCRIBE(TutorialPopupNotificationHUD) {
    FIELDS(badge);
}

void TutorialPopupNotificationHUD::RefreshNotif() {
    badge->SetActive(!OfflineDataManager::Instance()->oneTimePopUpNotRead.empty());
}
