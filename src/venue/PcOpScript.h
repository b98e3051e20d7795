// The operator's desk: opens the operator's screen, and tells customers where to stand when they pay.
#pragma once

#include "engine/World.h"

using namespace engine;

class PcOpScript : public Component {
    COMPONENT(PcOpScript, Component);

  public:
    Ref<Object> deskVCam;  ///< the scene camera that looks at its monitor
    Ref<Object> custBayarPosAreaBoundaryTopLeft, custBayarPosAreaBoundaryBotRight;  ///< corners of the place to pay

    void Interacted();
    /// For scenes that seat the player there: the view moves to the monitor at once, the HUD goes.
    void InteractIn();
    void InteractOut();
    bool IsPlayerInPC() const { return isPlayerInPC; }
    Event<> OnExitAnimComplete;  ///< the player stands again

    /// Somewhere between the corners.
    Vec3 GetRandomCustBayarPos() const;

  private:
    void GetUp();
    bool isPlayerInPC = false;
};
