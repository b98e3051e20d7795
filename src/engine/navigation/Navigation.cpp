/*
 * Passes the static queries on to the current world's mesh, first finishing the ground when it has
 * no version yet or is still being laid. Each frame moves the ground on a step and then the crowd,
 * so that agents walk on this frame's ground.
 */
#include "engine/navigation/Navigation.h"

#include "engine/Time.h"
#include "engine/navigation/NavCrowd.h"
#include "engine/navigation/NavMesh.h"

namespace engine {

REGISTER_SYSTEM(Navigation, 20);

namespace {
/// The ground, up to date if nobody has looked at it yet: a scene may ask while it begins.
NavMesh& Ground() {
    NavMesh& mesh = World::Current().Get<Navigation>().Mesh();
    if (!mesh.Version() || mesh.IsBeingLaid()) mesh.Update(true);
    return mesh;
}
}  // namespace

// The crowd is built on the mesh, so the mesh has to exist first and go last; the order of the
// members in the header sees to both.
Navigation::Navigation() : mesh_(std::make_unique<NavMesh>()), crowd_(std::make_unique<NavCrowd>(*mesh_)) {}
Navigation::~Navigation() = default;

void Navigation::BeforeUpdates() {
    mesh_->Update(false);
    crowd_->Update(Time::Delta());
}

std::optional<Vec3> Navigation::Sample(Vec3 point, float distance, NavAreas areas) {
    auto place = Ground().Nearest(point, distance, areas);
    return place ? std::optional(place->point) : std::nullopt;
}

NavPath Navigation::FindPath(Vec3 from, Vec3 to, NavAreas areas) {
    return Ground().FindPath(from, to, areas);
}

std::optional<Vec3> Navigation::Ray(Vec3 from, Vec3 to, NavAreas areas) {
    return Ground().Ray(from, to, areas);
}

void Navigation::SetAreaCost(int area, float cost) {
    Ground().SetAreaCost(area, cost);
}

void Navigation::Rebuild() {
    World::Current().Get<Navigation>().Mesh().Update(true);
}

}  // namespace engine
