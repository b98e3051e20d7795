/*
 * Shrinks the card's width to 0, calls changeSides at that moment, when the swap can't be seen,
 * and widens it again before done runs. Only done may be left empty.
 */
#include "minigames/casino/CardTurn.h"

#include "engine/Tween.h"

void TurnCard(const Ref<Object>& card, float half, std::function<void()> changeSides, std::function<void()> done) {
    Tween::Value(card, 1, 0, half, [card](float width) { card->SetLocalScale({width, 1, 1}); }).Then([=] {
        changeSides();
        Tween::Value(card, 0, 1, half, [card](float width) { card->SetLocalScale({width, 1, 1}); }).Then([=] {
            if (done) done();
        });
    });
}
