/*
 * Joins the listed flags into one bit set and tests objects against it.
 */
#include "core/objects/EntityEnumFlag.h"

DESCRIBE(EntityEnumFlag) {
    FIELDS(_entityEnum);
}

EntityEnum EntityEnumFlag::GetEntityEnum() const {
    int all = 0;
    // Trash (2) and Sell (4) give 6. Testing a combined value succeeds when one bit is shared, and
    // testing None fails.
    for (EntityEnum flag : _entityEnum) all |= int(flag);
    return EntityEnum(all);
}

bool EntityEnumFlag::Has(const Ref<Object>& object, EntityEnum flag, bool parentsToo) {
    if (!object) return false;
    Ref<EntityEnumFlag> flags = parentsToo ? object->GetInParents<EntityEnumFlag>() : object->Get<EntityEnumFlag>();
    return flags && flags->Has(flag);
}
