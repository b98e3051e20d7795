// The street thug. By day he guards his spot, and whoever comes near pays or fights. Hit first, he goes wild: he follows
// everywhere, and nobody serves the player until it is over. Who gets away sees him go home and lick his wounds.
#pragma once

#include "combat/EnemyBaseClass.h"
#include "core/simpleFSM.h"
#include "player/IPunchableObject.h"

namespace engine {
class ParticleEmitter;
}
class EnemyAnimationController;
class EnemySpawner;
class QuestDialogScript;

ENUM(EnemyState, Idle = 0, WalkToDespawn = 1, WalkToSpawn = 2, ApproachTarget = 3, Targeting = 4, Punching = 5, HeavyPunching = 6,
     Flinched = 9, Regenerating = 10, Dead = 12);

class EnemyPreman : public EnemyBaseClass, public IPunchableObject {
    COMPONENT(EnemyPreman, EnemyBaseClass);

  public:
    // --- settings
    float maxChaseDistance = 10;          ///< metres from his spot; half of it is his own ground
    float backToIdleDelay = 2;            ///< seconds that he looks after somebody before he walks home
    std::vector<float> payValue{50};      ///< Lp that he may ask for; never empty
    Ref<EnemyAnimationController> animator;
    Ref<Object> premanModel;
    Ref<ParticleEmitter> despawnParticle;
    Ref<QuestDialogScript> dialogue;      ///< starting ones for who can pay, finishing ones for who can't

    Ref<Object> spawner;                  ///< his spot
    Ref<EnemySpawner> enemySpawner;       ///< absent for one who was put into the scene

    EnemyState State() const { return _fsm.currentstate; }
    float RequestedPayAmount() const { return _requestedPayAmount; }

    void Spawn(const Ref<Object>& spawnPos, const Ref<EnemySpawner>& by);
    void InitializeEnemy(bool reset) override;
    void onPlayerSighted();
    void AttackTarget() override;
    void TakeDamage(int value) override;
    // Hit first he goes wild.
    bool Punched(bool is1HitPunch) override;
    void BatHit(int value) override;

    /// How the talk ended.
    void GiveMoney(bool isGiven);

    // --- called by his clips
    void OnAttackAnimStart();
    void OnPunchDealDamage();
    void OnHeavyPunchDealDamage() { OnPunchDealDamage(); }
    void OnAttackAnimDone();

  protected:
    void OnUpdate() override;
    void OnDestroyed() override;
    void OnDead() override;
    void AttackParry(int returned, BaseballBat& bat) override;

  private:
    void BuildStates();
    void Move();
    void ReturnToSpawn();
    void TalkToTarget();
    void StartDialogue();
    void OnPlayerDie();
    void SetWild(bool wild);
    void Provoke();
    void Flinch();
    bool Regen();                         ///< true with each second

    void walkToDespawnEnter();
    void walkToDespawnUpdate();
    void walkToSpawnEnter();
    void walkToSpawnUpdate();
    void approachTargetUpdate();
    void targetingEnter();
    void targetingUpdate();
    void flinchedEnter();
    void flinchedUpdate();
    void regeneratingUpdate();
    void deadEnter();
    void deadUpdate();

    simpleFSM<EnemyState> _fsm;
    EnemyState _lastState = EnemyState::Idle;  ///< what a hit interrupted
    float _requestedPayAmount = 0;
    bool _waitToReturnToSpawn = false, _isWaitingForDespawn = false;
    bool _hasInteractWithPlayer = false;  ///< he has reached the player and talks
    bool _isDialogueStarted = false;      ///< he has asked, and won't again
    bool _isWild = false;
    bool _onReachDespawnPoint = false;
};
