// What the player left somewhere may be behind walls by now: a house stands where grass was, or a door is locked.
#pragma once

#include "engine/World.h"

class PickablesScript;

namespace interaction {

/// A roof is over it and nobody can walk to it from `home`. Never so on floors that are the player's to furnish.
bool IsWalledIn(const PickablesScript& thing, engine::Vec3 home);
/// Lays it down outside, as near as one gets to it on foot.
void BringOut(PickablesScript& thing, engine::Vec3 home);

}  // namespace interaction
