/*
 * Registers the ball's throw and ring handlers as named operations.
 */
#include "minigames/court/BolaBasketScript.h"

DESCRIBE(BolaBasketScript) {
    OPERATIONS(OnThrow, OnGetIntoRing);
}
