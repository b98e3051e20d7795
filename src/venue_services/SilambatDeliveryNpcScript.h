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

/// Sends a courier in time to be there when something that was ordered arrives. What arrives sooner than he can walk
/// comes without him.
class CourierCaller : public Component {
    COMPONENT(CourierCaller, Component);

  public:
    Asset<Template> courier;
    Ref<Object> comesFrom, deliveryPoint;
    float walkDuration = 30;  ///< seconds from one to the other

  protected:
    void OnUpdate() override;

  private:
    std::vector<int64_t> brought;  ///< entries of the delivery list that have had their courier
    Ref<Object> onTheWay;          ///< one courier at a time
};
