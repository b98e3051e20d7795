#pragma once

#include <optional>
#include <string>

/// A running billing as a station keeps it: fields between "|". The last two are written by PCs only.
struct SavedBilling {
    std::string customerID;
    float timer = 0;      ///< seconds played
    float duration = 0;   ///< seconds
    float bonus = 0;      ///< Lp
    std::string food;     ///< the customer's orders
    bool hasTroubles = false;
    bool hacker = false, kid = false;  ///< which obstacle event holds the customer

    std::string Write() const;
    /// None for a text that isn't one.
    static std::optional<SavedBilling> Read(const std::string& text);
};
