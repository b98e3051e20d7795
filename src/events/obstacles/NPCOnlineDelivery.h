#pragma once

#include "events/obstacles/BaseObstacleNPC.h"
#include "items/chests/ItemDropChances.h"

/// The delivery man. A fist doesn't stop him; a bat does, and on his way in he loses something then.
class NPCOnlineDelivery : public BaseObstacleNPC {
    COMPONENT(NPCOnlineDelivery, BaseObstacleNPC);

  public:
    float itemSpawnForce = 2;         ///< upward impulse of what he drops
    ItemDropChances itemDropChances;
    Ref<Object> itemSpawnPos;

    bool HitByBat(int damage) override;
    bool IsHarmless() const override { return true; }

  protected:
    void SpawnNPC() override;
    void OnZeroHP() override;
    void KnockedOut() override { manager->EventComplete(); }

  private:
    void DropItem();
    float talkDuration = 0;           ///< seconds
};
