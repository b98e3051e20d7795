#pragma once

#include "events/obstacles/NPCThief.h"

/// Takes nothing but what comes from where he does. The guard won't touch him.
class NPCAlienThief : public NPCThief {
    COMPONENT(NPCAlienThief, NPCThief);

  public:
    bool IsHuntedByGuard() const override { return false; }

  protected:
    bool Wants(const Ref<Object>& item) const override;
};
