/*
 * Narrows the choice of loot to items flagged as AlienItem.
 */
#include "events/obstacles/NPCAlienThief.h"

#include "core/objects/EntityEnumFlag.h"

DESCRIBE(NPCAlienThief) {}

bool NPCAlienThief::Wants(const Ref<Object>& item) const { return EntityEnumFlag::Has(item, EntityEnum::AlienItem); }
