#pragma once

#include "interaction/TriggerEventBaseClass.h"

namespace BuildSystem {
class BuildItem;
}

/// A thing on display that can be bought: one goes into the player's bag.
class OnTriggerBuyBuildItem : public TriggerEventBaseClass {
    COMPONENT(OnTriggerBuyBuildItem, TriggerEventBaseClass);

  public:
    Asset<BuildSystem::BuildItem> _item;
    std::string appliedItemProperty;  ///< state that the bought one has
    Event<> OnItemBought;

    const Asset<BuildSystem::BuildItem>& Item() const { return _item; }
    void Execute() override;

  protected:
    void OnStarted() override;
};
