/*
 * Deals from a shrinking list of the card numbers 1 to 52, so no card comes twice unless it is put
 * back.
 */
#include "minigames/casino/blackjack/BlackJackDealer.h"

#include <numeric>

#include "engine/Random.h"
#include "minigames/casino/blackjack/BlackJackCardObject.h"

BlackJackDealer::BlackJackDealer(Asset<BlackJackSetting> settings) : settingSO(std::move(settings)), availableIndex(52) {
    std::iota(availableIndex.begin(), availableIndex.end(), 1);
}

void BlackJackDealer::GetRandomCard(BlackJackCardObject& card) {
    id = Random::Range(0, int(availableIndex.size()));
    cardIndex = availableIndex.at(size_t(id));
    availableIndex.erase(availableIndex.begin() + id);
    card.SetID(cardIndex);
    card.face = settingSO->cardList.at(size_t(cardIndex - 1));
}

void BlackJackDealer::ReturnCardIndex() {
    // Only the last draw can go back, and only once: both fields are -1 afterwards, so a second
    // call does nothing.
    if (id < 0 || cardIndex < 0) return;
    availableIndex.insert(availableIndex.begin() + id, cardIndex);
    id = cardIndex = -1;
}
