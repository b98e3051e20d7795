/*
 * Shows a boss's name and health. SetBossHP prepares the slider for a new fight, after which
 * UpdateBossHealthUI only moves it.
 */
#include "combat/EnemyBossHealthDisplay.h"

#include <fmt/core.h>

#include "core/animation/AnimationOpenClose.h"
#include "core/language/UITextLanguage.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Slider.h"

DESCRIBE(EnemyBossHealthDisplay) {
    FIELDS(nameTag, healtText, healthSlider, uiAnimator, canvasGroup);
    OPERATIONS(DisplayHealth, HideHealth);
}

void EnemyBossHealthDisplay::SetBossHP(int value, const std::string& enemyName) {
    nameTag->SetStringID(enemyName);
    // The range goes first, because the update reads the maximum for its text back from the
    // slider.
    healthSlider->SetRange(0, float(value));
    UpdateBossHealthUI(value);
}

void EnemyBossHealthDisplay::UpdateBossHealthUI(int value) {
    healthSlider->SetValue(float(value));
    healtText->SetText(fmt::format("{}/{}", healthSlider->value, healthSlider->most));
}

void EnemyBossHealthDisplay::DisplayHealth() {
    uiAnimator->AnimationOpen();
}

void EnemyBossHealthDisplay::HideHealth(bool instant) {
    if (instant) {
        // Skips the closing animation, which suits the hidden start in OnCreated.
        canvasGroup->SetAlpha(0);
    } else {
        uiAnimator->AnimationClose();
    }
}
