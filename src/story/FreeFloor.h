// What a story puts on a floor that the player furnishes: it stands where it was planned, unless something of the player's is
// there. Then it takes the nearest free floor that one can walk to, and nothing of theirs is touched.
//
//     TakeFreeFloor(this, Ref(box), room);  // when it appears; also right after loading
#pragma once

#include <functional>

#include "engine/Space.h"
#include "engine/World.h"

using namespace engine;

/// room: what it needs, in its own measures, with that to stand before it. onMoved: it stands elsewhere now, at once or once the
/// player's things are loaded; not when the owner or the thing is gone by then.
void TakeFreeFloor(Thing* owner, const Ref<Object>& thing, const Bounds& room, std::function<void()> onMoved = {});
