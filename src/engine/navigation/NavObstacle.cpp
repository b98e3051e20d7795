/*
 * Registers an obstacle with the current world's navigation mesh while it is enabled, and removes
 * it when disabled.
 */
#include "engine/navigation/NavObstacle.h"

#include "engine/navigation/NavMesh.h"

namespace engine {

DESCRIBE(NavObstacle) {
    FIELDS(shape, center, size, carves);
}

void NavObstacle::OnEnabled() {
    World::Current().Get<Navigation>().Mesh().Add(this);
}
void NavObstacle::OnDisabled() {
    World::Current().Get<Navigation>().Mesh().Remove(this);
}

}  // namespace engine
