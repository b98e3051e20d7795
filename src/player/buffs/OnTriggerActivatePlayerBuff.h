// Things in the world that do the player good.
#pragma once

#include "interaction/TriggerEventBaseClass.h"
#include "player/PlayerHold.h"
#include "player/buffs/PlayerBuffBaseClass.h"

namespace engine {
class ParticleEmitter;
}

class OnTriggerActivatePlayerBuff : public TriggerEventBaseClass {
    COMPONENT(OnTriggerActivatePlayerBuff, TriggerEventBaseClass);

  public:
    PlayerBuffTypeEnum buffToActivate = PlayerBuffTypeEnum::OneHitPunch;
    SoundName sfxAudioID;  ///< heard from its place

    void Execute() override;

  protected:
    void PlaySound() const;
};

class OnTriggerBuffToilet : public OnTriggerActivatePlayerBuff {
    COMPONENT(OnTriggerBuffToilet, OnTriggerActivatePlayerBuff);

  public:
    float buffDuration = 0;                ///< seconds; 0: the buff's own
    float fadeToBlackDur = 0.5f;           ///< seconds
    std::vector<std::string> rumahScenes;  ///< the only scenes where it works

    void Execute() override;
};

class OnTriggerBuffWastafel : public OnTriggerActivatePlayerBuff {
    COMPONENT(OnTriggerBuffWastafel, OnTriggerActivatePlayerBuff);

  public:
    float buffDuration = 0;                ///< seconds; 0: the buff's own
    Ref<Object> waterParticle;
    std::vector<std::string> rumahScenes;  ///< the only scenes where it works; empty: everywhere

    void Execute() override;

  protected:
    void OnStarted() override;

  private:
    std::vector<Ref<ParticleEmitter>> particles;
    PlayerHold washing;
};
