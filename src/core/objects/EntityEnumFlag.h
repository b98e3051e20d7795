// What an object counts as for others: trash, something to sell, an area to sleep in ...
#pragma once

#include "engine/World.h"

using namespace engine;

/// Bit flags; a value may combine several.
ENUM(EntityEnum, None = 0, PlayerSpawnPedRadius = 1, Trash = 2, Sell = 4, BasketBall = 8, CanOpenDoor = 16, SleepArea = 32,
     LanoraArea = 64, NotStealable = 128, Fish = 256, LeastLikelyStealable = 512, AlienItem = 1024, ArcadeArea = 2048);

class EntityEnumFlag : public Component {
    COMPONENT(EntityEnumFlag, Component);

  public:
    std::vector<EntityEnum> _entityEnum;

    /// All its flags together.
    EntityEnum GetEntityEnum() const;
    bool Has(EntityEnum flag) const { return (int(GetEntityEnum()) & int(flag)) != 0; }
    /// The object, or one above it when `parentsToo`, has the flag.
    static bool Has(const Ref<Object>& object, EntityEnum flag, bool parentsToo = false);
};
