#pragma once

#include "interaction/TriggerEventBaseClass.h"

namespace engine {
class Collider;
}
class NPCIconData;

/// Somebody who buys what the player holds, and asks first when a quest needs it.
class OnTriggerSellRecycleItem : public TriggerEventBaseClass {
    COMPONENT(OnTriggerSellRecycleItem, TriggerEventBaseClass);

  public:
    Ref<Collider> coll;               ///< off for a moment after each sale; the own one when unset
    TextKey noItemHeldPopUpStringID;  ///< said when the hand is empty
    Asset<NPCIconData> npcData;       ///< who says it
    Event<> OnItemSold;               ///< before the money is paid

    void Execute() override;

  protected:
    void OnCreated() override;

  private:
    void Sell();
};
