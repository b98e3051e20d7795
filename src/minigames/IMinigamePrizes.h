#pragma once

#include "items/chests/ItemDropChances.h"

/// A spot where things can be won.
class IMinigamePrizes {
  public:
    virtual ~IMinigamePrizes() = default;
    /// The usual tables, in their order; what comes once in a while stays a surprise.
    virtual std::vector<const ItemDropChances*> PrizeTables() const = 0;
};
