#pragma once

struct ItemPrice;

/// The player pays for a better tool, bag or machine. Who can't is told so, and nothing changes.
bool PayForUpgrade(const ItemPrice& price);
/// Tells the player what they lack: money, or the level.
void RefusePurchase(const ItemPrice& price);
