/*
 * Registers each relay's event under the name that data binds.
 */
#include "core/relays/ActivationRelays.h"

DESCRIBE(EnableEventRelay) {
    FIELDS(onEvent);
}
DESCRIBE(DisableEventRelay) {
    FIELDS(onEvent);
}
