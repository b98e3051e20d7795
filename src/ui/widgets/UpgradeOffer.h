// How anything that gets better for money is offered: tools, bags, machines, rooms.
#pragma once

#include "engine/World.h"

namespace engine {
class Image;
class Text;
}  // namespace engine
struct ItemPrice;
using namespace engine;

/// A button that buys the next tier; a mark takes its place when there is nothing more to buy.
struct UpgradeOffer {
    RECORD(UpgradeOffer);
    Ref<Object> button, maxLevelIndicator;
    Ref<Image> priceIcon;
    Ref<Text> priceText;

    void Show(const ItemPrice* price) const;  ///< null: nothing more to buy

    /// Asks before the money goes. The question's text may hold {name} and {price}.
    static void Ask(const std::string& titleStringID, const std::string& questionStringID,
                    const std::string& name, const ItemPrice& price, std::function<void()> buy);
    /// For whatever makes the venue better, on its screen or in front of the thing itself; refused at once when the
    /// money is short.
    static void AskForVenue(const std::string& name, const ItemPrice& price, std::function<void()> buy);
};
