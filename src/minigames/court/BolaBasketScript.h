#pragma once

#include "core/objects/EntityEnumFlag.h"

/// The ball: counts once for each throw.
class BolaBasketScript : public EntityEnumFlag {
    COMPONENT(BolaBasketScript, EntityEnumFlag);

  public:
    bool isThrown = false;

    void OnThrow() { isThrown = true; }
    void OnGetIntoRing() { isThrown = false; }
};
