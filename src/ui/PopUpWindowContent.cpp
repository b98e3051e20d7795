/*
 * Lists the described fields of a page and of its per-device sets.
 */
#include "ui/PopUpWindowContent.h"

DESCRIBE(PopUpWindowContent) {
    FIELDS(pageType, contentStringID, contentSubText, image, spritePath);
}
DESCRIBE(PopUpWindowContentPerPlatform) {
    FIELDS(allPagesNeedToBeSeenToClose, pcPopUpContent, mobilePopUpContent);
}
