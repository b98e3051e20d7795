// The walkable ground itself: a grid of tiles, kept up to date with everything that stands on it.
#pragma once

#include <array>
#include <map>
#include <memory>
#include <optional>
#include <vector>

#include "engine/navigation/NavTile.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Layers.h"

class dtNavMesh;
class dtNavMeshQuery;
class dtQueryFilter;

namespace engine {

class NavObstacle;
class NavSurface;
class NavZone;

class NavMesh {
  public:
    using Polygon = uint32_t;
    /// A point of the ground, and the polygon that it is in.
    struct Place {
        Polygon polygon;
        Vec3 point;
    };

    NavMesh();
    ~NavMesh();

    void Add(NavSurface* surface);
    void Remove(NavSurface* surface);
    void Add(Component* mark);  ///< an obstacle or a zone
    void Remove(Component* mark);
    /// Still colliders came, went or moved in there.
    void MarkChanged(const Bounds& bounds);

    /// Follows what moved and renews a few tiles, or all that need it.
    void Update(bool all);
    /// Grows whenever the ground changes.
    uint32_t Version() const { return version_; }
    /// A scene has just begun and its ground is still being made. `Update(true)` waits for it.
    bool IsBeingLaid() const { return renewal_ != nullptr; }
    /// Obstacles that agents must steer past, since they have cut no hole.
    const std::vector<NavObstacle*>& Loose() const { return loose_; }

    std::optional<Place> Nearest(Vec3 point, float distance, NavAreas areas);
    /// Where a way from `from` to `to` ends: near `to` itself, or as near as one can get on foot.
    std::optional<Place> Reachable(const Place& from, Vec3 to, NavAreas areas);
    NavPath FindPath(Vec3 from, Vec3 to, NavAreas areas);
    /// Gives the path its corners and its status.
    void Finish(NavPath& path, Vec3 from, Vec3 end);
    std::optional<Vec3> Ray(Vec3 from, Vec3 to, NavAreas areas);

    void SetAreaCost(int area, float cost) { costs_[size_t(area)] = cost; }
    /// Those whose metres count no longer than ordinary ground's.
    NavAreas CheapAreas() const;
    dtQueryFilter Filter(NavAreas areas) const;
    dtNavMesh& Tiles() { return *tiles_; }
    dtNavMeshQuery& Query() { return *query_; }

  private:
    using TileAt = std::pair<int, int>;
    struct Mark {
        Component* component;
        NavObstacle* obstacle;  ///< null for a zone
        uint32_t pose = 0;      ///< version seen last
        Vec3 position{0};       ///< where it was last
        Quat rotation{1, 0, 0, 0};
        Vec3 last{0};   ///< where it was in the last frame
        int still = 0;  ///< frames since it moved
        bool cut = false;
        NavShape shape;
    };

    void Spread();
    void Follow(Mark& mark);
    void Cut(Mark& mark, bool cut);
    struct Renewal;
    void Collect(const std::vector<TileAt>& tiles);  ///< what decides how they look
    void Lay();                                      ///< what was made of it
    void RemoveTile(const TileAt& at);
    void MarkIslands();
    uint32_t Island(Polygon polygon);
    std::optional<Place> NearestOf(Vec3 point, float distance, NavAreas areas, uint32_t island);

    dtNavMesh* tiles_;
    dtNavMeshQuery* query_;
    std::array<float, 16> costs_;
    std::vector<NavSurface*> surfaces_;
    bool surfacesChanged_ = false;
    LayerMask layers_;                                  ///< of all surfaces
    std::map<TileAt, std::pair<float, float>> wanted_;  ///< tiles inside the surfaces, with their heights
    std::vector<TileAt> stale_;                         ///< in the order they are renewed
    std::map<TileAt, NavTileKey> present_;              ///< what each tile was made from
    std::unique_ptr<Renewal> renewal_;
    int64_t layAt_ = 0;                                 ///< frame
    std::vector<Mark> marks_;
    std::vector<NavObstacle*> loose_;
    std::vector<uint32_t> islands_;    ///< polygons connected with each other share a number
    std::vector<size_t> islandsFrom_;  ///< where those of each tile begin
    bool islandsStale_ = true;
    uint32_t version_ = 0;
};

}  // namespace engine
