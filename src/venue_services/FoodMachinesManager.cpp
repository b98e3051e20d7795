#include "venue_services/FoodMachinesManager.h"

DESCRIBE(OfferedFood) { FIELDS(food, price); }
DESCRIBE(FoodMachinesManager) { FIELDS(offeredFoods); }

const OfferedFood* FoodMachinesManager::Find(const Asset<BuildSystem::BuildItem>& foodItem) const {
    for (const OfferedFood& offered : offeredFoods) {
        if (offered.food && foodItem && offered.food->itemID == foodItem->itemID) return &offered;
    }
    return nullptr;
}
float FoodMachinesManager::GetFoodPrice(const Asset<BuildSystem::BuildItem>& foodItem) const {
    const OfferedFood* offered = Find(foodItem);
    return offered ? offered->price : 0;
}
