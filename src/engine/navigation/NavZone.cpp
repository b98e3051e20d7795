/*
 * Reports a zone to the current world's navigation mesh once it is enabled and withdraws it when
 * disabled.
 */
#include "engine/navigation/NavZone.h"

#include "engine/navigation/NavMesh.h"

namespace engine {

DESCRIBE(NavZone) {
    FIELDS(center, size, area, closed);
}

void NavZone::OnEnabled() {
    World::Current().Get<Navigation>().Mesh().Add(this);
}
void NavZone::OnDisabled() {
    World::Current().Get<Navigation>().Mesh().Remove(this);
}

}  // namespace engine
