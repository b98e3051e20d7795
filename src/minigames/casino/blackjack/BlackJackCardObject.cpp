/*
 * Turns a card ID into points and shows the card's back or its face.
 */
#include "minigames/casino/blackjack/BlackJackCardObject.h"

#include "engine/Tween.h"
#include "engine/ui/Image.h"
#include "minigames/casino/CardTurn.h"

DESCRIBE(BlackJackCardObject) {
    FIELDS(image, back);
}

void BlackJackCardObject::SetID(int newID) {
    id = newID;
    // ID 14 is an ace (13 % 13 + 1 = 1) and counts 11; ID 26 is a king (13) and counts 10.
    point = Number() == 1 ? 11 : std::min(Number(), 10);
}

void BlackJackCardObject::ShowBack() {
    fliped = false;
    image->sprite = back;
    image->object()->SetLocalScale(Vec3(1));
}

void BlackJackCardObject::Flip() {
    // The flag is set before the turn starts, so a second call in the middle of it does nothing.
    if (std::exchange(fliped, true)) return;
    TurnCard(image->object(), 0.2f, [this] { image->sprite = face; });
}
