/*
 * Registers the kind that ToolAim compares with the tool's own.
 */
#include "interaction/tools/TargetInteractablePickableBaseClass.h"

DESCRIBE(TargetInteractablePickableBaseClass) {
    FIELDS(typeEnum);
}
