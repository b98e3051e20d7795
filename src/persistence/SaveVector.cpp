/*
 * Lists the components of both vector records, in saved order.
 */
#include "persistence/SaveVector.h"

DESCRIBE(SaveVec3) {
    FIELDS(x, y, z);
}
DESCRIBE(SaveVec2) {
    FIELDS(x, y);
}
