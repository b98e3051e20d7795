// Objects that react to what the player holds: a marked spot that shows while something can be placed there, say.
#pragma once

#include "engine/World.h"

namespace BuildSystem {
class BuildItem;
}
using namespace engine;

ENUM(PlaceableItemTypeEnum, Ground = 0, Wall = 1, Ceiling = 2, Table = 3);

/// Hears of every change in the hand while it is enabled, and of what is there when the game has loaded.
class HeldItemListener : public Component {
    COMPONENT(HeldItemListener, Component);

  protected:
    HeldItemListener() = default;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnStarted() override;
    virtual void HeldItemChanged(Asset<BuildSystem::BuildItem> item) = 0;

  private:
    void Listen();
    void StopListening();
    void Changed(Asset<BuildSystem::BuildItem> item) { HeldItemChanged(item); }
};

/// Tells whether the held thing can be placed, on a certain kind of surface if wanted.
class PickupListener : public HeldItemListener {
    COMPONENT(PickupListener, HeldItemListener);

  public:
    bool activateOnlyOnHoldingPlaceableItem = true;
    bool activateForAllPlaceableTypes = true;
    PlaceableItemTypeEnum activateForPlaceableType = PlaceableItemTypeEnum::Ground;
    Event<bool> onPickup;

  protected:
    void HeldItemChanged(Asset<BuildSystem::BuildItem> item) override;

  private:
    bool FitsPlaceableType(const BuildSystem::BuildItem& item) const;
};

/// Tells whether one of certain things is held.
class SpecificItemPickupListener : public HeldItemListener {
    COMPONENT(SpecificItemPickupListener, HeldItemListener);

  public:
    std::vector<std::string> itemsList;  ///< ids
    Event<> OnHoldingSpecifiedItem;
    Event<> OnNotHoldingSpecifiedItem;

  protected:
    void HeldItemChanged(Asset<BuildSystem::BuildItem> item) override;
};
