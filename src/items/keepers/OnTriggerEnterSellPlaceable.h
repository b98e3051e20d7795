#pragma once

#include "core/objects/EntityEnumFlag.h"
#include "interaction/PickablesScript.h"

/// A box at a shop: what the player drops into it lies there until its keeper buys it all.
class OnTriggerEnterSellPlaceable : public Component {
    COMPONENT(OnTriggerEnterSellPlaceable, Component);

  public:
    bool isSpecificItem = false;         ///< takes only things with one of these flags
    std::vector<EntityEnum> enumEntity;

    int Count();
    std::vector<Asset<BuildSystem::BuildItem>> Items();
    /// Lp for all of it: a percentage of what it cost, or the player's own one from a skill where that is higher.
    float CountMoney(float percentageProfit);
    /// Nobody takes them out again.
    void SetAllPickableLayerDefault();
    void DestroyAllPickable();

  protected:
    void OnTriggerEnter(Ref<Collider> other) override;
    void OnTriggerExit(Ref<Collider> other) override;

  private:
    bool Takes(const Ref<Object>& thing) const;
    std::vector<Ref<PickablesScript>> pickList;
};
