#pragma once

#include "engine/Describe.h"

ENUM(AddItemToEnum, Bag = 0, QuestBag = 1);
ENUM(RemoveItemFromEnum, All = 0, Hotbar = 1, Bag = 2, QuestBag = 3);

/// Items that a quest gives to the player or takes away.
struct ItemToAddRemove {
    RECORD(ItemToAddRemove);
    std::string itemID;
    int amount = 1;
    std::string itemProperty;       ///< its state; only for a single one
    bool showPopUpWhenAdd = false;
    AddItemToEnum addItemTo = AddItemToEnum::Bag;
    bool removeAllInstanceOfItems = false;
    RemoveItemFromEnum removeItemFrom = RemoveItemFromEnum::All;  ///< All: so many from each

    /// Those that find no room are lost. An unknown id does nothing.
    void Add(AddItemToEnum to) const;
    void Remove() const;
};
