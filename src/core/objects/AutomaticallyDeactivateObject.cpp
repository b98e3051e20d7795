/*
 * Each enabling starts a routine that waits `deactivateDelay`, then deactivates the whole object,
 * not just this component.
 */
#include "core/objects/AutomaticallyDeactivateObject.h"

DESCRIBE(AutomaticallyDeactivateObject) {
    FIELDS(deactivateDelay);
}

Routine AutomaticallyDeactivateObject::Deactivate() {
    co_await Seconds(deactivateDelay);
    object()->SetActive(false);
}
