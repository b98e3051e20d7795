#pragma once

struct ItemPrice;

/// The player pays for a better tool, bag or machine. Who can't is told so, and nothing changes.
bool PayForUpgrade(const ItemPrice& price);
