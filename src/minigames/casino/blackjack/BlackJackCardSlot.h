#pragma once

#include "engine/World.h"

class BlackJackCardObject;
using namespace engine;

/// A hand: the player's, or the banker's.
class BlackJackCardSlot : public Component {
    COMPONENT(BlackJackCardSlot, Component);

  public:
    /// Fans it out with the others.
    void AddCard(const Ref<BlackJackCardObject>& card, bool flip);
    void FlipAll();
    /// What was in it; it is empty then.
    std::vector<Ref<BlackJackCardObject>> RemoveAll();
    const std::vector<Ref<BlackJackCardObject>>& Cards() const { return cards; }

    /// The best total: aces count 11 as long as that isn't too much.
    int GetPoint();
    int GetMinPoint();  ///< with every ace as 1
    bool HasAceCard() const { return !aList.empty(); }

  private:
    int CalcPoint() const;
    std::vector<Ref<BlackJackCardObject>> cards, aList;  ///< in the order they were dealt; the second: the aces
};
