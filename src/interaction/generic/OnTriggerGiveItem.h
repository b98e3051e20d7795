#pragma once

#include "interaction/TriggerEventBaseClass.h"

namespace BuildSystem {
class BuildItem;
}

/// Takes what the player holds. Offered only while it is the right thing.
class OnTriggerGiveItem : public TriggerEventBaseClass {
    COMPONENT(OnTriggerGiveItem, TriggerEventBaseClass);

  public:
    std::vector<Asset<BuildSystem::BuildItem>> requiredItems;  ///< any of them
    std::vector<std::string> requiredItemProperties;           ///< its state must be one of these; empty: any
    Event<Asset<BuildSystem::BuildItem>> OnItemGiven;
    Event<Ref<Object>> OnGameObjectGiven;
    Event<> OnNotEnoughItems;
    TextKey notTheRequiredItemStringID = "not-the-required-item";
    bool immediateDestroyGivenItem = true;

    void Execute() override;
    /// Whether the held thing will do; hands it out either way.
    bool CheckItem(Asset<BuildSystem::BuildItem>& heldItem, Ref<Object>& heldObj) const;
    bool CheckItem() const;
    void CheckAndGiveItem();
};
