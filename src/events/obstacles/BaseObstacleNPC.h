// A character that a random event brings into the venue. It walks where its event sends it, can be hit, and is taken
// away by its event: when it has walked out, or some time after it was knocked out.
//
// Each kind fills the table of its states in SpawnNPC; the states that all share are here.
#pragma once

#include "combat/EnemyStatConfiguration.h"
#include "core/simpleFSM.h"
#include "engine/audio/Sounds.h"
#include "events/EventBaseClass.h"
#include "player/IPunchableObject.h"

namespace engine {
class Collider;
class ParticleEmitter;
}  // namespace engine
class EnemyHealthDisplay;
class NPCObstacleAnimationController;
class RagdollController;
class Walker;
enum class AchievementGroup : int;

ENUM(ObstacleNPCState, Spawning = 0, Despawning = 1, Idle = 2, WalkToDestination = 3, WalkToSpawn = 4, WalkToTarget = 5,
     AnnoyCustomer = 6, PlantingBomb = 7, StealingItem = 8, ScaringCustomer = 9, DoingAction = 10, Dead = 11);

class BaseObstacleNPC : public Component, public IPunchableObject {
    COMPONENT(BaseObstacleNPC, Component);

  public:
    // --- settings
    float minimumDistanceToTarget = 0.75f; ///< metres: it has arrived
    Asset<EnemyStatConfiguration> npcStat; ///< without one any damage is enough
    bool oneHitKill = false;
    SoundName hurtSound;                   ///< when it is knocked out
    std::string deed;                      ///< to knock it out, for quests
    AchievementGroup achievement{};        ///< and for this one

    // --- its parts; only the first must be there
    Ref<NPCObstacleAnimationController> animator;
    Ref<Object> npcModel;
    Ref<EnemyHealthDisplay> healthBar;
    Ref<Object> particleDespawnPos;
    Ref<ParticleEmitter> despawnParticle;
    Ref<Collider> hitBoxCollider;
    Ref<RagdollController> ragdollController;
    Ref<Object> mapMark;                   ///< on the map, once it was announced

    /// One of the event's characters, there at once and sent on its way by its kind.
    static Ref<BaseObstacleNPC> Spawn(EventBaseClass& event, const Ref<Object>& spawnPoint, const Ref<Object>& destination);

    ObstacleNPCState State() const { return _fsm.currentstate; }
    bool Punched(bool is1HitPunch) override;
    void TakeDamage(int damage);
    virtual bool IsHuntedByGuard() const { return false; }
    /// It does nothing bad any more. Others wait while the player is away: see EventManager.
    virtual bool IsHarmless() const;

  protected:
    BaseObstacleNPC() = default;
    /// Sets it up; kinds fill their table of states and begin to walk.
    virtual void SpawnNPC();
    virtual void OnPunch() {}
    virtual void OnZeroHP() {}
    void OnUpdate() override;

    void SetDestinationToTarget(const Ref<Object>& to, float moveType, bool isRunning = false);
    /// Back to where it came from.
    void ReturnToSpawn(bool isRunning);
    void StopMoving();
    bool HasReachedTarget() const;

    /// The state WalkToSpawn: once it is out, the event is over.
    struct State WalkToSpawnState();
    /// The state Dead: lies there for a while, then its event takes it away.
    struct State DeadState();
    void HideModel();               ///< in a puff
    /// Tells the player, and the map, until it is knocked out.
    void Announce(const std::string& textID);
    virtual void Escaped() {}       ///< it walked out; what its kind adds
    virtual void KnockedOut() {}    ///< what its kind adds

    simpleFSM<ObstacleNPCState> _fsm;
    Ref<Walker> walker;
    Ref<EventBaseClass> manager;    ///< its event
    Ref<Object> target;             ///< what it follows
    Ref<Object> _spawnPoint, _spawnDestination;

  private:
    void WalkToSpawnUpdate();
    void DeadEnter();
    void DeadUpdate();

    int healthPoint = 0;
    float deadTimer = 0;            ///< seconds until it is taken away
    void Wait(bool waits);
    float moveType = 0;             ///< on its way now
    bool isRunning = false, isOnItsWay = false, waits = false;
    std::string announced;          ///< text key
};
