/*
 * Replaces only the target test: whatever casts to NPCGhost is hunted.
 */
#include "venue_services/staff/StaffUsirHantu.h"

#include "events/obstacles/NPCGhost.h"

DESCRIBE(StaffUsirHantu) {}

bool StaffUsirHantu::Hunts(const Ref<BaseObstacleNPC>& npc) const { return bool(npc.As<NPCGhost>()); }
