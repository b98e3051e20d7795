// The witch's pot: four things go in, and something else comes flying out.
#pragma once

#include "interaction/PickablesScript.h"

namespace engine {
class ParticleEmitter;
}
class UIWitchCraftingCanvas;

struct ItemRecepie {
    RECORD(ItemRecepie);
    Asset<BuildSystem::BuildItem> product;
    std::vector<Asset<BuildSystem::BuildItem>> ingredient;  ///< whatever goes in must be one of these
};

class ItemCraftingSystem : public Component {
    COMPONENT(ItemCraftingSystem, Component);

  public:
    // --- settings
    std::vector<ItemRecepie> recepies;                 ///< the first that fits counts
    Asset<BuildSystem::BuildItem> failedProduct;
    Ref<Object> itemSpawnPos, itemLandPos;             ///< the way that a product flies
    Ref<UIWitchCraftingCanvas> craftingCanvas;
    Ref<ParticleEmitter> itemSpawnParticle, combiningparticle;
    int maxIngredient = 4;
    float brewHeight = 0.78f;                          ///< metres above the pot's foot
    float combinatingDuration = 3, itemLaunchDuration = 1;  ///< seconds
    Event<> onCraftingStart, onCraftingFinish;

    bool IsReadyToCombine();
    bool IsCombinating() const { return timer > 0; }
    void CombineIngredient();

  protected:
    void OnStarted() override;
    void OnUpdate() override;
    void OnTriggerEnter(Ref<Collider> other) override;
    void OnTriggerExit(Ref<Collider> other) override;

  private:
    Asset<BuildSystem::BuildItem> FindProduct() const;  ///< empty when no recipe fits
    void CombineComplete();
    void ShowSlots();
    void Catch(const Ref<Object>& thing);

    std::vector<Ref<PickablesScript>> insertedObject;
    Ref<Object> product;      ///< in the pot, unseen; a save keeps it
    bool hasSucceeded = false;
    float timer = 0, itemLaunchTimer = 0;
    Ref<Object> spawnedItem;  ///< in flight
};
