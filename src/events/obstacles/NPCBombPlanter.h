#pragma once

#include "events/obstacles/BaseObstacleNPC.h"

namespace engine {
class AudioSource;
}
class EventObstacleBombPlanter;
class PCTableScript;

/// Sneaks to a computer, hides his bomb and runs off.
class NPCBombPlanter : public BaseObstacleNPC {
    COMPONENT(NPCBombPlanter, BaseObstacleNPC);

  public:
    Ref<AudioSource> bomberAudio;  ///< he can be heard before he is seen

    bool IsHuntedByGuard() const override { return true; }

  protected:
    void SpawnNPC() override;
    void OnPunch() override;
    void OnZeroHP() override { OnPunch(); }
    void KnockedOut() override;

  private:
    EventObstacleBombPlanter& Sender() const;
    Ref<PCTableScript> SelectTargetCPU() const;
    void PlantingBombEnter();
    void PlantingBombUpdate();
    void RunOff();
    void AbortAction();  ///< the desk is gone, or there was none

    Ref<PCTableScript> targetPC;
    float plantingBombDuration = 0;  ///< seconds
};
