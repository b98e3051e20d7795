/*
 * Plans and walks the ways of agents, each held as a walker whose Detour corridor keeps its place
 * on the ground. A request queues the walker's index; the planner works on the front of the queue
 * in slices, and the finished way goes into the corridor. Update first checks walkers against
 * moved objects and changed ground, then spends the frame's budget on the queue, then walks in
 * short steps: wish, avoidance, movement. Walkers are known by index, so a slot that is given up
 * stays as a null until it is used again.
 */
#include "engine/navigation/NavCrowd.h"

#include <recastnavigation/DetourCommon.h>
#include <recastnavigation/DetourLocalBoundary.h>
#include <recastnavigation/DetourNavMeshQuery.h>
#include <recastnavigation/DetourObstacleAvoidance.h>
#include <recastnavigation/DetourPathCorridor.h>

#include <algorithm>
#include <cmath>

#include "engine/navigation/NavObstacle.h"

namespace engine {

namespace {

constexpr int kLongestPath = 1024;   ///< in polygons
constexpr int kWorkPerFrame = 1500;  ///< polygons looked at for all ways together
constexpr int kWorkPerRequest = 30;  ///< what a request costs at least
constexpr float kArrived = 0.01f;    ///< metres
constexpr float kSight = 2.5f;       ///< how far agents look for each other, in metres
constexpr float kHorizon = 1.5f;     ///< how far ahead they think, in seconds
constexpr float kPatience = 1.5f;    ///< held up longer, an agent walks through others
constexpr float kGhostTime = 2;
constexpr float kLongestStep = 0.05f;
/// A target may move so far before a fresh way is looked for.
constexpr float kMostSlide = 8;

/// How each quality looks for a free direction: directions, rings, refinements.
struct Sampling {
    unsigned char directions, rings, depth;
};
constexpr Sampling kSampling[] = {{0, 0, 0}, {5, 2, 1}, {5, 2, 2}, {7, 2, 3}};

Vec3 Flat(Vec3 v) {
    return {v.x, 0, v.z};
}

/// Whether two discs that go on like this touch within the horizon.
bool WillMeet(Vec3 way, Vec3 approach, float reach) {
    way = Flat(way);
    float square = glm::dot(way, way) - reach * reach;
    if (square <= 0) return true;
    // The discs touch at the smaller t for which way - approach * t is as long as reach; speed
    // holds the square of the speed. With way 3 m, approach 2 m/s and reach 0.6 m: square 8.64,
    // along 6, speed 4, root 36 - 34.56 = 1.44. Then 6 - 1.2 = 4.8 is within 1.5 * 4 = 6: they
    // meet, after 1.2 s.
    float speed = glm::dot(approach, approach), along = glm::dot(way, approach);
    if (along <= 0 || speed < 1e-6f) return false;
    float root = along * along - speed * square;
    return root >= 0 && along - std::sqrt(root) <= kHorizon * speed;
}

}  // namespace

NavCrowd::NavCrowd(NavMesh& mesh)
    : mesh_(mesh),
      planner_(dtAllocNavMeshQuery()),
      planFilter_(std::make_unique<dtQueryFilter>()),
      avoidance_(std::make_unique<dtObstacleAvoidanceQuery>()),
      boundary_(std::make_unique<dtLocalBoundary>()) {
    // A query of its own: a sliced search keeps its nodes from frame to frame, and other questions
    // to the same query would overwrite them.
    planner_->init(&mesh.Tiles(), 8192);
    avoidance_->init(8, 8);
}

NavCrowd::~NavCrowd() {
    dtFreeNavMeshQuery(planner_);
}

int NavCrowd::Add(NavAgent* agent) {
    auto walker = std::make_unique<Walker>();
    walker->agent = agent;
    walker->corridor = std::make_unique<dtPathCorridor>();
    walker->corridor->init(kLongestPath);
    Land(*walker);
    auto free = std::find(walkers_.begin(), walkers_.end(), nullptr);
    if (free == walkers_.end()) free = walkers_.insert(free, nullptr);
    *free = std::move(walker);
    return int(free - walkers_.begin());
}

void NavCrowd::Remove(int index) {
    // Takes the index out of the queue first, since WorkOnRequests follows the queued indices
    // without looking for null.
    ResetPath(index);
    walkers_[size_t(index)] = nullptr;
}

// --- finding ways

bool NavCrowd::Land(Walker& walker) {
    walker.shown = walker.agent->object()->Position();
    walker.seen = mesh_.Version();
    auto place = mesh_.Nearest(walker.shown, Navigation::kSnapDistance, walker.agent->areas);
    walker.onGround = place.has_value();
    if (!place) return false;
    walker.corridor->reset(place->polygon, &place->point.x);
    walker.offset = walker.shown - place->point;
    return true;
}

bool NavCrowd::SetDestination(int index, Vec3 point) {
    Walker& walker = *walkers_[size_t(index)];
    // Without finished ground there is nothing to search, so the target is noted and the walker
    // isn't queued. Check makes the request later, when it lands a pending walker on the new
    // ground.
    if (mesh_.IsBeingLaid()) {
        walker.target = point;
        return walker.pending = true;
    }
    Check(index);
    if (!walker.onGround) return false;
    float moved = Distance(point, walker.target);
    // Fresh means found on the ground as it is now. The same point then costs nothing, while after
    // a change it leads to a new request, even if the way itself was untouched.
    bool fresh = walker.hasPath && walker.version == mesh_.Version();
    if (moved < 0.01f && (walker.pending || fresh)) return true;
    auto place = mesh_.Nearest(point, Navigation::kSnapDistance, walker.agent->areas);
    if (!place) return false;
    walker.target = point;
    // Sliding the end changes the way only locally, so the slides are added up: a target that
    // moves 0.5 m per call is slid 15 times, and at the 16th 7.5 + 0.5 is no longer below 8 and a
    // new search begins.
    if (fresh && !walker.pending && walker.status == NavPath::Status::Complete &&
        walker.slid + moved < kMostSlide) {
        // Whoever follows somebody asks again and again: the end of the way is moved along.
        dtQueryFilter filter = mesh_.Filter(walker.agent->areas);
        walker.corridor->moveTargetPosition(&place->point.x, &mesh_.Query(), &filter);
        const float* end = walker.corridor->getTarget();
        if (Distance({end[0], end[1], end[2]}, place->point) < 0.05f) {
            walker.slid += moved;
            walker.arrived = false;
            return true;
        }
    }
    Request(index);
    return true;
}

bool NavCrowd::SetPath(int index, const NavPath& path) {
    Walker& walker = *walkers_[size_t(index)];
    Check(index);
    if (path.status == NavPath::Status::None || !walker.onGround) return false;
    const float* at = walker.corridor->getPos();
    Vec3 here{at[0], at[1], at[2]};
    if (Distance(here, path.corners.front()) > Navigation::kSnapDistance) return false;
    walker.target = path.target_;
    dtQueryFilter filter = mesh_.Filter(walker.agent->areas);
    bool valid = std::all_of(path.polygons_.begin(), path.polygons_.end(), [&](NavMesh::Polygon polygon) {
        return mesh_.Query().isValidPolyRef(polygon, &filter);
    });
    if (!valid) {
        // The ground changed since: the same journey, by today's way.
        Request(index);
        return true;
    }
    walker.pending = false;
    walker.status = path.status;
    Follow(walker, path.polygons_, {path.polygons_.front(), path.corners.front()}, path.corners.back());
    return true;
}

void NavCrowd::ResetPath(int index) {
    Walker& walker = *walkers_[size_t(index)];
    // The search under way belongs to the front of the queue. It is dropped before the index is
    // erased, or the next walker would inherit it.
    if (planning_ && !requests_.empty() && requests_.front() == index) planning_ = false;
    std::erase(requests_, index);
    walker.pending = walker.hasPath = walker.arrived = false;
    walker.status = NavPath::Status::None;
    walker.velocity = walker.wanted = Vec3(0);
    walker.held = walker.ghost = 0;
}

bool NavCrowd::Warp(int index, Vec3 point) {
    Walker& walker = *walkers_[size_t(index)];
    if (mesh_.IsBeingLaid()) mesh_.Update(true);
    auto place = mesh_.Nearest(point, Navigation::kSnapDistance, walker.agent->areas);
    if (!place) return false;
    ResetPath(index);
    walker.agent->object()->SetPosition(place->point);
    Land(walker);
    walker.offset = Vec3(0);
    return true;
}

void NavCrowd::Request(int index) {
    walkers_[size_t(index)]->pending = true;
    // A new target makes the search under way worthless; it starts again, but the walker keeps its
    // turn in the queue. hasPath is left as it is, so an old way is walked meanwhile.
    if (planning_ && requests_.front() == index) planning_ = false;
    if (std::find(requests_.begin(), requests_.end(), index) == requests_.end()) requests_.push_back(index);
    WorkOnRequests();
}

// Spends work_ on the queue from its front. Update refills it each frame, and what is overdrawn
// isn't carried over. A start costs at least 30, so 1500 allow 50 starts at most; a long search
// goes on in the next frame, with planning_ still set.
void NavCrowd::WorkOnRequests() {
    while (work_ > 0 && !requests_.empty()) {
        Walker& walker = *walkers_[size_t(requests_.front())];
        if (!planning_ || planVersion_ != mesh_.Version()) {
            work_ -= kWorkPerRequest;
            planning_ = BeginPlan(walker);
            if (!planning_) {
                // Its own ground or that at the target is gone: it stays where it is.
                walker.pending = walker.hasPath = false;
                walker.status = NavPath::Status::None;
                requests_.pop_front();
                continue;
            }
        }
        int done = 0;
        dtStatus status = planner_->updateSlicedFindPath(std::max(work_, 1), &done);
        work_ -= std::max(done, 1);
        if (dtStatusInProgress(status)) break;
        EndPlan(walker);
        planning_ = false;
        requests_.pop_front();
    }
}

bool NavCrowd::BeginPlan(const Walker& walker) {
    const float* at = walker.corridor->getPos();
    planVersion_ = mesh_.Version();
    planStart_ = {walker.corridor->getFirstPoly(), {at[0], at[1], at[2]}};
    auto end = mesh_.Reachable(planStart_, walker.target, walker.agent->areas);
    if (!end) return false;
    planEnd_ = *end;
    *planFilter_ = mesh_.Filter(walker.agent->areas);
    // Detour keeps the pointer to the filter until the search ends, hence a member and not a
    // local.
    return !dtStatusFailed(planner_->initSlicedFindPath(
        planStart_.polygon, planEnd_.polygon, &planStart_.point.x, &planEnd_.point.x, planFilter_.get()));
}

void NavCrowd::EndPlan(Walker& walker) {
    std::vector<NavMesh::Polygon> way(kLongestPath);
    int count = 0;
    planner_->finalizeSlicedFindPath(way.data(), &count, kLongestPath);
    way.resize(size_t(count));
    walker.pending = false;
    if (way.empty()) way = {planStart_.polygon};
    Vec3 end = planEnd_.point;
    // The way ends early, by its length or because the search couldn't get to the end: it then
    // leads to the point of its last polygon nearest to the target.
    if (way.back() != planEnd_.polygon)
        mesh_.Query().closestPointOnPoly(way.back(), &walker.target.x, &end.x, nullptr);
    bool there = Distance(end, walker.target) <= Navigation::kReachDistance;
    walker.status = there ? NavPath::Status::Complete : NavPath::Status::Partial;
    Follow(walker, std::move(way), planStart_, end);
}

void NavCrowd::Follow(Walker& walker, std::vector<NavMesh::Polygon> way, const NavMesh::Place& start,
                      Vec3 end) {
    const float* at = walker.corridor->getPos();
    Vec3 here{at[0], at[1], at[2]};
    dtQueryFilter filter = mesh_.Filter(walker.agent->areas);
    walker.corridor->reset(start.polygon, &start.point.x);
    walker.corridor->setCorridor(&end.x, way.data(), int(way.size()));
    // It may have walked on since; what is left between the two is glided over.
    if (Distance(here, start.point) > 1e-4f) walker.corridor->movePosition(&here.x, &mesh_.Query(), &filter);
    at = walker.corridor->getPos();
    // The object mustn't jump: if the corridor gets to 1.9 and the walker was at 2, the 0.1 goes
    // into the offset, on top of what was left there.
    walker.offset += here - Vec3(at[0], at[1], at[2]);
    walker.version = walker.seen = mesh_.Version();
    walker.hasPath = true;
    walker.arrived = false;
    walker.slid = walker.held = walker.ghost = 0;
}

void NavCrowd::Check(int index) {
    Walker& walker = *walkers_[size_t(index)];
    bool moved = walker.agent->object()->Position() != walker.shown;
    if (!moved && walker.seen == mesh_.Version()) return;
    walker.seen = mesh_.Version();
    dtQueryFilter filter = mesh_.Filter(walker.agent->areas);
    NavMesh::Polygon here = walker.corridor->getFirstPoly();
    bool lost = moved || !here || !mesh_.Query().isValidPolyRef(here, &filter);
    // A partial way is searched again after a change, since the new ground may lead all the way; a
    // complete one stays if its polygons are still valid.
    bool cut = walker.hasPath && (lost || walker.status != NavPath::Status::Complete ||
                                  !walker.corridor->isValid(kLongestPath, &mesh_.Query(), &filter));
    if (lost && !Land(walker)) {
        ResetPath(index);
    } else if (cut || (lost && walker.pending)) {
        // From a new place the old way leads nowhere, so it waits; otherwise it walks on along the
        // old one during the search.
        if (lost) walker.hasPath = false;
        Request(index);
    }
}

// --- walking

void NavCrowd::Update(float seconds) {
    ++frame_;
    work_ = kWorkPerFrame;
    for (size_t i = 0; i < walkers_.size(); ++i) {
        if (walkers_[i]) Check(int(i));
    }
    WorkOnRequests();
    if (seconds <= 0) return;
    // A frame of 0.12 s makes 3 steps of 0.04 s. Beyond 0.4 s the number stays at 8 and the steps
    // get longer.
    int steps = std::clamp(int(std::ceil(seconds / kLongestStep)), 1, 8);
    float step = seconds / float(steps);
    std::vector<Vec3> velocities(walkers_.size());
    for (int i = 0; i < steps; ++i) {
        for (size_t j = 0; j < walkers_.size(); ++j) {
            // Wishes come first for everybody under way, because Avoid reads those of the others.
            if (walkers_[j] && walkers_[j]->hasPath) Steer(*walkers_[j], int(j), step);
        }
        // All look before anybody moves, so that their order counts for nothing.
        for (size_t j = 0; j < walkers_.size(); ++j) {
            if (walkers_[j] && walkers_[j]->hasPath) velocities[j] = Avoid(*walkers_[j]);
        }
        for (size_t j = 0; j < walkers_.size(); ++j) {
            if (walkers_[j] && walkers_[j]->hasPath) Move(*walkers_[j], velocities[j], step);
        }
    }
}

void NavCrowd::Steer(Walker& walker, int index, float seconds) {
    const NavAgent& agent = *walker.agent;
    dtPathCorridor& corridor = *walker.corridor;
    walker.wanted = Vec3(0);
    if (agent.stopped_ || walker.arrived) return;
    constexpr int kCorners = 4;
    Vec3 corners[kCorners];
    unsigned char flags[kCorners];
    NavMesh::Polygon polygons[kCorners];
    dtQueryFilter filter = mesh_.Filter(agent.areas);
    int count = corridor.findCorners(&corners[0].x, flags, polygons, kCorners, &mesh_.Query(), &filter);
    const float* at = corridor.getPos();
    Vec3 here{at[0], at[1], at[2]};
    // The index spreads the costly improvements over the frames, so that walkers don't do them
    // together: walker 3 has its turn in frames 5, 13 and 21.
    if (count > 1 && (frame_ + index) % 8 == 0) {
        dtQueryFilter cheap = mesh_.Filter(agent.areas & mesh_.CheapAreas());  // a shortcut has an eye for length alone
        corridor.optimizePathVisibility(&corners[1].x, 10, &mesh_.Query(), &cheap);
    }
    if ((frame_ + index) % 64 == 0) corridor.optimizePathTopology(&mesh_.Query(), &filter);

    walker.remaining = 0;
    Vec3 from = here;
    for (int i = 0; i < count; ++i) {
        walker.remaining += Length(Flat(corners[i] - from));
        from = corners[i];
    }
    float left = walker.remaining - agent.stoppingDistance;
    // Where the last corner seen isn't the end of the way, at least 1 m is assumed, or the walker
    // would brake and arrive at a bend.
    if (count && !(flags[count - 1] & DT_STRAIGHTPATH_END)) left = std::max(left, 1.f);
    if (left <= kArrived) {
        walker.arrived = true;
        return;
    }
    // The slowest of three: its own speed, the speed from which it can still brake in the distance
    // left, and the one that covers that distance in this step. With acceleration 8, 0.09 m left
    // and 0.05 s these are 1.75, sqrt(1.44) = 1.2 and 1.8, so it wants 1.2 m/s.
    float speed = std::min({agent.speed, std::sqrt(2 * agent.acceleration * left), left / seconds});
    walker.wanted = Normalized(Flat(corners[0] - here)) * speed;
}

Vec3 NavCrowd::Avoid(const Walker& walker) {
    const NavAgent& agent = *walker.agent;
    if (agent.avoidance == NavAvoidance::None || walker.ghost > 0 || walker.wanted == Vec3(0))
        return walker.wanted;
    const float* at = walker.corridor->getPos();
    Vec3 here{at[0], at[1], at[2]};
    bool meets = false;
    avoidance_->reset();
    auto look = [&](Vec3 other, float radius, Vec3 velocity, Vec3 wanted) {
        Vec3 way = other - here;
        if (std::abs(way.y) > agent.height || Length(Flat(way)) > kSight + radius) return;
        avoidance_->addCircle(&other.x, radius, &velocity.x, &wanted.x);
        meets |= WillMeet(way, walker.wanted - velocity, agent.radius + radius);
    };
    for (const auto& other : walkers_) {
        if (!other || other.get() == &walker || !other->onGround) continue;
        bool stands = other->wanted == Vec3(0);
        // Of two that walk, the one with the higher number gives way; with equal numbers both do.
        // One who stands can't, so he counts whatever his number.
        if (!stands && other->agent->priority > agent.priority) continue;
        look(other->shown, other->agent->radius, other->velocity, other->wanted);
    }
    for (const NavObstacle* obstacle : mesh_.Loose()) {
        Vec3 size = glm::abs(obstacle->size * obstacle->object()->WorldScale());
        look(obstacle->object()->ToWorld(obstacle->center), std::max(size.x, size.z) / 2,
             obstacle->Velocity(), obstacle->Velocity());
    }
    // Collecting walls and sampling are the costly part, and are left out while nobody is in the
    // way.
    if (!meets) return walker.wanted;

    dtQueryFilter filter = mesh_.Filter(agent.areas);
    boundary_->reset();
    boundary_->update(walker.corridor->getFirstPoly(), at, kSight, &mesh_.Query(), &filter);
    for (int i = 0; i < boundary_->getSegmentCount(); ++i) {
        const float* wall = boundary_->getSegment(i);
        if (dtTriArea2D(at, wall, wall + 3) >= 0) avoidance_->addSegment(wall, wall + 3);
    }
    const Sampling& sampling = kSampling[int(agent.avoidance)];
    dtObstacleAvoidanceParams how{};
    how.velBias = 0.5f;
    how.weightDesVel = 2;
    how.weightCurVel = 0.75f;
    how.weightSide = 0.75f;
    how.weightToi = 2.5f;
    how.horizTime = 2;
    how.adaptiveDivs = sampling.directions;
    how.adaptiveRings = sampling.rings;
    how.adaptiveDepth = sampling.depth;
    Vec3 free{0};
    // The length of the wish is the limit for the samples, so avoidance turns or slows the walker
    // but doesn't speed it up.
    avoidance_->sampleVelocityAdaptive(at, agent.radius, Length(walker.wanted), &walker.velocity.x,
                                       &walker.wanted.x, &free.x, &how);
    return Flat(free);
}

void NavCrowd::Move(Walker& walker, Vec3 velocity, float seconds) {
    NavAgent& agent = *walker.agent;
    Object& object = *agent.object();
    // It turns at once however heavy it is, so that fast ones don't circle round their target.
    float before = Length(walker.velocity);
    // Turning may change the velocity faster than the acceleration allows: at 1.75 m/s by 14
    // instead of 8 m/s per second. The cap below keeps the gain in speed itself to the
    // acceleration, and the step within the way that is left.
    walker.velocity =
        MoveTowards(walker.velocity, velocity, std::max(agent.acceleration, before * 8) * seconds);
    float most = std::min(before + agent.acceleration * seconds, std::max(walker.remaining / seconds, 0.f));
    if (float speed = Length(walker.velocity); speed > most) walker.velocity *= most / speed;

    const float* at = walker.corridor->getPos();
    Vec3 here{at[0], at[1], at[2]}, next = here + walker.velocity * seconds;
    if (walker.velocity != Vec3(0)) {
        dtQueryFilter filter = mesh_.Filter(agent.areas);
        walker.corridor->movePosition(&next.x, &mesh_.Query(), &filter);
        at = walker.corridor->getPos();
        next = {at[0], at[1], at[2]};
        // The corridor may stop or deflect the step at the edge of the ground; the velocity
        // becomes what came of it, and the test for being held up relies on that.
        walker.velocity = Flat(next - here) / seconds;
    }
    walker.offset = agent.stopped_
                        ? walker.offset
                        : MoveTowards(walker.offset, Vec3(0), std::max(agent.speed, 1.f) * seconds);

    float wish = Length(walker.wanted);
    // Held up means getting on in the wished direction at less than a quarter of the wished speed:
    // below 0.4 m/s for 1.6. Such time adds to held, other time takes from it at the same rate;
    // past 1.5 s it turns into 2 s as a ghost, in which Avoid returns the wish as it is.
    bool heldUp = wish > 0.1f && glm::dot(walker.velocity, walker.wanted) < 0.25f * wish * wish;
    walker.ghost = std::max(0.f, walker.ghost - seconds);
    walker.held = heldUp ? walker.held + seconds : std::max(0.f, walker.held - seconds);
    if (walker.held > kPatience) walker.held = 0, walker.ghost = kGhostTime;

    if (next + walker.offset == walker.shown) return;
    Quat rotation = object.Rotation();
    if (agent.updateRotation && Length(walker.velocity) > 0.1f) {
        Vec3 forward = rotation * kForward;
        float now = std::atan2(forward.x, forward.z) * 180 / kPi;
        float then = std::atan2(walker.velocity.x, walker.velocity.z) * 180 / kPi;
        float turn = agent.angularSpeed * seconds;
        rotation = FromEuler({0, now + std::clamp(DeltaAngle(now, then), -turn, turn), 0});
    }
    object.SetPose(next + walker.offset, rotation);
    // Read back, not computed: Check compares exactly, and a rounding in the object would look
    // like a move by somebody else.
    walker.shown = object.Position();
}

std::vector<Vec3> NavCrowd::Corners(int index) const {
    const Walker& walker = *walkers_[size_t(index)];
    if (!walker.hasPath) return {};
    constexpr int kCorners = 256;
    std::vector<Vec3> corners(kCorners);
    int count = 0;
    const dtPathCorridor& corridor = *walker.corridor;
    // Begins at the walker's place on the ground, so the distances between the corners add up to
    // the way left.
    mesh_.Query().findStraightPath(corridor.getPos(), corridor.getTarget(), corridor.getPath(),
                                   corridor.getPathCount(), &corners[0].x, nullptr, nullptr, &count,
                                   kCorners);
    corners.resize(size_t(count));
    return corners;
}

}  // namespace engine
