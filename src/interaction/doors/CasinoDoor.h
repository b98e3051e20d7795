#pragma once

#include "interaction/doors/InteractAndAutomaticDoor.h"

/// Can be used while the casino is open, and shuts with it: for who comes from outside, where its front is.
/// Who is still inside gets out at any time.
class CasinoDoor : public InteractAndAutomaticDoor {
    COMPONENT(CasinoDoor, InteractAndAutomaticDoor);

  public:
    void OnInteract() override;

  protected:
    void Init() override;
    void TriggerEnter(Ref<Object> obj) override;

  private:
    bool LetsThrough(const Object& who) const;
    void CasinoClosed();
};
