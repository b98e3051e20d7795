#pragma once

#include "player/buffs/PlayerBuffBaseClass.h"

namespace engine {
class ParticleEmitter;
}

/// Clean hands: one punch is enough. It counts from when the hands are washed.
class PlayerBuff1HitPunch : public PlayerBuffBaseClass {
    COMPONENT(PlayerBuff1HitPunch, PlayerBuffBaseClass);

  public:
    static constexpr float kWashing = 3;  ///< seconds
    std::vector<Ref<Object>> soapParticle;

    void OnStart() override;
    void ActivateBuff(float duration) override;
    void DeactivateBuff() override;

  private:
    std::vector<Ref<ParticleEmitter>> particles;
    int washed = -1;  ///< the call at the end of the washing
};

/// Faster on foot, by buffValuePercentage.
class PlayerBuffMoveSpeed : public PlayerBuffBaseClass {
    COMPONENT(PlayerBuffMoveSpeed, PlayerBuffBaseClass);

  public:
    void ActivateBuff(float duration) override;
    void DeactivateBuff() override;
};
