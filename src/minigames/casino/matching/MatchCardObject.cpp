/*
 * Turns one card of the memory game over and tells the game when the turn is done. A click runs
 * Turn, which blocks further clicks through the game's Watch, starts the animation and ends in
 * Settle. For a front, Settle raises OnClick; for a back, it frees the card for the next click.
 * OnBackFlip takes the same path the other way.
 */
#include "minigames/casino/matching/MatchCardObject.h"

#include "core/sound/AudioManager.h"
#include "engine/Tween.h"
#include "engine/ui/Image.h"
#include "minigames/casino/CardTurn.h"
#include "minigames/casino/matching/MatchingCardMiniGame.h"

DESCRIBE(MatchCardObject) {
    FIELDS(frontFace, backFace, delayFlip, delayBackFlip);
}

void MatchCardObject::OnCreated() {
    onClick.Add(this, &MatchCardObject::Turn);
}

void MatchCardObject::SetCardDatas(const Ref<MatchingCardMiniGame>& game, const MatchCardSO& card) {
    Tween::CancelAll(object());
    manager = game;
    frontFace->sprite = card.cardImage;
    // TransparentCard leaves a found card's front at half alpha, so a new deal has to restore it.
    frontFace->color.a = 1;
    index = card.index;
    state = CardState::Back;
    matched = clicked = handleFallError = false;
    object()->SetLocalScale(Vec3(1));
    SwitchFaces();
}

void MatchCardObject::SwitchFaces() {
    frontFace->object()->SetActive(state == CardState::Front);
    backFace->object()->SetActive(state == CardState::Back);
}

void MatchCardObject::Turn() {
    if (clicked || !manager->CanClick()) return;
    clicked = handleFallError = true;
    manager->Watch();
    if (state != CardState::Back) return;
    state = CardState::Front;
    manager->AssignHandleCardFallError(this);
    TurnCard(object(), delayFlip, [this] {
        SwitchFaces();
        AudioManager::Instance()->PlaySFX("Flip Card");
    }, [this] { Settle(); });
}

void MatchCardObject::OnBackFlip() {
    state = CardState::Back;
    handleFallError = true;
    manager->AssignHandleCardFallError(this);
    AudioManager::Instance()->PlaySFX("Flip Card");
    TurnCard(object(), delayBackFlip, [this] { SwitchFaces(); }, [this] { Settle(); });
}

void MatchCardObject::Settle() {
    manager->UnAssignHandleCardFallError(this);
    // A found card isn't turned back, so its clicked stays true and Turn ignores it until the next
    // deal.
    if (state == CardState::Back) {
        clicked = false;
    } else {
        OnClick(Ref<MatchCardObject>(this));
    }
}

// Jumps to the end of a turn: the tweens stop, the faces and scale get their final look, and
// Settle runs in place of the animation's last callback.
void MatchCardObject::CheckState() {
    if (!handleFallError) return;
    Tween::CancelAll(object());
    SwitchFaces();
    object()->SetLocalScale(Vec3(1));
    Settle();
}

void MatchCardObject::TransparentCard() {
    Tween::Alpha(frontFace->object(), 0.5f, 0.05f);
}
