// Somebody who fights with a player's own means: looks with the mouse, walks, runs, swings the bat, guards and parries.
// What happens in front of them they notice a moment later, and they don't answer everything.
//
//     Fighter fighter(Fighter::kDecent);
//     RunUntil([&] { fighter.Play(*boss); return boss->IsDead(); }, 180);
#pragma once

#include "combat/AOETargetVisual.h"
#include "combat/BossBaseClass.h"
#include "combat/EnemyPreman.h"
#include "combat/Projectile.h"
#include "engine/input/Input.h"
#include "engine/Random.h"
#include "engine/render/Camera.h"
#include "interaction/tools/BaseballBat.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerScript.h"

struct FightingHabits {
    float notices = 0.3f;     ///< seconds until something is noticed
    float swingsEvery = 0.65f;  ///< seconds
    int guards = 0;           ///< of a hundred blows that are on their way
    int parries = 0;          ///< of a hundred of those guarded
    bool stepsAside = false;  ///< from what is announced
};

class Fighter {
  public:
    static constexpr FightingHabits kDecent{.guards = 80, .parries = 70, .stepsAside = true};
    static constexpr FightingHabits kCareless{};

    explicit Fighter(const FightingHabits& habits) : habits(habits) {}
    ~Fighter() { LetGo(); }

    /// One frame of a fight. The nearest opponent that still stands is the best choice.
    void Play(EnemyBaseClass& enemy) {
        now += Time::Delta();
        swingIn -= Time::Delta();
        Vec3 eye = Camera::Main()->object()->Position(), way = enemy.object()->Position() - eye;
        LookAt(eye, enemy.object()->Position() + kUp * 1.2f);
        bool isAttacking = false, isHeavy = false, isInvincible = enemy.invincible, isDizzy = false, isAnnouncing = false;
        if (auto boss = dynamic_cast<BossBaseClass*>(&enemy)) {
            isAttacking = boss->State() == BossState::Punching || boss->State() == BossState::HeavyPunching ||
                          boss->State() == BossState::ShotProjectile;
            isHeavy = boss->State() == BossState::HeavyPunching;
            isDizzy = boss->State() == BossState::Stunned;
            isInvincible = isInvincible || boss->State() == BossState::ApplyBuff || boss->State() == BossState::Charging;
            isAnnouncing = boss->State() == BossState::ChargingAbility || boss->State() == BossState::Charging;
        } else if (auto thug = dynamic_cast<EnemyPreman*>(&enemy)) {
            isAttacking = thug->State() == EnemyState::Punching || thug->State() == EnemyState::HeavyPunching;
            isHeavy = thug->State() == EnemyState::HeavyPunching;
        }
        float away = std::hypot(way.x, way.z);
        Move(enemy, away, isInvincible, isAnnouncing);
        Strike(away, Noticed(isAttacking), isHeavy, isInvincible && !isDizzy);
    }
    void LetGo() {
        Input::SetAxis("Movement", Vec2(0));
        Input::SetAxis("Mouse Look", Vec2(0));
        Input::Release("Sprint");
    }

    /// With the mouse, as far as one frame allows.
    static void LookAt(Vec3 eye, Vec3 at) {
        constexpr float kPixels = 1.2f;  // for each degree that is missing
        auto yaw = [](Vec3 way) { return glm::degrees(std::atan2(way.x, way.z)); };
        auto pitch = [](Vec3 way) { return glm::degrees(std::atan2(way.y, std::hypot(way.x, way.z))); };
        Vec3 is = Camera::Main()->object()->Forward(), wanted = at - eye;
        Input::SetAxis("Mouse Look", Vec2(std::remainder(yaw(wanted) - yaw(is), 360.f), pitch(wanted) - pitch(is)) * kPixels);
    }

  private:
    /// A change is seen only after a while; each blow is answered or not as a whole.
    bool Noticed(bool isAttacking) {
        if (isAttacking && attackSince < 0) {
            attackSince = now;
            answersBlow = Random::Range(0, 100) < habits.guards;
            parriesBlow = Random::Range(0, 100) < habits.parries;
        }
        if (!isAttacking) attackSince = -1;
        return isAttacking && now - attackSince > habits.notices;
    }

    /// Up to the enemy; out of rings; to the side of what flies or rushes; away from who can't be hurt.
    void Move(EnemyBaseClass& enemy, float away, bool isInvincible, bool isAnnouncing) {
        constexpr float kArm = 2, kKeepsAway = 5;  // metres
        Vec2 steps(0);
        bool runs = false;
        if (away > kArm) steps.y = 1;
        if (habits.stepsAside) {
            bool isFlying = std::ranges::any_of(World::Current().FindAll<Projectile>(), [](auto& one) { return one->IsFlying(); });
            if (!isFlying) thrownAt = now;
            bool isShotAt = now - thrownAt > habits.notices;
            if (isInvincible && away < kKeepsAway) steps = {0.6f, -1};
            if (isAnnouncing || isShotAt) steps.x = 1;
            runs = isAnnouncing;
            for (const Ref<AOETargetVisual>& ring : World::Current().FindAll<AOETargetVisual>()) {
                if (!ring->IsActive()) continue;
                Vec3 out = Camera::Main()->object()->Position() - ring->object()->Position();
                out.y = 0;
                if (Length(out) > ring->Radius() + 0.4f) {
                    if (Length(out) < ring->Radius() + 1.2f && steps.y > 0) steps.y = 0;
                    continue;
                }
                if (Length(out) < 0.1f) out = Camera::Main()->object()->Right();
                out = Normalized(out);
                const Object& eye = *Camera::Main()->object();
                steps = {glm::dot(out, eye.Right()), glm::dot(out, Normalized(Vec3(eye.Forward().x, 0, eye.Forward().z)))};
                runs = true;
            }
        }
        (void)enemy;
        Input::SetAxis("Movement", steps);
        runs ? Input::Hold("Sprint") : Input::Release("Sprint");
    }

    void Strike(float away, bool isBlowComing, bool isHeavy, bool isInvincible) {
        constexpr float kReach = 3.2f;       // metres
        constexpr float kHeavyTakes = 0.3f;  // seconds more until it arrives: who parries at once is too early
        Ref<Object> held = PlayerScript::Instance()->pickupScript->GetCurrHeldItem();
        Ref<BaseballBat> bat = held ? held->Get<BaseballBat>() : nullptr;
        if (bat && isBlowComing && answersBlow) {
            if (bat->isBlocking()) {
                if (parriesBlow && now - attackSince > habits.notices + (isHeavy ? kHeavyTakes : 0)) Input::Press("Fire");
            } else {
                Input::Press("Fire Alternative");
            }
            return;
        }
        if (bat && bat->isBlocking()) return;
        if (away > kReach || isInvincible || swingIn > 0) return;
        Input::Press("Fire");
        swingIn = habits.swingsEvery;
    }

    FightingHabits habits;
    float now = 0, swingIn = 0, attackSince = -1, thrownAt = 0;
    bool answersBlow = false, parriesBlow = false;
};
