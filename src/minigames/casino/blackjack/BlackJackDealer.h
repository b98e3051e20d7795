#pragma once

#include <vector>

#include "minigames/casino/blackjack/BlackJackSetting.h"

class BlackJackCardObject;

/// The deck of one round.
class BlackJackDealer {
  public:
    explicit BlackJackDealer(Asset<BlackJackSetting> settings);
    /// Makes the card one of those left.
    void GetRandomCard(BlackJackCardObject& card);
    void ReturnCardIndex();  ///< puts the last one back
    int Left() const { return int(availableIndex.size()); }

  private:
    Asset<BlackJackSetting> settingSO;
    std::vector<int> availableIndex;
    int id = -1, cardIndex = -1;  ///< of the last draw: where it lay, and which it was
};
