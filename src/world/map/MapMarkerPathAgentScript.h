// A trail of sparks that runs ahead of the player to where they want to go. Nobody sees the walker itself.
#pragma once

#include <optional>

#include "engine/World.h"
#include "engine/navigation/NavPath.h"

namespace engine {
class NavAgent;
class ParticleEffect;
class ParticleEmitter;
}  // namespace engine
struct QuestNPC;
using namespace engine;

class MapMarkerPathAgentScript : public Component {
    COMPONENT(MapMarkerPathAgentScript, Component);

  public:
    Ref<NavAgent> nmAgent;
    Ref<Object> particleParent;                      ///< holds the emitters
    Asset<ParticleEffect> movingTrail;               ///< short-lived, since it begins anew all the time
    Asset<ParticleEffect> laidTrail;                 ///< laid once: it stays until the player has gone along it
    float continousSetDestinationDelay = 0.5f;       ///< seconds
    float restartFromPlayerDelay = 4;                ///< seconds after which a trail begins at the player again
    float restartInFrontOfPlayerDistance = 3;        ///< metres
    float restartInFrontOfPlayerMinDistance = 0.5f;  ///< metres that it keeps from a wall
    float minDistToTargetToShowMarker = 5;           ///< metres; no trail over shorter ways

    bool isHidden = false;                           ///< for as long as a fight lasts

    /// No trail while the quest points at nothing in this scene that can be reached.
    void StartShowingDirection(const QuestNPC& questNPC, bool isMoving);
    /// isMoving: the trail follows the target and begins anew from time to time.
    void StartShowingDirection(Ref<Object> transform, bool isMoving);
    void StopShowingDirection();
    /// Where it leads, on the ground.
    Vec3 Target() const { return target; }
    bool HasTarget() const { return !isLookingFor; }
    bool IsTrailShown() const;

    /// The ground at that place of the map, none when nobody can walk there.
    static std::optional<Vec3> GetPosOnNavMesh(Vec3 point);

  protected:
    void OnUpdate() override;

  private:
    void Begin(Vec3 to, bool isMoving);
    void SetDestination(Vec3 point);
    Routine KeepWalking();
    void WarpToPlayer();
    void DecideTrail();
    void SetParticles(bool isEmitting);
    std::optional<Vec3> GetQuestTargetMarkable() const;
    NavPath PathFromPlayer(Vec3 to) const;

    Vec3 target{0};
    bool isTargetMoving = false;
    bool isLookingFor = false;  ///< a quest's target
    float timer = 0;
    Ref<Object> targetedTransform;
    std::string targetedQuest;  ///< its id; empty: the transform
    RoutineHandle setDestinationRoutine;
};
