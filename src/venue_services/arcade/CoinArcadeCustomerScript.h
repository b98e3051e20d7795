/*
 * Declares the arcade guest, who enters through Spawned on foot or SpawnedOnPC already seated, and
 * whose state then decides what OnUpdate does.
 */
#pragma once

#include "engine/World.h"

class CoinArcadeMachineScript;
class CustomerCanvasScript;
class NPCAnimatorControllerScript;
class Walker;
using namespace engine;

/// A guest of the coin arcade: walks to a machine, plays, pays it, and goes.
class CoinArcadeCustomerScript : public Component {
    COMPONENT(CoinArcadeCustomerScript, Component);

  public:
    CLASS_ENUM(CustomerState, WalkToPC = 0, OnPC = 1, WalkToDespawn = 4);

    Ref<CustomerCanvasScript> canvas;
    int customerGroupIdx = 0;
    // Goes into the machine's save text and is handed back to the manager to restore the guest.
    std::string customerID;

    void Spawned(const Ref<CoinArcadeMachineScript>& machine, const Ref<Object>& exit);
    void SpawnedOnPC(const Ref<CoinArcadeMachineScript>& machine, const Ref<Object>& exit);
    // The billing is the time paid for, which also selects the price; the bonus is in coins.
    void CustomerDonePakeSetup(float billing, float bonus);
    /// Without paying.
    void BikinExit();

  protected:
    void OnUpdate() override;

  private:
    void Begin(const Ref<CoinArcadeMachineScript>& machine, const Ref<Object>& exit);
    void Play();
    CustomerState state = CustomerState::WalkToPC;
    // Can become null during a visit; he then leaves.
    Ref<CoinArcadeMachineScript> targetedSetup;
    Ref<Object> despawnPoint;
    Ref<Walker> walker;
    Ref<NPCAnimatorControllerScript> anim;
};
