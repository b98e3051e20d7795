// Where characters can walk. The ground is made from the still colliders inside every NavSurface; characters
// walk on it with a NavAgent, and a NavObstacle takes room away for as long as it is enabled.
//
//     NavPath path = Navigation::FindPath(door, desk);
//     if (path.IsComplete()) agent->SetPath(path);
//
// A collider is still when neither its object nor one above it has a body: give doors and other moving things
// a kinematic one. Still colliders that come, go or move change the ground within a few frames.
#pragma once

#include <memory>
#include <optional>

#include "engine/World.h"
#include "engine/navigation/NavPath.h"

namespace engine {

class NavCrowd;
class NavMesh;

/// One bit for each of 16 kinds of ground (see NavZone); kind 0 is ordinary ground.
using NavAreas = uint32_t;
inline constexpr NavAreas kAllNavAreas = 0xffff;

class Navigation final : public System {
  public:
    /// How far from a point the ground is looked for by paths and agents, in metres.
    static constexpr float kSnapDistance = 2;
    /// A path that ends so near to its target is complete.
    static constexpr float kReachDistance = 1;

    /// The nearest point of the ground within `distance` metres, none when there is none.
    static std::optional<Vec3> Sample(Vec3 point, float distance, NavAreas areas = kAllNavAreas);
    static NavPath FindPath(Vec3 from, Vec3 to, NavAreas areas = kAllNavAreas);
    /// Walks straight from one point towards another: where the ground ends, or `to` when nothing is in the
    /// way. None when `from` is off the ground.
    static std::optional<Vec3> Ray(Vec3 from, Vec3 to, NavAreas areas = kAllNavAreas);
    /// How much longer than ordinary ground a metre of this kind counts; 1 at first, never less.
    static void SetAreaCost(int area, float cost);

    /// Brings the ground up to date at once, where frames would do it bit by bit.
    static void Rebuild();

    Navigation();
    ~Navigation() override;
    void BeforeUpdates() override;
    NavMesh& Mesh() { return *mesh_; }
    NavCrowd& Crowd() { return *crowd_; }

  private:
    std::unique_ptr<NavMesh> mesh_;
    std::unique_ptr<NavCrowd> crowd_;
};

}  // namespace engine
