#pragma once

#include "interaction/doors/InteractAndAutomaticDoor.h"

/// Can be used while the casino is open, and shuts with it.
class CasinoDoor : public InteractAndAutomaticDoor {
    COMPONENT(CasinoDoor, InteractAndAutomaticDoor);

  public:
    void OnInteract() override;

  protected:
    void Init() override;

  private:
    void FollowCasino();
    void CasinoClosed();
};
