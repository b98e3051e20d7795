// What the venue's kitchen offers.
#pragma once

#include "core/SceneInstance.h"
#include "interaction/building/BuildItem.h"

struct OfferedFood {
    RECORD(OfferedFood);
    Asset<BuildSystem::BuildItem> food;
    float price = 0;  ///< Lp
};

class FoodMachinesManager : public SceneInstance<FoodMachinesManager> {
    COMPONENT(FoodMachinesManager, SceneInstance);

  public:
    std::vector<OfferedFood> offeredFoods;
    bool IsFoodUnlocked(const Asset<BuildSystem::BuildItem>& foodItem) const { return Find(foodItem) != nullptr; }
    float GetFoodPrice(const Asset<BuildSystem::BuildItem>& foodItem) const;  ///< 0 for food that isn't offered

  private:
    const OfferedFood* Find(const Asset<BuildSystem::BuildItem>& foodItem) const;
};
