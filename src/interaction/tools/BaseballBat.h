// The baseball bat: hits, guards, and from the guard parries.
//
// An enemy whose strike lands while the player guards or parries sets the three callbacks and lets the bat decide:
//     bat->onSuccessParry = [this](BaseballBat& bat) { TakeDamage(bat.batDamage() ...); };
//     bat->DoParryOrBlock();
// Its clips must call AnimEventDoneInteract at the end of every swing and parry, and AnimParryDone at that of a parry.
#pragma once

#include "interaction/tools/MultiInteractablePickableWithRaycastBaseClass.h"

namespace engine {
class ParticleEmitter;
}
class SlowMotionManager;

class BaseballBat : public MultiInteractablePickableWithAnimRaycastBaseClass {
    COMPONENT(BaseballBat, MultiInteractablePickableWithAnimRaycastBaseClass);

  public:
    // --- settings
    int damage = 0;                      ///< a hit does three times as much
    int damageReduction = 0;             ///< percent of a guarded strike that still hurt
    float returnDamagePercentage = 0;    ///< of a hit, given back by a parry; a skill may replace it
    Ref<SlowMotionManager> slowmotionEffect;
    bool useSlowmotion = false;          ///< on a parry
    Ref<ParticleEmitter> blockFX, parryFX, hitFX;
    LayerMask hitLayer = LayerMask::All().Without({layer::kHeld, layer::kPlayer, layer::kGhost});
    float hitRadius = 0.5f;              ///< metres
    float _blockDuration = 2;            ///< seconds that the guard holds
    float _parryTreshold = 0.5f;         ///< seconds after the button in which a parry works
    std::string blockAnimParam = "isBlocking", hitAnimParam = "Hit", parryAnimParam = "Parry", idleAnimParam = "isIdle";

    using Strike = std::function<void(BaseballBat&)>;
    Strike onSuccessParry, onUnsuccessParry, onBlock;  ///< for one strike

    bool isBlocking() const { return _isBlocking; }
    bool isParry() const { return _isParry; }
    int batDamage() const;  ///< of a hit, with the player's skill
    float ReturnDamagePercentage() const;
    void DoParryOrBlock();

    void Interact() override;            ///< from the guard: a parry
    void SecondaryInteract() override;   ///< the guard
    void SetCurrentlyHeld(bool isHeld) override;
    void CheckRaycastAndInteract() override;
    void SecondaryCheckRaycastAndInteract() override {}
    void AnimEventDoneInteract() override;
    void AnimEventDoneSecondaryInteract() override { _isSecondaryInteracting = false; }
    void AnimParryDone();

  protected:
    void OnEnabled() override;
    void OnUpdate() override;

  private:
    void HitTarget(const Ref<TargetInteractablePickableBaseClass>& target, Vec3 point);
    void ShowHit(Vec3 point);
    bool IsWallBefore(const Object& target, Vec3 eye, Vec3 aim) const;
    void ShowStrike(const Ref<ParticleEmitter>& effect, const char* sound);

    bool _isBlocking = false, _isParry = false;
    float _timer = 0;                    ///< seconds since the guard or the parry began
    bool _blockTimerCountdown = false;
};
