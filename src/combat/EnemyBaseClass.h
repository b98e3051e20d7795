// Whoever fights the player: street thugs, bosses, a chicken. Here is what they share: their strength, how they follow
// and turn, when the next blow is due, and what a blow does to a player who may hold a bat.
//
// A kind keeps its states in a table of its own. Its clips call OnAttackAnimStart, OnPunchDealDamage (or
// OnHeavyPunchDealDamage) and OnAttackAnimDone by name; without the last one it would stand there for ever.
#pragma once

#include "combat/EnemyStatConfiguration.h"
#include "engine/World.h"

namespace engine {
class Collider;
}
class BaseballBat;
class BuffManager;
class EnemyHealthDisplay;
class RagdollController;
class Walker;

class EnemyBaseClass : public Component {
    COMPONENT(EnemyBaseClass, Component);

  public:
    static constexpr int punchedDamage = 1;  ///< of a bare hand

    // --- settings
    Asset<EnemyStatConfiguration> stat;
    float turnRate = 2;                      ///< how quickly it turns to whom it fights
    float distanceToTarget = 0.75f;          ///< metres that its blows reach
    float heavyAttackChance = 0;             ///< percent of its blows
    float despawnDelay = 0;                  ///< seconds that it lies there when beaten

    // --- its parts, found by themselves on its object and below; only the walker must be there
    Ref<Walker> walker;                      ///< walks home, runs after somebody
    Ref<EnemyHealthDisplay> healthDisplay;   ///< above it; a boss has the HUD's
    Ref<Collider> hitBox;                    ///< off while it is beaten
    Ref<BuffManager> buffManager;
    Ref<RagdollController> ragdollController;

    bool invincible = false;
    int Health() const { return health; }
    int MaxHealth() const { return maxHealth; }
    bool IsDead() const { return isDead; }
    bool IsCombating() const { return isCombating; }
    void SetInvincible(bool value) { invincible = value; }

    /// reset: back to rest after a lost fight. Else set up for the first time.
    virtual void InitializeEnemy(bool reset);
    /// Goes for the player.
    virtual void AttackTarget() {}
    /// Nothing outside a fight.
    virtual void TakeDamage(int value);
    virtual void BatHit(int value) { TakeDamage(value); }

    void TeleportToPos(Ref<Object> place);

  protected:
    EnemyBaseClass() = default;
    void OnLoaded() override;
    virtual void OnDead() {}
    /// Its blow was parried: the bat gives back so much.
    virtual void AttackParry(int returned, BaseballBat& bat);

    // --- walking
    void SetDestinationToTarget(const Ref<Object>& to, bool run = true);  ///< follows it from now on
    void StopMoving();
    void StandAndFight();                                ///< in reach: stops, and leaves room for the others
    void LookAtTarget(const Ref<Object>& at);
    /// Metres on the ground: heights don't count in a fight.
    float DistanceTo(const Ref<Object>& other) const;
    static Ref<Object> ThePlayer();
    static bool IsPlayerDead();

    // --- blows
    float GetAttackTime() const;             ///< seconds between two
    void ChooseAttack();                     ///< the next one, unless one is pending
    bool IsAttackDue();                      ///< counts down; only ask while it could strike
    int StrikeDamage() const { return _attackType == 1 ? heavyDamage : damage; }
    /// The player is hit, unless a bat is in the way.
    void Strike(int value, const char* hitSound);
    void PlaySound(const std::string& sound) const;

    void ShowHealth();
    void HideHealth(bool instant);

    Ref<Object> target;                      ///< what it walks to, turns to and strikes at
    bool targetInRange = false;
    bool isDead = false, isCombating = false;
    bool isPunchable = false;                ///< bare hands hurt it
    bool _canFlinched = false;               ///< the next hit interrupts it
    int _attackType = 0;                     ///< 1: a heavy blow
    bool _isAttackTypeSet = false;           ///< and it hasn't landed yet
    float _timer = 0;                        ///< seconds; one countdown for all states
    int maxHealth = 0, health = 0, damage = 0, heavyDamage = 0, healPerSec = 0;

  private:
    bool IsBoss() const { return stat && stat->isBoss; }
    float attackSpeed = 1, attackInterval = 1;
};
