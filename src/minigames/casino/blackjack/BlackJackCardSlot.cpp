/*
 * Holds one hand of cards, fans them out and counts their points. AddCard puts aces into aList as
 * well, and GetPoint and GetMinPoint change the points of those aces before CalcPoint adds up the
 * whole hand. The result of CalcPoint alone therefore depends on which of the two ran last.
 */
#include "minigames/casino/blackjack/BlackJackCardSlot.h"

#include <cmath>

#include "engine/Tween.h"
#include "minigames/casino/blackjack/BlackJackCardObject.h"

DESCRIBE(BlackJackCardSlot) {}

void BlackJackCardSlot::AddCard(const Ref<BlackJackCardObject>& card, bool flip) {
    const float place = float(cards.size());
    cards.push_back(card);
    if (card->Number() == 1) aList.push_back(card);
    Ref<Object> body(card->object());
    body->SetParent(object());
    // The third card (place 2) goes to x 100 and y about 26, tilted by -6.
    Tween::MoveLocal(body, {50 * place, 30 * std::cos(glm::radians(-15 * place)), 0}, 0.5f);
    Tween::RotateLocal(body, {0, 0, -3 * place}, 0.5f).Then([self = Ref<BlackJackCardSlot>(this)] {
        // The whole hand turns against the tilt of its cards; the division drops the remainder, so
        // 3 cards give 3 and 4 give 6.
        if (self) Tween::RotateLocal(self->object(), {0, 0, float(3 * (int(self->cards.size()) / 2))}, 0.1f);
    });
    if (flip) Tween::Later(body, 0.25f, [card] { card->Flip(); });
}

void BlackJackCardSlot::FlipAll() {
    for (const Ref<BlackJackCardObject>& card : cards) card->Flip();
}

std::vector<Ref<BlackJackCardObject>> BlackJackCardSlot::RemoveAll() {
    // Emptied together with cards, or GetPoint would go on changing aces that have left the hand.
    aList.clear();
    return std::exchange(cards, {});
}

int BlackJackCardSlot::CalcPoint() const {
    int total = 0;
    for (const Ref<BlackJackCardObject>& card : cards) total += card->point;
    return total;
}

int BlackJackCardSlot::GetPoint() {
    // Aces go back to 11 first, as an earlier count may have lowered them. Then one after another
    // drops to 1 until the hand fits: ace, ace and 9 make 31, then 21.
    for (const Ref<BlackJackCardObject>& ace : aList) ace->point = 11;
    for (const Ref<BlackJackCardObject>& ace : aList) {
        if (CalcPoint() <= 21) break;
        ace->point = 1;
    }
    return CalcPoint();
}

int BlackJackCardSlot::GetMinPoint() {
    // The aces stay at 1 until the next GetPoint.
    for (const Ref<BlackJackCardObject>& ace : aList) ace->point = 1;
    return CalcPoint();
}
