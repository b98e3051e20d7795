/*
 * Handles one card of the pick: a click asks the game for the round's single pick, draws by chance
 * what the card is, turns it over and then tells the listeners of OnClick. The kind it was dealt
 * with is only provisional until then.
 */
#include "minigames/casino/casiyes/CasiyesCardObject.h"

#include "core/CoreExtension.h"
#include "engine/Tween.h"
#include "engine/ui/Image.h"
#include "minigames/casino/CardTurn.h"
#include "minigames/casino/casiyes/CasiyesMiniGame.h"

DESCRIBE(CasiyesCardObject) {
    FIELDS(image, back);
}

void CasiyesCardObject::OnCreated() {
    onClick.Add(this, &CasiyesCardObject::Pick);
}

void CasiyesCardObject::SetCardDatas(const Ref<CasiyesMiniGame>& game, const CasiyesCardSO& card) {
    manager = game;
    SetCardDatas(card);
}

void CasiyesCardObject::SetCardDatas(const CasiyesCardSO& card) {
    id = card.id;
    face = card.cardImage.empty() ? Asset<Sprite>() : CoreExtension::GetRandomItem(card.cardImage);
    image->sprite = back;
    Tween::CancelAll(image->object());
    image->object()->SetLocalScale(Vec3(1));
    // Here percentage is the payout factor; the odds are in percentageChance.
    multiplier = card.percentage;
    audioName = card.audioName;
}

void CasiyesCardObject::Pick() {
    if (!manager->TakeClick()) return;
    // Must come before Flip, because dealing the card anew cancels the tweens on the image and
    // puts the back on.
    DrawKind();
    Flip();
}

/// Where it lay says nothing: the kinds have their own chances. Beyond the sum of them it stays what it is.
void CasiyesCardObject::DrawKind() {
    const float drawn = Random::Range(0.f, 100.f);
    std::vector<Asset<CasiyesCardSO>>& kinds = manager->collectionSO->cards;
    CoreExtension::Shuffle(kinds);
    float sum = 0;
    for (const Asset<CasiyesCardSO>& kind : kinds) {
        sum += kind->percentageChance;
        // With chances of 60 and 40, a draw of 75 passes the first kind and takes the second,
        // where the sum is 100.
        if (drawn <= sum) return SetCardDatas(*kind);
    }
}

void CasiyesCardObject::Flip() {
    TurnCard(image->object(), 0.2f, [this] { image->sprite = face; },
             [this] { OnClick(Ref<CasiyesCardObject>(this)); });
}
