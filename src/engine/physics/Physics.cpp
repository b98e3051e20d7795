/*
 * Keeps scene poses and the physics world in step through the frame, and answers questions about
 * colliders. The frame methods take poses from the scene into PhysicsState and show exact or
 * in-between ones in return. A cast becomes a Flight; Gather picks the colliders whose tree boxes
 * it may cross, Meet tests each exactly, and Nearest or All makes Hits of the results, while
 * overlaps go through Overlapping. Both paths call Sync first, so they see what moved since the
 * last step. The static queries reach the state through PhysicsState::current, so they need a
 * living Physics.
 */
#include "engine/physics/Physics.h"

#include <algorithm>
#include <glm/gtc/quaternion.hpp>

#include "engine/Time.h"
#include "engine/physics/PhysicsState.h"

namespace engine {

REGISTER_SYSTEM(Physics, 0);

// Static queries and Bullet's callbacks find the state through `current`, so a second Physics
// would take the pointer over from the first.
Physics::Physics() : state_(std::make_unique<PhysicsState>()) {
    PhysicsState::current = state_.get();
}
// Runs before state_ is destroyed, so what happens during that destruction finds `current` already
// null.
Physics::~Physics() {
    PhysicsState::current = nullptr;
}

Vec3 Physics::Gravity() {
    return PhysicsState::current->gravity;
}

// --- the frame

void Physics::BeginFrame() {
    // Steps begin from the exact poses, whatever the last frame showed.
    state_->TakeMoves();
    // Outer bodies come before those below them, so the loops here and in BeforeUpdates handle a
    // parent before its children.
    state_->SortBodies();
    for (BodyState* body : state_->bodies) body->Adopt();
    for (BodyState* body : state_->bodies) {
        // Only two kinds need showing: bodies left at an in-between pose by BeforeUpdates, and
        // dynamic ones below another body, whose objects may have been carried along by a parent.
        if (body->between || (body->below && body->IsDynamic())) body->Show(body->position, body->rotation);
        body->between = false;
    }
}

void Physics::FixedStep() {
    state_->Step();
}

void Physics::BeforeUpdates() {
    // How far the frame is between the last two steps. A body that went from x = 2 to x = 3 is
    // shown at 2.25 with a share of 0.25.
    float share = Time::FixedShare();
    state_->TakeMoves();
    for (BodyState* body : state_->bodies) body->Adopt();
    for (BodyState* body : state_->bodies) {
        // Compared exactly: a body that the last step left in place needs no blending.
        bool moves = body->position != body->positionBefore || body->rotation != body->rotationBefore;
        if (moves && body->owner.interpolate) {
            body->Show(Lerp(body->positionBefore, body->position, share),
                       glm::slerp(body->rotationBefore, body->rotation, share));
            // Tells BeginFrame, and Remove of a body, that the scene holds a blended pose which
            // the exact one must replace.
            body->between = true;
        } else if (body->below && body->IsDynamic()) {
            // Even at rest it is shown again, since a parent shown at a blended pose may have
            // taken its object along.
            body->Show(body->position, body->rotation);
        }
    }
}

// Gives newly added triggers a pass outside the fixed steps, of which a frame may have none. Sync
// must come first, because it is Update that puts colliders on touchStale. Running it after the
// updates and again at the end of the frame also catches triggers added in between.
static void PassForFresh(PhysicsState& state) {
    state.Sync();
    if (std::any_of(state.touchStale.begin(), state.touchStale.end(),
                    [](auto* collider) { return collider->fresh; })) {
        state.TriggerPass(true);
    }
}
void Physics::AfterUpdates() {
    PassForFresh(*state_);
}
void Physics::EndFrame() {
    PassForFresh(*state_);
}

// --- queries

namespace {

struct Filter {
    LayerMask layers;
    Triggers triggers;
    bool Takes(const ColliderState& collider) const {
        // The mask keeps the layer within the 32 bits of a LayerMask: 33 counts as 1. A destroyed
        // collider can stay in the trees until it is removed, so it is refused here.
        return layers.Has(collider.object().Layer() & 31) && collider.owner.IsAlive();
    }
};

/// What flies: a point, or a shape with a radius.
struct Flight {
    // A radius of exactly 0 makes it a ray for Meet.
    Convex shape;
    // Of length 1, so distances along it are metres.
    Vec3d direction;
    // Nearest shortens this with each hit it keeps.
    double reach;
    // Box around the shape at its start, radius included.
    Bounds start;
};

// Receives the leaves that a tree walk comes across. Their boxes may be roomier than the
// colliders, so `found` is a rough choice that still needs an exact test. The filter must be set
// before the walk.
struct Candidates : btDbvt::ICollide {
    const Filter* filter;
    std::vector<ColliderState*> found;
    void Process(const btDbvtNode* leaf) override {
        auto* collider = static_cast<ColliderState*>(leaf->data);
        if (filter->Takes(*collider)) found.push_back(collider);
    }
};

// Treats the flight as its start box moving in a straight line, which is the same as a ray from
// the box's centre against tree boxes grown by half its size.
void Gather(const Flight& flight, const Filter& filter, Candidates& candidates) {
    PhysicsState& physics = *PhysicsState::current;
    physics.Sync();
    candidates.filter = &filter;
    // The extra millimetre gives even a ray's box some thickness, so rounding doesn't lose a
    // collider that it just grazes.
    btVector3 from = ToBullet(flight.start.Center()), half = ToBullet(flight.start.Extents() + 0.001f),
              inverse;
    Vec3 direction(flight.direction);
    unsigned signs[3];
    for (int i = 0; i < 3; ++i) {
        // Avoids dividing by zero on axes without movement. Straight down, (0, -1, 0), gives the
        // inverse (BT_LARGE_FLOAT, -1, BT_LARGE_FLOAT) and the signs 0, 1, 0.
        inverse[i] = direction[i] == 0 ? BT_LARGE_FLOAT : 1 / direction[i];
        signs[i] = inverse[i] < 0;
    }
    btVector3 to = from + ToBullet(direction) * float(flight.reach);
    // Keeps its memory from call to call to save allocations; the calls share it, so they must
    // come one at a time.
    static btAlignedObjectArray<const btDbvtNode*> stack;
    auto look = [&](btDbvt& tree) {
        tree.rayTestInternal(tree.m_root, from, to, inverse, signs, float(flight.reach) + 0.001f, -half, half,
                             stack, candidates);
    };
    // Triggers have a tree of their own, so a query that ignores them never walks through them.
    look(physics.solids);
    if (filter.triggers == Triggers::Include) look(physics.triggers);
}

struct Found {
    Impact impact;
    int triangle = -1;
};

// Lets Bullet's mesh tree pick triangles in the mesh's own space, then tests each in the world
// with doubles. Only the second test decides.
std::optional<Found> RayAtMesh(const Flight& ray, const ColliderState& collider) {
    const TriangleShape* mesh = collider.Triangles();
    if (!mesh || !mesh->shape) return {};
    struct Callback : btTriangleCallback {
        const Flight* ray;
        const ColliderState* collider;
        std::optional<Found> best;
        // Bullet's own corners go unused; the index fetches precise ones. Each better hit shortens
        // the reach for the triangles after it, and of equally near ones the first stays.
        void processTriangle(btVector3*, int, int index) override {
            Vec3d corners[3];
            collider->Triangle(index, corners);
            double reach = best ? best->impact.distance : ray->reach;
            auto impact = CastAtTriangle(ray->shape.points[0], ray->direction, reach, corners);
            if (impact && (!best || impact->distance < best->impact.distance)) best = Found{*impact, index};
        }
    } callback;
    callback.ray = &ray;
    callback.collider = &collider;
    glm::dmat4 inverse(collider.inverse);
    // From the world into the space of the mesh shape, whose points are counted from the
    // collider's centre. The subtraction comes last, after the inverse matrix.
    auto local = [&](const Vec3d& point) {
        return ToBullet(Vec3(Vec3d(inverse * glm::dvec4(point, 1))) - collider.owner.Center());
    };
    // Only the part that can meet it: far ends cost the small numbers their digits.
    double far =
        std::min(ray.reach, double(glm::distance(Vec3(ray.shape.points[0]), collider.bounds.Center()) +
                                   glm::length(collider.bounds.Size())));
    const Vec3d& from = ray.shape.points[0];
    // With a reach of 10000, a start 5 m from the box's centre and a box diagonal of 8 m, the ray
    // handed over is 13 m long, which still passes the far side.
    mesh->shape->performRaycast(&callback, local(from), local(from + ray.direction * far));
    return callback.best;
}

// Works in two passes. The first sorts the triangles near the path into surfaces that the shape
// starts in and faces it can run into; the second sweeps against those faces. The split is needed
// because a surface may show itself as a start surface only after some of its triangles were
// visited.
std::optional<Found> ShapeAtMesh(const Flight& flight, const ColliderState& collider) {
    Bounds way = flight.start;
    Vec3 path(flight.direction *
              std::min(flight.reach, double(glm::distance(way.Center(), collider.bounds.Center()) +
                                            glm::length(collider.bounds.Size()) + glm::length(way.Size()))));
    // Covers the start, the end and all between. The path is cut as for a ray, with the shape's
    // own size added.
    way.Add(Bounds{way.low + path, way.high + path});
    struct Triangle {
        int index;
        Vec3d corners[3];
    };
    std::vector<Triangle> triangles;
    std::vector<glm::dvec4>
        floors;  // planes of the surfaces it starts in; their other triangles don't count either
    collider.VisitTriangles(way, [&](int index, const Vec3d* corners) {
        Vec3d normal = glm::cross(corners[1] - corners[0], corners[2] - corners[0]);
        double length = glm::length(normal);
        // A triangle squeezed to a line or point has no normal to divide by.
        if (length < 1e-20) return;
        normal /= length;
        if (Overlap(flight.shape, {{corners, 3}, 0})) {
            // The plane as normal and offset: level ground at height 2 is stored as (0, 1, 0, 2).
            floors.push_back(glm::dvec4(normal, glm::dot(normal, corners[0])));
        } else if (glm::dot(normal, flight.direction) < 0) {
            // Only faces turned against the flight count; back faces and those it slides along are
            // left out. The corners are copied because the sweep comes after the visit.
            triangles.push_back({index, {corners[0], corners[1], corners[2]}});
        }
    });
    std::optional<Found> best;
    for (const Triangle& triangle : triangles) {
        // All three corners must lie within kTouch of the plane. With ground at height 2, the next
        // tile at height 2 is dropped, but a wall from 2 up to 5 stays, since a corner of it is 3
        // m off.
        bool inFloor = std::any_of(floors.begin(), floors.end(), [&](const glm::dvec4& floor) {
            return std::all_of(triangle.corners, triangle.corners + 3, [&](const Vec3d& corner) {
                return std::abs(glm::dot(Vec3d(floor), corner) - floor.w) < kTouch;
            });
        });
        if (inFloor) continue;
        auto impact = Sweep(flight.shape, flight.direction, best ? best->impact.distance : flight.reach,
                            {{triangle.corners, 3}, 0});
        if (impact && !impact->inside && (!best || impact->distance < best->impact.distance)) {
            best = Found{*impact, triangle.index};
        }
    }
    // It starts in the mesh and meets nothing else: an inside impact at distance 0, which Nearest
    // skips and CastSphereAll reports. A real hit further on goes before it.
    if (!floors.empty() && !best) return Found{{0, Vec3d(0), -flight.direction, true}, -1};
    return best;
}

// Chooses the test by the two shapes. A collider without points is a mesh. Planes describe flat
// faces only, so they serve a ray against a collider without radius; round colliders and thick
// flights need the sweep.
std::optional<Found> Meet(const Flight& flight, const ColliderState& collider) {
    bool ray = flight.shape.radius == 0;
    if (collider.points.empty()) return ray ? RayAtMesh(flight, collider) : ShapeAtMesh(flight, collider);
    std::optional<Impact> impact =
        ray && collider.radius == 0
            ? CastAtPlanes(flight.shape.points[0], flight.direction, flight.reach, collider.planes)
            : Sweep(flight.shape, flight.direction, flight.reach, collider.convex());
    if (!impact) return {};
    return Found{*impact, -1};
}

Hit HitOf(const ColliderState& collider, const Found& found) {
    Hit hit;
    hit.collider = &collider.owner;
    hit.object = collider.owner.object();
    // The body may sit on an object further up than the collider's own.
    if (collider.body) hit.body = &collider.body->owner;
    hit.point = Vec3(found.impact.point);
    hit.normal = Vec3(found.impact.normal);
    hit.distance = float(found.impact.distance);
    hit.triangle = found.triangle;
    return hit;
}

// Makes the direction one metre long and caps the reach, or returns nothing for input that can't
// fly. (0, 3, 4) has length 5 and becomes (0, 0.6, 0.8).
std::optional<Flight> MakeFlight(std::span<const Vec3d> points, float radius, Vec3 direction, float reach) {
    double length = glm::length(Vec3d(direction));
    // Written as "not greater" so that NaN fails as well. A reach of 0 passes; an infinite one is
    // cut to ten times kFar below.
    if (!(length > 0) || !std::isfinite(length) || !(reach >= 0)) return {};
    Flight flight{
        {points, std::max(0.f, radius)}, Vec3d(direction) / length, std::min(reach, Physics::kFar * 10), {}};
    for (const Vec3d& point : points) flight.start.Add(Vec3(point));
    flight.start.low -= std::max(0.f, radius);
    flight.start.high += std::max(0.f, radius);
    return flight;
}

// Takes the flight by value because it shortens it. Candidates come in tree order, so each of them
// has to be tried.
Hit Nearest(std::optional<Flight> flight, const Filter& filter) {
    if (!flight) return {};
    Candidates candidates;
    Gather(*flight, filter, candidates);
    const ColliderState* best = nullptr;
    Found found;
    for (const ColliderState* collider : candidates.found) {
        auto here = Meet(*flight, *collider);
        // At equal distance the first one found stays.
        if (!here || here->impact.inside || (best && here->impact.distance >= found.impact.distance))
            continue;
        best = collider;
        found = *here;
        // After a hit at 12 m of a 50 m reach, the others are tested over 12 m only.
        flight->reach = found.impact.distance;
    }
    return best ? HitOf(*best, found) : Hit();
}

// Unlike Nearest, keeps the full reach for each candidate, since farther hits are wanted too.
std::vector<Hit> All(const std::optional<Flight>& flight, const Filter& filter, bool insideToo) {
    std::vector<Hit> hits;
    if (!flight) return hits;
    Candidates candidates;
    Gather(*flight, filter, candidates);
    for (const ColliderState* collider : candidates.found) {
        auto here = Meet(*flight, *collider);
        if (!here || (here->impact.inside && !insideToo)) continue;
        hits.push_back(HitOf(*collider, *here));
        // An inside impact has no true point of contact, so the collider's point closest to the
        // shape's first point is given instead.
        if (here->impact.inside)
            hits.back().point = collider->owner.ClosestPoint(Vec3(flight->shape.points[0]));
    }
    // Stable, so hits at equal distance keep the order in which the tree gave them.
    std::stable_sort(hits.begin(), hits.end(),
                     [](const Hit& a, const Hit& b) { return a.distance < b.distance; });
    return hits;
}

// A shape without points asks about boxes only, as InBounds does; otherwise the exact test follows
// the box test.
std::vector<Ref<Collider>> Overlapping(const Convex& shape, const Bounds& box, const Filter& filter) {
    PhysicsState& physics = *PhysicsState::current;
    physics.Sync();
    Candidates candidates;
    candidates.filter = &filter;
    btDbvtVolume volume = btDbvtVolume::FromMM(ToBullet(box.low), ToBullet(box.high));
    physics.solids.collideTV(physics.solids.m_root, volume, candidates);
    if (filter.triggers == Triggers::Include)
        physics.triggers.collideTV(physics.triggers.m_root, volume, candidates);
    std::vector<Ref<Collider>> found;
    for (ColliderState* collider : candidates.found) {
        // Tree boxes may be roomier than the collider. One that spans 0 to 1 may hold a leaf from
        // -0.1 to 1.1; a query box starting at 1.05 meets the leaf but not the collider. Boxes
        // that share just a face pass here.
        bool apart = false;
        for (int i = 0; i < 3; ++i)
            apart |= collider->bounds.low[i] > box.high[i] || collider->bounds.high[i] < box.low[i];
        if (apart || (!shape.points.empty() && !collider->Overlaps(shape, box))) continue;
        found.push_back(&collider->owner);
    }
    return found;
}

Bounds Around(std::span<const Vec3d> points, float radius) {
    Bounds box;
    for (const Vec3d& point : points) box.Add(Vec3(point));
    box.low -= radius;
    box.high += radius;
    return box;
}

}  // namespace

Hit Physics::CastRay(Vec3 from, Vec3 direction, float reach, LayerMask layers, Triggers triggers) {
    Vec3d point(from);
    return Nearest(MakeFlight({&point, 1}, 0, direction, reach), {layers, triggers});
}

Hit Physics::CastLine(Vec3 from, Vec3 to, LayerMask layers, Triggers triggers) {
    // The direction's own length is the reach. Two equal ends give a direction of 0, which hits
    // nothing.
    return CastRay(from, to - from, glm::distance(from, to), layers, triggers);
}

Hit Physics::CastSphere(Vec3 from, float radius, Vec3 direction, float reach, LayerMask layers,
                        Triggers triggers) {
    Vec3d point(from);
    return Nearest(MakeFlight({&point, 1}, radius, direction, reach), {layers, triggers});
}

Hit Physics::CastCapsule(Vec3 a, Vec3 b, float radius, Vec3 direction, float reach, LayerMask layers,
                         Triggers triggers) {
    Vec3d points[] = {Vec3d(a), Vec3d(b)};
    // Two ends in one place make a sphere. Without a radius it would be a line, which nothing is made to
    // meet.
    return Nearest(MakeFlight({points, a == b ? 1u : 2u}, std::max(radius, 0.001f), direction, reach),
                   {layers, triggers});
}

std::vector<Hit> Physics::CastRayAll(Vec3 from, Vec3 direction, float reach, LayerMask layers,
                                     Triggers triggers) {
    Vec3d point(from);
    return All(MakeFlight({&point, 1}, 0, direction, reach), {layers, triggers}, false);
}

std::vector<Hit> Physics::CastSphereAll(Vec3 from, float radius, Vec3 direction, float reach,
                                        LayerMask layers, Triggers triggers) {
    Vec3d point(from);
    return All(MakeFlight({&point, 1}, radius, direction, reach), {layers, triggers}, true);
}

std::vector<Ref<Collider>> Physics::OverlapSphere(Vec3 center, float radius, LayerMask layers,
                                                  Triggers triggers) {
    return OverlapCapsule(center, center, radius, layers, triggers);
}

std::vector<Ref<Collider>> Physics::OverlapCapsule(Vec3 a, Vec3 b, float radius, LayerMask layers,
                                                   Triggers triggers) {
    Vec3d points[] = {Vec3d(a), Vec3d(b)};
    // Equal ends count as one point, which makes the capsule a sphere; OverlapSphere relies on
    // this.
    Convex shape{{points, a == b ? 1u : 2u}, radius};
    return Overlapping(shape, Around(shape.points, radius), {layers, triggers});
}

std::vector<Ref<Collider>> Physics::OverlapBox(Vec3 center, Vec3 size, const Quat& rotation, LayerMask layers,
                                               Triggers triggers) {
    Vec3d points[8];
    for (int i = 0; i < 8; ++i) {
        // The bits of i choose the side on each axis. For i = 5 and a size of (2, 4, 6) the corner
        // is (1, -2, 3), before it is turned and moved to the centre.
        points[i] =
            Vec3d(center + rotation * (size * 0.5f * Vec3(i & 1 ? 1 : -1, i & 2 ? 1 : -1, i & 4 ? 1 : -1)));
    }
    return Overlapping({points, 0, true}, Around(points, 0), {layers, triggers});
}

std::vector<Bounds> Physics::TakeStillChanges() {
    PhysicsState& state = *World::Current().Get<Physics>().state_;
    state.Sync();
    // Hands the list over and leaves an empty one, so a second reader would miss what the first
    // has taken.
    return std::exchange(state.stillChanges, {});
}

std::vector<Ref<Collider>> Physics::InBounds(const Bounds& bounds, LayerMask layers, Triggers triggers) {
    return Overlapping({}, bounds, {layers, triggers});
}

// Reads the contacts as the last step left them, without Sync. Each pair is looked at from both
// sides, as the object may be either one.
std::vector<Collision> Physics::Collisions(const Ref<Object>& object) {
    std::vector<Collision> found;
    for (const auto& [pair, contact] : PhysicsState::current->contacts) {
        for (bool first : {true, false}) {
            const Ref<Collider>& own = first ? contact.a : contact.b;
            if (!own || !(first ? contact.b : contact.a)) continue;
            Ref<RigidBody> body = own->Body();
            // Asking for a body's object also finds contacts of colliders further down; asking for
            // one of those finds only its own.
            if (own->object() == object.Get() || (body && body->object() == object.Get())) {
                found.push_back(contact.For(first));
            }
        }
    }
    return found;
}

}  // namespace engine
