// Moves all agents that are switched on: looks for their ways, a bounded amount of work each frame, and
// steers them along these past each other.
#pragma once

#include <deque>
#include <memory>
#include <vector>

#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavMesh.h"

class dtLocalBoundary;
class dtObstacleAvoidanceQuery;
class dtPathCorridor;

namespace engine {

class NavCrowd {
  public:
    explicit NavCrowd(NavMesh& mesh);
    ~NavCrowd();

    int Add(NavAgent* agent);
    void Remove(int walker);
    void Update(float seconds);

    // What agents do; `walker` is theirs.
    bool SetDestination(int walker, Vec3 point);
    bool SetPath(int walker, const NavPath& path);
    void ResetPath(int walker);
    bool Warp(int walker, Vec3 point);

    /// An agent under way.
    struct Walker {
        NavAgent* agent;
        std::unique_ptr<dtPathCorridor> corridor;
        bool onGround = false;
        Vec3 shown{0};   ///< where the object was put last; anywhere else, and somebody moved it
        Vec3 offset{0};  ///< from the ground to the object, which glides onto it while it walks
        Vec3 velocity{0};
        Vec3 wanted{0};  ///< the velocity that would suit it best, were it alone

        NavPath::Status status = NavPath::Status::None;
        bool hasPath = false;
        bool pending = false;  ///< a way is being looked for; it goes on along the old one
        bool arrived = false;
        Vec3 target{0};        ///< as asked for
        uint32_t version = 0;  ///< of the ground when its way was found
        uint32_t seen = 0;     ///< of the ground when the way was last checked
        float slid = 0;        ///< metres that the target moved since then
        float held = 0;        ///< seconds that others have kept it from getting on
        float ghost = 0;      ///< seconds for which it walks through others, so that nobody is stuck for ever
        float remaining = 0;  ///< metres to the end of its way, as far as it sees
    };
    const Walker& Get(int walker) const { return *walkers_[size_t(walker)]; }
    std::vector<Vec3> Corners(int walker) const;

  private:
    bool Land(Walker& walker);
    void Request(int index);
    void WorkOnRequests();
    bool BeginPlan(const Walker& walker);
    void EndPlan(Walker& walker);
    void Follow(Walker& walker, std::vector<NavMesh::Polygon> way, const NavMesh::Place& start, Vec3 end);
    void Check(int index);
    void Steer(Walker& walker, int index, float seconds);
    Vec3 Avoid(const Walker& walker);
    void Move(Walker& walker, Vec3 velocity, float seconds);

    NavMesh& mesh_;
    std::vector<std::unique_ptr<Walker>> walkers_;  ///< null where one left
    std::deque<int> requests_;
    dtNavMeshQuery* planner_;  ///< works on the first request
    bool planning_ = false;
    std::unique_ptr<dtQueryFilter> planFilter_;
    NavMesh::Place planStart_, planEnd_;
    uint32_t planVersion_ = 0;
    int work_ = 0;  ///< left for this frame, in polygons to look at
    std::unique_ptr<dtObstacleAvoidanceQuery> avoidance_;
    std::unique_ptr<dtLocalBoundary> boundary_;
    int64_t frame_ = 0;
};

}  // namespace engine
