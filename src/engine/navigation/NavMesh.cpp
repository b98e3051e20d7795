/*
 * Keeps the walkable ground as square Detour tiles and answers questions about it. Surfaces say
 * which tiles are wanted; moved marks and changed still colliders make tiles stale. Update takes
 * stale tiles, gathers what they need from the world on the calling thread, has them built, by
 * helper threads if there are more than a few, and lays those whose key has changed. A change of
 * the tiles raises version_, by which holders of polygons learn that theirs may be gone, and makes
 * the islands stale, which are numbered again at the next question.
 */
#include "engine/navigation/NavMesh.h"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshQuery.h>

#include <algorithm>
#include <atomic>
#include <cmath>
#include <thread>
#include <unordered_map>

#include "engine/Log.h"
#include "engine/Time.h"
#include "engine/WorldState.h"
#include "engine/navigation/NavObstacle.h"
#include "engine/navigation/NavSurface.h"
#include "engine/navigation/NavZone.h"
#include "engine/physics/Physics.h"

namespace engine {

namespace {

constexpr int kMostTiles = 4096;
constexpr int kMostPolygons = 1024;  ///< in a tile
constexpr int kMostNodes = 8192;     ///< looked at for one path, which bounds its cost
constexpr int kLongestPath = 1024;   ///< in polygons
constexpr int kMostCorners = 256;
constexpr size_t kTilesPerFrame = 2;
/// Beyond so many stale tiles something big happened, a scene began: all are made at once, in parallel.
constexpr size_t kManyTiles = 16;
/// How long a scene that is still behind the loading screen may wait for its ground. Always the same, so that
/// equal games go equally; whoever needs it sooner gets it.
constexpr int kLayingFrames = 20;
/// A thing that was moved is cut out again once it has rested so long.
constexpr int kRestFrames = 5;

/// Tiles made before in this process, so that scenes begin quickly when they are played again, and an
/// obstacle that goes away leaves nothing to compute.
class TileStore {
  public:
    // Entries go by key.a alone, so the whole key is compared; of two with the same key.a the
    // later one stays. Null means not stored, while a stored tile may be empty. Helper threads
    // call this without a lock, which works because Lay calls Keep after it has joined them.
    NavTileData Find(const NavTileKey& key) {
        auto found = tiles_.find(key.a);
        return found == tiles_.end() || !(found->second.first == key) ? nullptr : found->second.second;
    }
    void Keep(const NavTileKey& key, NavTileData tile) {
        // At 8 * 4096 = 32768 tiles the store begins anew. The mesh doesn't mind, as Lay gives it
        // copies.
        if (tiles_.size() >= 8 * kMostTiles) tiles_.clear();
        tiles_[key.a] = {key, std::move(tile)};
    }

  private:
    std::unordered_map<uint64_t, std::pair<NavTileKey, NavTileData>> tiles_;
};

TileStore& Store() {
    static TileStore store;
    return store;
}

NavShape ShapeOf(const Component& mark) {
    const Object& object = *mark.object();
    if (auto* zone = dynamic_cast<const NavZone*>(&mark)) {
        NavShape shape = NavShape::Around(
            BoxCorners(object.ToWorld(zone->center), zone->size * object.WorldScale(), object.Rotation()));
        shape.role = zone->closed ? NavShape::Role::Hole : NavShape::Role::Zone;
        shape.area = uint8_t(std::clamp(zone->area, 1, 15));
        return shape;
    }
    auto& obstacle = static_cast<const NavObstacle&>(mark);
    Vec3 center = object.ToWorld(obstacle.center), size = glm::abs(obstacle.size * object.WorldScale());
    NavShape shape = obstacle.shape == NavObstacle::Shape::Cylinder
                         ? NavShape::Cylinder(center, std::max(size.x, size.z) / 2, size.y)
                         : NavShape::Around(BoxCorners(center, size, object.Rotation()));
    shape.role = NavShape::Role::Hole;
    return shape;
}

int TileOf(float at) {
    // Floor, not a cast alone, which would put the tiles on both sides of zero into one: -0.5
    // tiles gives -1.
    return int(std::floor(at / nav::kTileSize));
}

float SquareDistance(Vec3 a, Vec3 b) {
    return glm::dot(a - b, a - b);
}

}  // namespace

NavMesh::NavMesh() : tiles_(dtAllocNavMesh()), query_(dtAllocNavMeshQuery()) {
    costs_.fill(1);
    dtNavMeshParams params{};
    params.tileWidth = params.tileHeight = nav::kTileSize;
    params.maxTiles = kMostTiles;
    params.maxPolys = kMostPolygons;
    tiles_->init(&params);
    query_->init(tiles_, kMostNodes);
}

NavMesh::~NavMesh() {
    dtFreeNavMeshQuery(query_);
    dtFreeNavMesh(tiles_);
}

// --- what the ground is made of

void NavMesh::Add(NavSurface* surface) {
    surfaces_.push_back(surface);
    surfacesChanged_ = true;
}

void NavMesh::Remove(NavSurface* surface) {
    std::erase(surfaces_, surface);
    surfacesChanged_ = true;
}

void NavMesh::Add(Component* component) {
    Mark mark;
    mark.component = component;
    mark.obstacle = dynamic_cast<NavObstacle*>(component);
    // Counts as rested, so that something new can be cut at its first Follow instead of after a
    // wait.
    mark.still = kRestFrames;
    marks_.push_back(std::move(mark));
}

void NavMesh::Remove(Component* component) {
    auto mark = std::find_if(marks_.begin(), marks_.end(),
                             [&](const Mark& one) { return one.component == component; });
    if (mark == marks_.end()) return;
    // Makes the tiles it was cut from stale while its shape is still known. The list of loose
    // obstacles is cleared of it too, since agents read that by pointer.
    Cut(*mark, false);
    marks_.erase(mark);
    std::erase_if(loose_, [&](NavObstacle* one) { return one == component; });
}

void NavMesh::MarkChanged(const Bounds& bounds) {
    // A tile looks a little beyond its edges.
    constexpr float kMargin = 1;
    if (bounds.IsEmpty()) return;
    auto stale = [&](const TileAt& at) {
        if (std::find(stale_.begin(), stale_.end(), at) == stale_.end()) stale_.push_back(at);
    };
    int x0 = TileOf(bounds.low.x - kMargin), x1 = TileOf(bounds.high.x + kMargin);
    int z0 = TileOf(bounds.low.z - kMargin), z1 = TileOf(bounds.high.z + kMargin);
    // Goes over whichever is smaller, the area or the wanted tiles: a change 100 by 100 tiles
    // large over 40 wanted ones takes 40 looks, not 10000. Double, since the product could
    // overflow an int.
    if (double(x1 - x0 + 1) * double(z1 - z0 + 1) > double(wanted_.size())) {
        for (const auto& [at, heights] : wanted_) {
            if (at.first >= x0 && at.first <= x1 && at.second >= z0 && at.second <= z1) stale(at);
        }
        return;
    }
    for (int x = x0; x <= x1; ++x) {
        for (int z = z0; z <= z1; ++z) {
            if (wanted_.count({x, z})) stale({x, z});
        }
    }
}

void NavMesh::Spread() {
    surfacesChanged_ = false;
    std::map<TileAt, std::pair<float, float>> wanted;
    layers_ = LayerMask();
    for (const NavSurface* surface : surfaces_) {
        layers_ = layers_.With(surface->layers);
        Vec3 center = surface->object()->Position() + surface->center, half = surface->size / 2.f;
        // What reaches over an edge by a hair needs no tile of its own.
        constexpr float kHair = 0.01f;
        int x0 = TileOf(center.x - half.x + kHair), x1 = TileOf(center.x + half.x - kHair);
        int z0 = TileOf(center.z - half.z + kHair), z1 = TileOf(center.z + half.z - kHair);
        if (double(x1 - x0 + 1) * double(z1 - z0 + 1) + double(wanted.size()) > kMostTiles) {
            log::Error("{}: the NavSurface is too large", surface->object()->PathName());
            continue;
        }
        for (int x = x0; x <= x1; ++x) {
            for (int z = z0; z <= z1; ++z) {
                float low = center.y - half.y, high = center.y + half.y;
                auto [at, isNew] = wanted.try_emplace({x, z}, low, high);
                // Surfaces above each other share the tile, which then spans both: 0 to 2 and 3 to
                // 5 give 0 to 5.
                if (!isNew) at->second = {std::min(at->second.first, low), std::max(at->second.second, high)};
            }
        }
    }
    // Tiles that leave are renewed too: into nothing.
    stale_.clear();
    for (const auto& [at, heights] : wanted_) {
        if (!wanted.count(at)) stale_.push_back(at);
    }
    for (const auto& [at, heights] : wanted) stale_.push_back(at);
    wanted_ = std::move(wanted);
}

// --- keeping up to date

void NavMesh::Follow(Mark& mark) {
    const Object& object = *mark.component->object();
    bool first = mark.pose == 0;
    if (object.PoseVersion() != mark.pose) {
        mark.pose = object.PoseVersion();
        Vec3 position = object.Position();
        Quat rotation = object.Rotation();
        // What merely trembles rests.
        bool moved = SquareDistance(position, mark.position) > 0.0025f ||
                     std::abs(glm::dot(rotation, mark.rotation)) < 0.9998f;
        // The limits are 5 cm, compared as a square, and about 2.3 degrees. They count from the
        // place last accepted, so slow creeping adds up and is noticed in the end.
        if (moved || first) {
            mark.position = position;
            mark.rotation = rotation;
            if (!first) mark.still = 0;
            // The hole goes at once and comes back after the rest: still is 1 in the frame of the
            // move and reaches 5 four quiet frames later.
            Cut(mark, false);
        }
    }
    if (mark.still < kRestFrames) ++mark.still;
    const bool isHeld = object.Layer() == layer::kHeld;  // in nobody's way, and never at rest
    bool cuts = !mark.obstacle || (mark.obstacle->carves && !isHeld);
    bool cut = cuts && mark.still >= kRestFrames;
    if (cut != mark.cut) Cut(mark, cut);
    if (!mark.obstacle) return;
    float seconds = Time::Delta();
    // Measured from frame to frame, unlike the place above; zero at first and while time stands,
    // when there is nothing to divide by.
    mark.obstacle->velocity_ = first || seconds <= 0 ? Vec3(0) : (object.Position() - mark.last) / seconds;
    mark.last = object.Position();
    // An obstacle is either a hole in the ground or in this list, where agents look out for it as
    // it moves; a held one is neither.
    if (!mark.cut && !isHeld) loose_.push_back(mark.obstacle);
}

void NavMesh::Cut(Mark& mark, bool cut) {
    if (cut == mark.cut) return;
    // The shape is taken when cutting and kept, so that undoing it makes the same tiles stale
    // though the object may be elsewhere by then.
    if (cut) mark.shape = ShapeOf(*mark.component);
    mark.cut = cut;
    MarkChanged({mark.shape.low, mark.shape.high});
}

/// Some tiles on their way from the colliders to the ground. Once collected, nothing of the world is needed.
struct NavMesh::Renewal {
    /// A still collider: an upright prism, or loose triangles.
    struct Solid {
        NavShape prism;
        Collider::Surface surface;
    };
    struct Job {
        TileAt at;
        NavTileInput input;
        std::vector<const Solid*> solids;
        NavTileKey before, key;
        NavTileData tile;
    };
    std::unordered_map<const Collider*, Solid> solids;
    std::vector<NavShape> marks;
    std::vector<Job> jobs;
    // The next job to take, counted up by the helpers and the caller alike, so that no two get the
    // same.
    std::atomic<size_t> next = 0;
    std::vector<std::thread> helpers;

    ~Renewal() {
        next = jobs.size();
        for (std::thread& helper : helpers) helper.join();
    }
    void Begin() {
        const unsigned cores = std::clamp(std::thread::hardware_concurrency(), 2u, 8u);
        // Starts at 1 because the thread that calls Finish works too: 4 cores give 3 helpers.
        for (unsigned i = 1; i < cores; ++i) helpers.emplace_back([this] { Work(); });
    }
    void Finish() {
        Work();
        for (std::thread& helper : std::exchange(helpers, {})) helper.join();
    }

  private:
    void Work() {
        for (size_t i; (i = next++) < jobs.size();) Make(jobs[i]);
    }
    void Make(Job& job) const {
        if (job.input.top <= job.input.bottom) return;  // no longer wanted
        const Bounds reach = NavTileReach(job.at.first, job.at.second, job.input.bottom, job.input.top);
        // Owns the triangle shapes, as the input holds bare pointers; unique_ptr keeps their
        // addresses while the vector grows.
        std::vector<std::unique_ptr<NavShape>> parts;
        for (const Solid* solid : job.solids) {
            if (!solid->surface) {
                if (solid->prism.Reaches(reach)) job.input.shapes.push_back(&solid->prism);
                continue;
            }
            std::vector<Vec3> corners;
            solid->surface(reach, corners);
            if (corners.empty()) continue;
            parts.push_back(std::make_unique<NavShape>(NavShape::Triangles(std::move(corners))));
            job.input.shapes.push_back(parts.back().get());
        }
        for (const NavShape& mark : marks) {
            if (mark.Reaches(reach)) job.input.shapes.push_back(&mark);
        }
        // Settles the input and gives its key. The cheapest outcome is tried first: the same key
        // as before, then a stored tile, then building; with no shapes and nothing stored the tile
        // stays null.
        job.key = job.input.Settle();
        if (job.key == job.before) return;
        job.tile = Store().Find(job.key);
        if (!job.tile && !job.input.shapes.empty()) job.tile = BuildNavTile(job.input);
    }
};

void NavMesh::Update(bool all) {
    for (const Bounds& bounds : Physics::TakeStillChanges()) MarkChanged(bounds);
    // Finishes what is under way when its time is up, when the caller can't wait, or when Spread
    // is about to change which tiles are wanted.
    if (renewal_ && (all || surfacesChanged_ || Time::Frame() >= layAt_)) Lay();
    all |= surfacesChanged_;
    if (surfacesChanged_) Spread();
    if (wanted_.empty() && stale_.empty()) return;
    loose_.clear();
    for (Mark& mark : marks_) Follow(mark);
    if (stale_.empty() || renewal_) return;
    // 10 stale tiles are done 2 a frame, 17 at once.
    size_t count =
        all || stale_.size() > kManyTiles ? stale_.size() : std::min(kTilesPerFrame, stale_.size());
    std::vector<TileAt> now(stale_.begin(), stale_.begin() + long(count));
    stale_.erase(stale_.begin(), stale_.begin() + long(count));
    const bool hasTime = count > kManyTiles && SceneReader::IsSceneArriving();
    if (hasTime) {
        // That of the last scene is nobody's.
        for (const TileAt& at : now) RemoveTile(at), present_[at] = {};
        islandsStale_ = true;
        ++version_;
        layAt_ = Time::Frame() + kLayingFrames;
    }
    Collect(now);
    if (count > kTilesPerFrame) renewal_->Begin();
    if (!hasTime) Lay();
}

void NavMesh::Collect(const std::vector<TileAt>& tiles) {
    renewal_ = std::make_unique<Renewal>();
    for (const TileAt& at : tiles) {
        Renewal::Job& job = renewal_->jobs.emplace_back();
        job.at = at;
        job.before = present_[at];
        auto heights = wanted_.find(at);
        // The job stays with an empty input, by which Lay takes the old tile out.
        if (heights == wanted_.end()) continue;
        auto [bottom, top] = heights->second;
        job.input = {at.first, at.second, bottom, top, {}};
        for (const Ref<Collider>& collider : Physics::InBounds(NavTileReach(at.first, at.second, bottom, top), layers_)) {
            if (collider->Body()) continue;
            // A collider that reaches over several tiles is read once. The jobs may point into the
            // map because growing doesn't move its elements.
            auto [solid, isNew] = renewal_->solids.try_emplace(collider.Get());
            job.solids.push_back(&solid->second);
            if (!isNew) continue;
            if (auto* box = dynamic_cast<const BoxCollider*>(collider.Get())) {
                const Object& object = *collider->object();
                solid->second.prism = NavShape::Box(object.ToWorld(box->Center()), box->Size() * object.WorldScale(), object.Rotation());
            }
            if (solid->second.prism.outline.empty()) solid->second.surface = collider->CurrentSurface();
        }
    }
    for (const Mark& mark : marks_) {
        // Copies, since marks may move or leave while the helpers work.
        if (mark.cut) renewal_->marks.push_back(mark.shape);
    }
}

void NavMesh::Lay() {
    std::unique_ptr<Renewal> renewal = std::move(renewal_);
    renewal->Finish();
    // The first laying counts as a change even if nothing came of it, so that the version leaves
    // 0.
    bool changed = !version_;
    for (const Renewal::Job& job : renewal->jobs) {
        // What comes out the same stays, and with it all ways that lead over it.
        if (job.key == job.before) continue;
        present_[job.at] = job.key;
        changed = true;
        RemoveTile(job.at);
        if (!job.tile) continue;
        Store().Keep(job.key, job.tile);
        if (job.tile->empty()) continue;
        // Detour writes its links into the data and frees it itself, so it gets a copy of its own,
        // from its own allocator; where addTile fails the copy stays ours and is freed here.
        auto* data = static_cast<unsigned char*>(dtAlloc(job.tile->size(), DT_ALLOC_PERM));
        std::copy(job.tile->begin(), job.tile->end(), data);
        if (dtStatusFailed(tiles_->addTile(data, int(job.tile->size()), DT_TILE_FREE_DATA, 0, nullptr)))
            dtFree(data);
    }
    if (!changed) return;
    islandsStale_ = true;
    ++version_;
}

void NavMesh::RemoveTile(const TileAt& at) {
    if (dtTileRef old = tiles_->getTileRefAt(at.first, at.second, 0)) tiles_->removeTile(old, nullptr, nullptr);
}

// --- islands: what can be reached from where

void NavMesh::MarkIslands() {
    islandsStale_ = false;
    const dtNavMesh& tiles = *tiles_;
    // Says where a tile's polygons begin in islands_: tiles with 3, 0 and 5 polygons begin at 0, 3
    // and 3, so polygon 2 of the third is entry 5.
    islandsFrom_.assign(size_t(tiles.getMaxTiles()), 0);
    size_t count = 0;
    for (int i = 0; i < tiles.getMaxTiles(); ++i) {
        islandsFrom_[size_t(i)] = count;
        if (const dtMeshTile* tile = tiles.getTile(i); tile->header) count += size_t(tile->header->polyCount);
    }
    islands_.assign(count, 0);
    uint32_t last = 0;
    std::vector<Polygon> open;
    for (int i = 0; i < tiles.getMaxTiles(); ++i) {
        const dtMeshTile* tile = tiles.getTile(i);
        if (!tile->header) continue;
        Polygon base = tiles.getPolyRefBase(tile);
        for (int j = 0; j < tile->header->polyCount; ++j) {
            // Floods from a polygon that has no number yet, over its links. Numbers begin at 1, as
            // 0 means not visited here and any island in NearestOf. Neighbours are numbered when
            // pushed, so none is pushed twice. Areas aren't looked at: ground that an agent may
            // not walk on still connects.
            if (islands_[islandsFrom_[size_t(i)] + size_t(j)]) continue;
            islands_[islandsFrom_[size_t(i)] + size_t(j)] = ++last;
            open.push_back(base | Polygon(j));
            while (!open.empty()) {
                const dtMeshTile* at;
                const dtPoly* polygon;
                tiles.getTileAndPolyByRefUnsafe(open.back(), &at, &polygon);
                open.pop_back();
                for (unsigned link = polygon->firstLink; link != DT_NULL_LINK; link = at->links[link].next) {
                    Polygon other = at->links[link].ref;
                    uint32_t& island =
                        islands_[islandsFrom_[tiles.decodePolyIdTile(other)] + tiles.decodePolyIdPoly(other)];
                    if (island) continue;
                    island = last;
                    open.push_back(other);
                }
            }
        }
    }
}

uint32_t NavMesh::Island(Polygon polygon) {
    // Renewed at the first question, so several changes in between cost one run. The polygon must
    // belong to the present ground: its number is used as an index as it is.
    if (islandsStale_) MarkIslands();
    return islands_[islandsFrom_[tiles_->decodePolyIdTile(polygon)] + tiles_->decodePolyIdPoly(polygon)];
}

// --- questions

NavAreas NavMesh::CheapAreas() const {
    NavAreas cheap = 0;
    for (size_t i = 0; i < costs_.size(); ++i) cheap |= NavAreas(costs_[i] <= 1) << i;
    return cheap;
}

dtQueryFilter NavMesh::Filter(NavAreas areas) const {
    dtQueryFilter filter;
    filter.setIncludeFlags((unsigned short)areas);
    for (size_t i = 0; i < costs_.size(); ++i) filter.setAreaCost(int(i), costs_[i]);
    return filter;
}

std::optional<NavMesh::Place> NavMesh::NearestOf(Vec3 point, float distance, NavAreas areas,
                                                 uint32_t island) {
    struct Closest : dtPolyQuery {
        NavMesh& mesh;
        Vec3 point;
        uint32_t island;
        // Starts at the square of the distance, which narrows the box that Detour searches to a
        // ball; comparing squares saves the roots.
        float best;
        Place place{0, {}};
        Closest(NavMesh& mesh, Vec3 point, uint32_t island, float distance)
            : mesh(mesh), point(point), island(island), best(distance * distance) {}
        void process(const dtMeshTile*, dtPoly**, dtPolyRef* polygons, int count) override {
            for (int i = 0; i < count; ++i) {
                if (island && mesh.Island(polygons[i]) != island) continue;
                Vec3 closest;
                mesh.query_->closestPointOnPoly(polygons[i], &point.x, &closest.x, nullptr);
                float square = SquareDistance(closest, point);
                if (square > best || (square == best && place.polygon)) continue;
                best = square;
                place = {polygons[i], closest};
            }
        }
    } closest(*this, point, island, distance);
    Vec3 half{distance};
    dtQueryFilter filter = Filter(areas);
    query_->queryPolygons(&point.x, &half.x, &filter, &closest);
    if (!closest.place.polygon) return {};
    return closest.place;
}

std::optional<NavMesh::Place> NavMesh::Nearest(Vec3 point, float distance, NavAreas areas) {
    return NearestOf(point, distance, areas, 0);
}

std::optional<NavMesh::Place> NavMesh::Reachable(const Place& from, Vec3 to, NavAreas areas) {
    // Without ground near the target there is no answer. Otherwise the search widens fourfold
    // until it meets the island of the start: from 2 m it would go to 8, 32, 128 and 512. If that
    // fails too the start itself is the answer, so there is a way, but one that leads nowhere.
    if (!Nearest(to, Navigation::kSnapDistance, areas)) return {};
    uint32_t island = Island(from.polygon);
    for (float distance = Navigation::kSnapDistance; distance < 1000; distance *= 4) {
        if (auto place = NearestOf(to, distance, areas, island)) return place;
    }
    return from;
}

void NavMesh::Finish(NavPath& path, Vec3 from, Vec3 end) {
    path.corners.resize(kMostCorners);
    int count = 0;
    query_->findStraightPath(&from.x, &end.x, path.polygons_.data(), int(path.polygons_.size()),
                             &path.corners[0].x, nullptr, nullptr, &count, kMostCorners);
    path.corners.resize(size_t(count));
    // The last corner decides: where polygons or corners ran out too far from the target, the path
    // is partial.
    bool there = count && Distance(path.corners.back(), path.target_) <= Navigation::kReachDistance;
    path.status = there ? NavPath::Status::Complete : NavPath::Status::Partial;
}

// Does in one call what the crowd does in slices. The early returns leave the status as NavPath
// has it at first, and the corners unfilled.
NavPath NavMesh::FindPath(Vec3 from, Vec3 to, NavAreas areas) {
    NavPath path;
    path.target_ = to;
    auto start = Nearest(from, Navigation::kSnapDistance, areas);
    if (!start) return path;
    auto end = Reachable(*start, to, areas);
    if (!end) return path;
    dtQueryFilter filter = Filter(areas);
    path.polygons_.resize(kLongestPath);
    int count = 0;
    query_->findPath(start->polygon, end->polygon, &start->point.x, &end->point.x, &filter,
                     path.polygons_.data(), &count, kLongestPath);
    path.polygons_.resize(size_t(count));
    if (!count) return path;
    if (path.polygons_.back() != end->polygon) {
        query_->closestPointOnPoly(path.polygons_.back(), &to.x, &end->point.x, nullptr);
    }
    Finish(path, start->point, end->point);
    return path;
}

std::optional<Vec3> NavMesh::Ray(Vec3 from, Vec3 to, NavAreas areas) {
    auto start = Nearest(from, Navigation::kSnapDistance, areas);
    if (!start) return {};
    dtQueryFilter filter = Filter(areas);
    dtRaycastHit hit{};
    Polygon way[kMostCorners];
    hit.path = way;
    hit.maxPath = kMostCorners;
    if (dtStatusFailed(query_->raycast(start->polygon, &start->point.x, &to.x, &filter, 0, &hit))) return {};
    // t is the part of the line that is free, and a huge number if nothing is hit: 0.25 over 8 m
    // ends at 2 m, a free line at its target.
    Vec3 end = start->point + (to - start->point) * std::min(hit.t, 1.f);
    // The ray ignores heights, so that of the end comes from the last polygon it crossed.
    if (hit.pathCount) query_->getPolyHeight(way[hit.pathCount - 1], &end.x, &end.y);
    return end;
}

}  // namespace engine
