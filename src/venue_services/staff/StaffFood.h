// The cook: takes the order of a customer who waits for food, lets the machines cook all of it, brings it,
// and goes back to the post, taking the next customer on the way.
#pragma once

#include "venue/customers/CustomerFoodOrder.h"
#include "venue_services/staff/LanoraStaffBaseClass.h"

class CustomerScript;
class FoodMachineScript;

ENUM(StaffFoodStateEnum, Idle = 0, WalkToFoodMachine = 1, Cooking = 2, WalkToServe = 3, Serving = 4,
     WalkToIdle = 5, IdleInactive = 6);

class StaffFood : public StaffWithStates<StaffFoodStateEnum> {
    COMPONENT(StaffFood, LanoraStaffBaseClass);

  public:
    std::vector<Asset<BuildSystem::BuildItem>> servableFoodItems;
    float servingDur = 1.5f;  ///< seconds to hand the food over

    /// Somebody waits for food, or a machine works again.
    void CheckAndStartServeCustomer();
    /// A machine made a dish for the cook.
    void FoodMachineDoneInteract(const Asset<BuildSystem::BuildItem>& foodItem);
    /// Drops the order: it is served, the customer is gone, or the machine was replaced.
    void CustLeaveQueueListener();

  protected:
    void InitFSM() override;
    void LookForWork() override { CheckAndStartServeCustomer(); }

  private:
    void CheckAndInteractWithFoodMachine();
    bool GoToNextMachine();
    void WalkToServeUpdate();
    void ServingUpdate();

    Ref<CustomerScript> custToServe;
    std::vector<Ref<FoodMachineScript>> foodMachineTargetList;  ///< still to visit
    Ref<FoodMachineScript> machine;                             ///< the one of them in use
    std::vector<FoodStaffHeldFood> heldFoodItems;
};
