/*
 * Raises OnPunched for each punch and counts it, whether or not one hit is enough.
 */
#include "player/GenericPunchableScript.h"

DESCRIBE(GenericPunchableScript) {
    FIELDS(OnPunched);
}

bool GenericPunchableScript::Punched(bool) {
    OnPunched();
    return true;
}
