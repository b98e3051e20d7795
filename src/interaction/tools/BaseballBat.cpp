/*
 * Swings, guards and parries, with the animation clips deciding when each action ends. A swing
 * does its damage only when its clip calls AnimEventDoneInteract, which looks for something to hit
 * at that moment. SecondaryInteract raises a guard that OnUpdate drops when its time is up, and
 * Interact during the guard turns it into a parry. Guard and parry share _timer, so starting a
 * parry restarts the count. An enemy's strike comes in through DoParryOrBlock, which reads these
 * flags and calls at most one of the three callbacks.
 */
#include "interaction/tools/BaseballBat.h"

#include "combat/SlowMotionManager.h"
#include "core/sound/AudioManager.h"
#include "engine/animation/Animator.h"
#include "engine/animation/CameraBrain.h"
#include "engine/physics/Collider.h"
#include "engine/render/Camera.h"
#include "engine/render/ParticleEmitter.h"
#include "interaction/tools/TargetInteractablePickableBaseClass.h"
#include "player/HitFinder.h"
#include "player/IPunchableObject.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerScript.h"
#include "venue_services/SkillManager.h"

DESCRIBE(BaseballBat) {
    FIELDS(damage, damageReduction, returnDamagePercentage, slowmotionEffect, useSlowmotion, blockFX, parryFX, hitFX,
           hitLayer, hitRadius, _blockDuration, _parryTreshold, blockAnimParam, hitAnimParam, parryAnimParam, idleAnimParam);
    OPERATIONS(AnimParryDone);
}

namespace {

// Solid and not punchable, neither itself nor through a parent. A missing collider counts as no
// wall.
bool IsTembok(const Ref<Collider>& collider) {
    return collider && !collider->IsTrigger() && !collider->object()->GetInParents<IPunchableObject>();
}

void ShowAt(const Ref<ParticleEmitter>& effect, Vec3 point) {
    if (!effect) return;
    effect->object()->SetPosition(point);
    effect->Play();
}

}  // namespace

// The skill is a percentage on top, and none counts as 0. With damage 10 and skill 25 this is 3 *
// 10 * 1.25 = 37.5, rounded to 38.
int BaseballBat::batDamage() const {
    constexpr float kHit = 3;
    float skill = SkillManager::Percentage(SkillStatBuffTypeEnum::Damage).value_or(0);
    return int(std::lround(kHit * float(damage) * (1 + skill / 100)));
}

// A skill above 0 replaces the bat's own percentage and is not added to it.
float BaseballBat::ReturnDamagePercentage() const {
    float skill = PlayerScript::HasInstance() ? PlayerScript::Instance()->parryDmgReturnSkillBuff : 0;
    return skill > 0 ? skill : returnDamagePercentage;
}

void BaseballBat::Interact() {
    if (isInteracting) return;
    isInteracting = true;
    if (!_isSecondaryInteracting) {
        anim->Fire(hitAnimParam);
        return;
    }
    // The guard gives way to the parry, so DoParryOrBlock finds only one of them set.
    // _blockTimerCountdown stays on from the guard, because OnUpdate must go on counting to
    // measure the parry.
    anim->TurnOff(blockAnimParam);
    anim->Fire(parryAnimParam);
    anim->Set("ParryStatus", 0);
    _timer = 0;
    _isBlocking = false;
    _isParry = true;
}

void BaseballBat::SecondaryInteract() {
    if (isInteracting || _isSecondaryInteracting) return;
    _isSecondaryInteracting = true;
    anim->TurnOn(blockAnimParam);
    _timer = 0;
    _blockTimerCountdown = _isBlocking = true;
}

// Counts for guard and parry alike, but only a guard is ended here. With a _blockDuration of 2, it
// drops in the first frame that brings _timer to 2 or more, and clearing _isSecondaryInteracting
// lets it be raised again.
void BaseballBat::OnUpdate() {
    MultiInteractablePickableWithAnimRaycastBaseClass::OnUpdate();
    if (!_blockTimerCountdown || _timer > _blockDuration) return;
    _timer += Time::Delta();
    if (_timer < _blockDuration || !_isBlocking) return;
    anim->TurnOff(blockAnimParam);
    _blockTimerCountdown = _isBlocking = false;
    AnimEventDoneSecondaryInteract();
}

// The base clears both interacting flags and this clears the bat's own, so a bat put away in
// mid-guard doesn't come back guarding.
void BaseballBat::OnEnabled() {
    MultiInteractablePickableWithAnimRaycastBaseClass::OnEnabled();
    _isBlocking = _isParry = _blockTimerCountdown = false;
    if (anim && currentlyHeld) anim->TurnOn(idleAnimParam);
}

void BaseballBat::SetCurrentlyHeld(bool isHeld) {
    MultiInteractablePickableWithAnimRaycastBaseClass::SetCurrentlyHeld(isHeld);
    if (anim) anim->Set(idleAnimParam, isHeld);
}

// Replaces the base's version, so destroyAfterInteract plays no part here. A parry's clip comes
// through here too and can therefore hit as well.
void BaseballBat::AnimEventDoneInteract() {
    CheckRaycastAndInteract();
    isInteracting = false;
}

void BaseballBat::AnimParryDone() {
    _isParry = _blockTimerCountdown = _isSecondaryInteracting = isInteracting = false;
}

// The effect needs a point in front of the player and is left out when the cast finds none; the
// sound plays either way, at the bat.
void BaseballBat::ShowStrike(const Ref<ParticleEmitter>& effect, const char* sound) {
    if (Hit hit = Cast(hitLayer)) ShowAt(effect, hit.point);
    AudioManager::Instance()->PlaySFXAtPoint(sound, object()->Position());
}

void BaseballBat::DoParryOrBlock() {
    Strike chosen;
    if (_isParry) {
        // With a threshold of 0.5, a strike 0.3 seconds after the button is parried; one at 0.6
        // goes to onUnsuccessParry, even though the parry clip still runs.
        if (_timer < _parryTreshold) {
            anim->Set("ParryStatus", 1);
            ShowStrike(parryFX, "Bat_Parry");
            if (useSlowmotion && slowmotionEffect) slowmotionEffect->SlowDownTime(0);
            chosen = onSuccessParry;
        } else {
            chosen = onUnsuccessParry;
        }
    } else if (_isBlocking) {
        ShowStrike(blockFX, "Bat_Block");
        chosen = onBlock;
    }
    if (!chosen) return;
    // Cleared before the call, so that callbacks set from within it for a next strike are not
    // wiped, and the two that were not chosen can't answer a later one.
    onSuccessParry = onUnsuccessParry = onBlock = nullptr;
    chosen(*this);
}

/// What the bat meets first: what is aimed at, else whatever is near enough to the line of sight.
void BaseballBat::CheckRaycastAndInteract() {
    if (!PlayerScript::HasInstance()) return;
    Ref<PlayerScript> player = PlayerScript::Instance();
    if (player->playerHealth->healthPoint() <= 0) return;
    Hit aimed = Cast(hitLayer);
    if (auto target = TargetOf(aimed)) return HitTarget(target, aimed.point);
    if (Ref<IPunchableObject> other = FindHit<IPunchableObject>(aimed)) {
        if (other->HitByBat(batDamage())) ShowHit(aimed.point);
        return;
    }

    Ref<PickupPlaceScript> hand = player->pickupScript;
    const Object& eye = *hand->playerCamera->object();
    // The sweep needs a real length, so the hand's own distance is looked up here; Reach() would
    // give -1.
    float reach = overrideDefaultRaycastDist ? customRaycastDist : hand->raycastDist;
    // The sphere forgives a near miss of the exact aim. The first target or punchable object in
    // the list ends the search, even if a wall keeps it from being hit, so one swing strikes one
    // thing at most.
    for (const Hit& hit : Physics::CastSphereAll(eye.Position(), hitRadius, eye.Forward(), reach, hitLayer, Triggers::Include)) {
        // At distance 0 the hit's point is not used; the collider's point closest to the eye
        // stands in for it.
        Vec3 aim = hit.distance > 0 ? hit.point : hit.collider->ClosestPoint(eye.Position());
        if (auto target = TargetOf(hit)) {
            if (!IsWallBefore(*target->object(), eye.Position(), aim)) HitTarget(target, aim);
            return;
        }
        if (Ref<IPunchableObject> other = FindHit<IPunchableObject>(hit)) {
            if (!IsWallBefore(*hit.object, eye.Position(), aim) && other->HitByBat(batDamage())) ShowHit(aim);
            return;
        }
        // A wall met on the way stops the sweep. One at distance 0 is passed over, so standing
        // against a wall doesn't block the swing.
        if (hit.distance > 0 && IsTembok(hit.collider)) return;
    }
}

// Looks along the line from the eye to the point of the hit. Things on the layer CustAndPed are
// left out, so they don't shield what is behind them. A collider above or below the target in its
// own hierarchy doesn't count as a wall either.
bool BaseballBat::IsWallBefore(const Object& target, Vec3 eye, Vec3 aim) const {
    LayerMask people = LayerMask::Named({"CustAndPed"});
    Hit between = Physics::CastLine(eye, aim, hitLayer.Without(people));
    return between && !between.object->IsChildOf(&target) && !target.IsChildOf(between.object.Get()) &&
           IsTembok(between.collider);
}

void BaseballBat::HitTarget(const Ref<TargetInteractablePickableBaseClass>& target, Vec3 point) {
    target->Interacted(batDamage());
    ShowHit(point);
}

void BaseballBat::ShowHit(Vec3 point) {
    ShowAt(hitFX, point);
    AudioManager::Instance()->PlaySFX("bat-bonk");
    CameraBrain::Shake(point, 0.02f, 6, 0.18f);
}
