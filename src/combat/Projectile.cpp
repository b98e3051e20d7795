/*
 * Moves a thrown thing along a straight line and reports once whether it hit or missed. The
 * velocity is fixed at launch from where the target stands then. Each frame moves the object first
 * and then tests it, and a target that has vanished counts as a miss.
 */
#include "combat/Projectile.h"

#include "engine/render/ParticleEmitter.h"

DESCRIBE(Projectile) {
    FIELDS(visual, despawnParticle, spin);
}

void Projectile::ShotProjectile(const Shot& shot, Landed onHit, Landed onMiss) {
    _shot = shot;
    onHitTarget = std::move(onHit);
    onMissTarget = std::move(onMiss);
    Launch(shot.from, shot.target->Position(), shot.speed, shot.yOffset);
}

void Projectile::Launch(Vec3 from, Vec3 to, float speed, float yOffset) {
    // The offset is added after normalising, so it also speeds up the flight: on a level aim an
    // offset of 1 gives about 1.41 times the speed.
    velocity = (Normalized(to - from) + kUp * yOffset) * speed;
    object()->SetPosition(from);
    if (visual) visual->SetActive(true);
    _isShooted = true;
}

void Projectile::OnUpdate() {
    if (!_isShooted) return;
    object()->SetPosition(object()->Position() + velocity * Time::Delta());
    if (visual && spin != Vec3(0)) visual->Rotate(spin * Time::Delta());
    Fly();
}

/// Its range ends before it hits.
void Projectile::Fly() {
    Vec3 at = object()->Position();
    if (GroundDistance(_shot.from, at) > _shot.maxTravelDistance || !_shot.target) {
        if (despawnParticle) despawnParticle->Play();
        return End(onMissTarget);
    }
    constexpr float kHits = 0.5f;  // metres
    if (GroundDistance(_shot.target->Position(), at) < kHits) End(onHitTarget);
}

void Projectile::End(const Landed& landed) {
    // The copy is needed because landed refers to a member that the reset clears. Resetting before
    // the call lets the callback shoot this projectile again.
    Landed call = landed;
    ResetProjectile();
    if (call) call();
}

void Projectile::ResetProjectile() {
    if (visual) visual->SetActive(false);
    onHitTarget = onMissTarget = nullptr;
    _isShooted = false;
}
