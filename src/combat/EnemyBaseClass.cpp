/*
 * Holds what fighters share, while derived kinds decide when to use it. InitializeEnemy copies the
 * strength from stat, ChooseAttack and IsAttackDue time the next blow, and Strike settles it
 * against the player or his bat. A parry comes back through the virtual AttackParry, and lost
 * health ends in OnDead. The states of a kind share target and _timer, so entering one may
 * overwrite what another left there.
 */
#include "combat/EnemyBaseClass.h"

#include "combat/BuffManager.h"
#include "combat/EnemyBossHealthDisplay.h"
#include "characters/EnemyHealthDisplay.h"
#include "characters/RagdollController.h"
#include "characters/Walker.h"
#include "core/sound/AudioManager.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "engine/Random.h"
#include "interaction/tools/BaseballBat.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerScript.h"
#include "player/controller/Player.h"
#include "ui/GameUIScreensManager.h"

DESCRIBE(EnemyBaseClass) {
    FIELDS(stat, turnRate, distanceToTarget, heavyAttackChance, despawnDelay,
           walker, healthDisplay, hitBox, buffManager, ragdollController);
    OPERATIONS(InitializeEnemy, AttackTarget, TakeDamage, TeleportToPos, SetInvincible);
}

/// What sits on its own object needs no naming.
void EnemyBaseClass::OnLoaded() {
    if (!walker) walker = Get<Walker>();
    if (!hitBox) hitBox = Get<Collider>();
    if (!buffManager) buffManager = Get<BuffManager>();
    // A buff manager that names nobody serves the enemy on whose object it sits.
    if (buffManager && !buffManager->buffedTarget) buffManager->buffedTarget = this;
    if (!ragdollController) ragdollController = Get<RagdollController>();
    if (!healthDisplay) healthDisplay = object()->GetInChildren<EnemyHealthDisplay>(true);
}

void EnemyBaseClass::InitializeEnemy(bool reset) {
    isPunchable = false;
    // Without a stat the numbers stay as they are and no bar is touched.
    if (!stat) return;
    maxHealth = health = stat->healthPoint;
    damage = stat->baseDamage;
    heavyDamage = stat->heavyDamage;
    healPerSec = stat->healPerSecond;
    attackSpeed = stat->attackSpeed;
    attackInterval = stat->attackInterval;
    if (stat->isBoss) {
        Ref<EnemyBossHealthDisplay> bar = GameUIScreensManager::Instance()->bossHealthHUD;
        bar->SetBossHP(health, stat->enemyName);
        reset ? bar->HideHealth(false) : bar->DisplayHealth();
    } else if (healthDisplay) {
        healthDisplay->SetHP(float(maxHealth));
        healthDisplay->HideHealth(true);
    }
}

void EnemyBaseClass::TakeDamage(int value) {
    if (!isCombating) return;
    // Held at 0, so the test below is exact: 3 health and a blow of 5 leave 0. A further call at 0
    // would reach OnDead again, which EnemyPreman prevents by asking isDead first.
    health = std::max(0, health - value);
    if (IsBoss()) {
        GameUIScreensManager::Instance()->bossHealthHUD->UpdateBossHealthUI(health);
    } else if (healthDisplay) {
        healthDisplay->UpdateHealthUI(float(health));
    }
    if (health == 0) OnDead();
}

void EnemyBaseClass::ShowHealth() {
    if (IsBoss()) {
        GameUIScreensManager::Instance()->bossHealthHUD->DisplayHealth();
    } else if (healthDisplay) {
        healthDisplay->DisplayHealth();
    }
}

/// The HUD's bar stays until whoever began the fight takes it away.
void EnemyBaseClass::HideHealth(bool instant) {
    if (!IsBoss() && healthDisplay && healthDisplay->isHealthBarActive) healthDisplay->HideHealth(instant);
}

// --- walking

void EnemyBaseClass::SetDestinationToTarget(const Ref<Object>& to, bool run) {
    // Asked in each frame of a chase; this keeps the walker from starting over. It also means that
    // whoever sets target directly must stop the walker first, or the new target would never be
    // followed.
    if (target == to && walker->IsWalking()) return;
    target = to;
    walker->Follow(to, run);
}

void EnemyBaseClass::StopMoving() { walker->Stop(); }
/// Who stands is no agent any more: two would end up in one place, or in the player's face.
void EnemyBaseClass::StandAndFight() {
    constexpr float kRoom = 0.75f, kSpeed = 1.2f;  // metres, metres a second
    StopMoving();
    Vec3 here = object()->Position(), step(0), fromTarget = here - target->Position();
    fromTarget.y = 0;
    fromTarget = Normalized(fromTarget);
    // Backs off when too close: with a reach of 0.75 that is nearer than about 0.49 metres.
    if (DistanceTo(target) < distanceToTarget * 0.65f) step = fromTarget;
    for (const Ref<Collider>& one : Physics::OverlapSphere(here + kUp, kRoom, {object()->Layer()})) {
        Ref<EnemyBaseClass> other = one->Get<EnemyBaseClass>();
        if (!other || other == this || !other->isCombating) continue;
        // Round the target, to the side that is free.
        Vec3 sideways{fromTarget.z, 0, -fromTarget.x};
        // The sign tells on which side of the other it stands. With the target at the origin,
        // itself at (0, 0, 1) and the other at (0.3, 0, 1), sideways is (1, 0, 0) and side is
        // -0.3, so it steps towards negative x, away from him.
        float side = glm::dot(here - other->object()->Position(), sideways);
        // When both stand nearly in line, the ids decide. Each compares them the other way round,
        // so the two part instead of moving together.
        bool isRight = std::abs(side) > 0.01f ? side > 0 : object()->Id() < other->object()->Id();
        step += isRight ? sideways : -sideways;
    }
    // Neighbours on both sides cancel out, and then it stays where it is.
    if (Length(step) < 0.01f) return;
    step = Normalized(step);
    // The walls of an arena are put up for the fight, and the ground knows nothing of them.
    const Vec3 next = here + step * kSpeed * Time::Delta();
    if (!Physics::OverlapSphere(next + kUp, kRoom, {layer::kDefault}).empty()) return;
    // The navigation ground limits the step; the height stays its own.
    auto free = Navigation::Ray(here, next);
    if (free) object()->SetPosition({free->x, here.y, free->z});
}

void EnemyBaseClass::TeleportToPos(Ref<Object> place) { walker->Warp(place); }

void EnemyBaseClass::LookAtTarget(const Ref<Object>& at) {
    Vec3 way = at->Position() - object()->Position();
    way.y = 0;
    // Right above or below there is no direction to turn to.
    if (Length(way) < 0.001f) return;
    Quat wanted = LookRotation(way);
    // Turns by a share of what is left: at turnRate 2 a frame of 0.05 seconds takes a tenth. The
    // cap keeps a long frame from turning past the target.
    object()->SetRotation(glm::slerp(object()->Rotation(), wanted, std::min(1.f, Time::Delta() * turnRate)));
}

float EnemyBaseClass::DistanceTo(const Ref<Object>& other) const {
    Vec3 way = other->Position() - object()->Position();
    return std::hypot(way.x, way.z);
}

Ref<Object> EnemyBaseClass::ThePlayer() {
    return PlayerScript::Instance()->playerMovementScript->object();
}

bool EnemyBaseClass::IsPlayerDead() {
    return PlayerScript::Instance()->playerHealth->isDead();
}

// --- blows

float EnemyBaseClass::GetAttackTime() const {
    // An interval of 3 at speed 1.5 gives 2 seconds.
    return stat ? attackInterval / attackSpeed : 1;
}

void EnemyBaseClass::ChooseAttack() {
    if (_isAttackTypeSet) return;
    // At a chance of 30, a roll of 29 gives a heavy blow and 30 a plain one.
    _attackType = heavyAttackChance > float(Random::Range(0, 100)) ? 1 : 0;
    _isAttackTypeSet = true;
    _timer = GetAttackTime();
}

bool EnemyBaseClass::IsAttackDue() {
    // Flinching uses up the shared timer, so a blow still pending afterwards is due at once. With
    // none pending nothing is due.
    if (_timer <= 0) return _isAttackTypeSet;  // a flinch came in between
    _timer -= Time::Delta();
    return _timer <= 0;
}

/// Halves go to the even number.
static int PercentOf(float percent, int value) {
    // 50 percent of 5 gives 2, and 50 percent of 7 gives 4.
    return int(std::nearbyint(percent / 100 * float(value)));
}

void EnemyBaseClass::Strike(int value, const char* hitSound) {
    if (isDead) return;  // what it threw before still flies
    Ref<PlayerScript> player = PlayerScript::Instance();
    Ref<PlayerHealthSystem> playerHealth = player->playerHealth;
    Ref<Object> held = player->pickupScript->GetCurrHeldItem();
    Ref<BaseballBat> bat = held ? held->Get<BaseballBat>() : nullptr;
    if (!bat || !(bat->isBlocking() || bat->isParry())) {
        PlaySound(hitSound);
        return playerHealth->ReduceHealth(float(value), false);
    }
    // The bat decides how the blow ends, so the outcomes are handed over as callbacks. They
    // replace those of the blow before and must be in place when DoParryOrBlock runs.
    bat->onBlock = [playerHealth, value](BaseballBat& by) {
        playerHealth->ReduceHealth(float(PercentOf(float(by.damageReduction), value)), true);
    };
    bat->onUnsuccessParry = [playerHealth, value](BaseballBat&) { playerHealth->ReduceHealth(float(value), false); };
    bat->onSuccessParry = [self = Ref<EnemyBaseClass>(this)](BaseballBat& by) {
        // What comes back depends on the bat's damage, not on the blow's: 150 percent of 5 gives
        // 8.
        self->AttackParry(PercentOf(by.ReturnDamagePercentage(), by.batDamage()), by);
    };
    bat->DoParryOrBlock();
}

void EnemyBaseClass::AttackParry(int returned, BaseballBat&) {
    TakeDamage(returned);
}

void EnemyBaseClass::PlaySound(const std::string& sound) const {
    if (!sound.empty()) AudioManager::Instance()->PlaySFXAtPoint(sound, object()->Position());
}
