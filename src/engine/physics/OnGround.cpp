#include "engine/physics/OnGround.h"

#include "engine/physics/Physics.h"

namespace engine {

DESCRIBE(OnGround) {
    FIELDS(from, reach);
    OPERATIONS(SetDown);
}

void OnGround::SetDown() {
    Vec3 at = object()->Position();
    for (const Hit& hit : Physics::CastRayAll(at + kUp * from, -kUp, from + reach, {layer::kDefault})) {
        // Not on itself, nor on what may walk away.
        if (hit.body || hit.object->IsChildOf(object())) continue;
        object()->SetPosition({at.x, hit.point.y, at.z});
        return;
    }
}

}  // namespace engine
