// What a ray met, as the game sees it: the part that was hit, or the thing that the part belongs to.
#pragma once

#include "engine/physics/RigidBody.h"
#include "engine/physics/Physics.h"

namespace engine {

/// The component on the object that was hit, else on that of its body; absent for none.
template <class T>
Ref<T> FindHit(const Hit& hit) {
    if (!hit) return {};
    if (Ref<T> own = hit.object->Get<T>()) return own;
    return hit.body ? hit.body->Get<T>() : nullptr;
}

}  // namespace engine
