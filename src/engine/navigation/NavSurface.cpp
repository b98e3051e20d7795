/*
 * Hands a surface to the current world's navigation mesh when enabled and withdraws it again when
 * disabled.
 */
#include "engine/navigation/NavSurface.h"

#include "engine/navigation/NavMesh.h"

namespace engine {

DESCRIBE(NavSurface) {
    FIELDS(center, size, layers);
}

void NavSurface::OnEnabled() {
    World::Current().Get<Navigation>().Mesh().Add(this);
}
void NavSurface::OnDisabled() {
    World::Current().Get<Navigation>().Mesh().Remove(this);
}

}  // namespace engine
