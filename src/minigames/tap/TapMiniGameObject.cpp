/*
 * Runs one pop-up button from its appearance to a single outcome. Spawn opens it to input and
 * starts a two-second timer; a tap, that timer or Remove end in Resolve, which accepts the first
 * of them, hides the button and passes it to the OnClick listeners.
 */
#include "minigames/tap/TapMiniGameObject.h"

#include "engine/Random.h"
#include "engine/Tween.h"
#include "engine/ui/Image.h"

DESCRIBE(TapMiniGameObject) {
    FIELDS(tapButton, tapImage);
}

static const Color kNormal(1, 1, 1, 1), kGold(1, 235 / 255.f, 4 / 255.f, 1), kRed(1, 0, 0, 1);

void TapMiniGameObject::OnCreated() {
    object()->SetLocalScale({1, 4, 2});
}

void TapMiniGameObject::Spawn() {
    state = TapObjectState::ACTIVE;
    canReceiveInput = true;
    object()->SetActive(true);  // the first time this gives it its place and size
    object()->SetLocalPosition({float(Random::Range(-518, 536)), float(Random::Range(-255, 277)), 0});
    expiry_ = Tween::Later(Ref<Object>(object()), 2, [this] { Wrong(); }).Id();
}

void TapMiniGameObject::SetTapID(TapMiniGameID newID) {
    id = newID;
    // Without this, each new kind would add one more Correct listener; NONE leaves the button with
    // none.
    tapButton->onClick.RemoveListeners();
    if (id == TapMiniGameID::NONE) return;
    tapImage->color = id == TapMiniGameID::GOLD ? kGold : id == TapMiniGameID::RED ? kRed : kNormal;
    tapButton->onClick.Add(this, &TapMiniGameObject::Correct);
}

void TapMiniGameObject::Remove() {
    if (isActive()) Resolve(TapObjectState::INACTIVE);
}

void TapMiniGameObject::Resolve(TapObjectState outcome) {
    if (!canReceiveInput) return;
    Tween::Cancel(std::exchange(expiry_, -1));  // it may be shown again before that time is up
    canReceiveInput = false;
    // Set before OnClick fires, because listeners read the outcome from the state.
    state = outcome;
    object()->SetActive(false);
    tapImage->color = kNormal;
    OnClick(Ref<TapMiniGameObject>(this));
}
