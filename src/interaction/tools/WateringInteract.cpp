/*
 * Hands each hit on to onInteract's listeners, without its number.
 */
#include "interaction/tools/WateringInteract.h"

DESCRIBE(WateringInteract) {
    FIELDS(onInteract);
}
