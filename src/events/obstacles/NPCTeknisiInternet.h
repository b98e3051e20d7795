#pragma once

#include "events/obstacles/BaseObstacleNPC.h"

namespace engine {
class AudioSource;
}

/// Mends the internet: walks to the router, works there, and leaves. Hitting him does nothing.
class NPCTeknisiInternet : public BaseObstacleNPC {
    COMPONENT(NPCTeknisiInternet, BaseObstacleNPC);

  public:
    bool IsHarmless() const override { return true; }
    Ref<AudioSource> fixingAudio;
    Ref<ParticleEmitter> fixingParticle;

  protected:
    void SpawnNPC() override;

  private:
    void WalkToDestinationUpdate();
    void DoingActionEnter();
    void DoingActionUpdate();

    float fixingDuration = 0;  ///< seconds: as long as his motion
};
