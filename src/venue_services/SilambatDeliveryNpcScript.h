// The courier of the online shops: carries a parcel to the box, puts it down and walks back. He shows the service at
// work; what was ordered comes without him.
#pragma once

#include "core/simpleFSM.h"
#include "engine/World.h"

using namespace engine;
class NPCAnimatorControllerScript;
class Walker;

ENUM(SilambatDeliveryNPCState, WalkToDeliveryPoint = 0, WalkToDespawn = 1);

class SilambatDeliveryNpcScript : public Component {
    COMPONENT(SilambatDeliveryNpcScript, Component);

  public:
    Ref<Object> boxModel;  ///< shown on the way there

    /// Gone at once when there is no way.
    void Spawned(const Ref<Object>& spawnPoint, const Ref<Object>& deliveryPoint);
    void Despawn();

  protected:
    void OnUpdate() override;

  private:
    void WalkTo(const Ref<Object>& place, SilambatDeliveryNPCState state);
    void GiveUp();

    simpleFSM<SilambatDeliveryNPCState> _fsm;
    Ref<Object> despawnPoint;
    Ref<Walker> walker;
};

/// Sends a courier whenever something that was ordered has arrived.
class CourierCaller : public Component {
    COMPONENT(CourierCaller, Component);

  public:
    Asset<Template> courier;
    Ref<Object> comesFrom, deliveryPoint;

  protected:
    void OnStarted() override;
    void OnUpdate() override;

  private:
    bool isWatching = false;  ///< what lay there when the game was left came with an earlier courier
    int ready = 0;         ///< things that lay there at the last look
    Ref<Object> onTheWay;  ///< one courier at a time
};
