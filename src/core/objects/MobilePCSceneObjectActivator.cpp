/*
 * Switches two lists of objects in opposite ways by one flag, skipping empty references. An object
 * in both lists follows the PC one, which runs last.
 */
#include "core/objects/MobilePCSceneObjectActivator.h"

DESCRIBE(MobilePCSceneObjectActivator) {
    FIELDS(activeOnMobile, activeOnPC);
    OPERATIONS(SetState);
}

void MobilePCSceneObjectActivator::SetState(bool isMobile) {
    for (const Ref<Object>& one : activeOnMobile) {
        if (one) one->SetActive(isMobile);
    }
    for (const Ref<Object>& one : activeOnPC) {
        if (one) one->SetActive(!isMobile);
    }
}
