#pragma once

#include "core/simpleFSM.h"
#include "engine/World.h"
#include "player/IPunchableObject.h"
#include "venue_services/gameshop/GameShopManager.h"

class CustomerCanvasScript;
class NPCAnimatorControllerScript;
class Walker;

/// A guest of the game shop: queues with an order in mind, pays when served, and leaves angry after a while.
class GameShopCustomer : public Component, public IPunchableObject {
    COMPONENT(GameShopCustomer, Component);

  public:
    CLASS_ENUM(CustomerState, Idle = 0, WalkToDestination = 1, WaitingForOrder = 2, WalkToSpawn = 3);

    Ref<CustomerCanvasScript> customerCanvas;
    float patienceDuration = 90;  ///< seconds in the queue

    std::vector<CustomerGameShopOrder> orderList;

    void Spawn(const Ref<Object>& spawnPoint, const Ref<Object>& queueSpot);
    void SetQueuePos(const Ref<Object>& spot);
    bool IsQueing() const { return _fsm.currentstate == CustomerState::WaitingForOrder; }
    /// Once. useCanvas: it shows how it feels.
    void CustomerLeave(bool isAngry, bool useCanvas);
    /// Takes no notice, though a mighty fist is felt.
    bool Punched(bool is1HitPunch) override { return is1HitPunch; }

  protected:
    void OnUpdate() override;

  private:
    void Wait();
    void ShowResult(bool isAngry);

    simpleFSM<CustomerState> _fsm;
    Ref<Walker> walker;
    Ref<NPCAnimatorControllerScript> anim;
    Ref<Object> spawnPoint, queuePos;
    float patienceCounter = 0;
};
