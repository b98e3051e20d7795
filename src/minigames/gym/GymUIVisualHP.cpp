/*
 * Plays the gain in maximum health after a won workout. Init keeps the bar's layout, Set restores
 * it and notes the maximum before the round, and Action counts from there to the maximum it finds
 * then. So the reward has to fall between Set and Action.
 */
#include "minigames/gym/GymUIVisualHP.h"

#include <fmt/core.h>

#include <cmath>

#include "engine/Tween.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerScript.h"

DESCRIBE(GymUIVisualHP) {
    FIELDS(target, sliderVisual, hpText, healthIncreaseText);
}

static Ref<PlayerHealthSystem> Health() { return PlayerScript::Instance()->playerHealth; }

void GymUIVisualHP::Init() {
    startPosition = sliderVisual->AnchoredPosition();
    startSize = sliderVisual->SizeDelta();
    object()->SetActive(false);
}

void GymUIVisualHP::Set() {
    sliderVisual->SetAnchoredPosition(startPosition);
    sliderVisual->SetSizeDelta(startSize);
    initHp = Health()->maxHealthPoint();
    hpText->text = fmt::format("{:.0f}", std::floor(initHp));
}

void GymUIVisualHP::Action(std::function<void()> done) {
    object()->SetActive(true);
    const float reached = Health()->maxHealthPoint();
    if (healthIncreaseText) healthIncreaseText->text = fmt::format("+ {:.0f}", reached - initHp);

    const Vec2 from = sliderVisual->AnchoredPosition();
    Tween::Value(Ref<Object>(object()), 0, 1, 1, [this, from, reached](float share) {
        sliderVisual->SetAnchoredPosition({from.x + (target.x - from.x) * share, from.y});
        // Rounded down on the way: from 100 to 102 the text reads 101 at the half.
        hpText->text = fmt::format("{:.0f}", std::floor(initHp + (reached - initHp) * share));
    }).Then([this, done = std::move(done)] {
        // The full value stays readable for half a second; done comes after the hiding.
        Tween::Later(Ref<Object>(object()), 0.5f, [this, done] {
            object()->SetActive(false);
            done();
        });
    });
}
