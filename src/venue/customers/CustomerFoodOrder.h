// What a customer wants to eat and drink.
#pragma once

#include "interaction/building/BuildItem.h"

/// One line of an order.
struct CustomerFoodOrder {
    RECORD(CustomerFoodOrder);
    Vec2 amountOrderedRandom{0, 2};            ///< from, to; both possible
    Asset<BuildSystem::BuildItem> buildItem;   ///< the food
    bool isOrdering = false;
    int amountOrdered = 0;
    int amountGiven = 0;

    bool IsServed() const { return amountGiven >= amountOrdered; }
    std::string FoodID() const { return buildItem ? buildItem->itemID : ""; }
};

/// Food that a member of the staff carries to a customer.
struct FoodStaffHeldFood {
    Asset<BuildSystem::BuildItem> buildItem;
    int amountHeld = 0;
    int amountNeeded = 0;
};

/// A line as the station saves it.
struct SavedCustomerFoodOrder {
    RECORD(SavedCustomerFoodOrder);
    std::string foodBuildItemID;
    int amountOrdered = 0;
    int amountGiven = 0;
};
struct SavedCustomerFoodOrderContainer {
    RECORD(SavedCustomerFoodOrderContainer);
    std::vector<SavedCustomerFoodOrder> foodOrderList;
};
