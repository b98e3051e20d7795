// The clerk of the game shop: fetches what the first guest in the queue ordered, line by line, and takes the money.
#pragma once

#include "venue_services/gameshop/GameShopManager.h"
#include "venue_services/staff/LanoraStaffBaseClass.h"

ENUM(StaffGameShopState, Idle = 0, WalkToShelf = 1, TakingProduct = 2, WalkToServe = 3, Serving = 4,
     IdleWaitingRestock = 5, IdleInactive = 6);

class StaffGameShop : public StaffWithStates<StaffGameShopState> {
    COMPONENT(StaffGameShop, LanoraStaffBaseClass);

  public:
    float servingDuration = 1.5f;  ///< seconds for each line, and to hand it all over

  protected:
    void OnUpdate() override;
    void InitFSM() override;
    void LookForWork() override;

  private:
    void NextLine();
    bool TakeFromShelf();
    void StepAside();
    void CustomerServed();
    CustomerGameShopOrder* Line();

    Ref<GameShopCustomer> _servedCustomer;
    Ref<GameShopShelf> _targetShelf;
};
