#pragma once

#include "events/obstacles/NPCThief.h"

/// Comes unseen and fast, appears beside the thing he wants, and takes a moment to steal it: then he can be hit.
class NPCNinjaThief : public NPCThief {
    COMPONENT(NPCNinjaThief, NPCThief);

  public:
    Ref<ParticleEmitter> appearParticle;
    float stealingDuration = 1;  ///< seconds

  protected:
    void SpawnNPC() override;
    void ItemChosen() override;
    void ReachedItem() override;

  private:
    void SpawningEnter();
    void StealingItemEnter();
    void StealingItemUpdate();

    float appearingDuration = 0;  ///< seconds: as long as the motion
};
