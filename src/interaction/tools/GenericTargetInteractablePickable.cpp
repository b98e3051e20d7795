/*
 * Registers the two events, so that a target's reaction can be set up in data.
 */
#include "interaction/tools/GenericTargetInteractablePickable.h"

DESCRIBE(GenericTargetInteractablePickable) {
    FIELDS(OnBegun, OnInteracted);
}
