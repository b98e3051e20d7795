#pragma once

#include "engine/World.h"

using namespace engine;

/// On a thing for sale: buying it is what a quest asks for.
class RQBuyInteraction : public Component {
    COMPONENT(RQBuyInteraction, Component);

  public:
    std::string questID;
    std::string questID2;  ///< the one before it

    void BuyingItem();
};
