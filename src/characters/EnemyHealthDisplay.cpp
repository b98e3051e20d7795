/*
 * Opens, fills and closes a floating bar; SetHP sets the full amount that later calls of
 * UpdateHealthUI are measured against.
 */
#include "characters/EnemyHealthDisplay.h"

#include "core/animation/AnimationOpenClose.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

DESCRIBE(EnemyHealthDisplay) {
    FIELDS(healthSlider, uiAnimator, canvasGroup);
    OPERATIONS(DisplayHealth, HideHealth);
}

void EnemyHealthDisplay::DisplayHealth() {
    uiAnimator->AnimationOpen();
    isHealthBarActive = true;
}

void EnemyHealthDisplay::HideHealth(bool instant) {
    if (instant) {
        canvasGroup->alpha = 0;
        isHealthBarActive = false;
    } else {
        // The bar counts as active until the closing animation calls back.
        uiAnimator->AnimationClose(
            {}, {}, [self = Ref<EnemyHealthDisplay>(this)] { self->isHealthBarActive = false; });
    }
}

void EnemyHealthDisplay::UpdateLookAtPlayer() {
    LookAtCamScript::UpdateLookAtPlayer();
    // Replaces the base's rotation, but keeps the place and scale it may have set.
    if (mainCam) object()->SetRotation(mainCam->Rotation());
}

void EnemyHealthDisplay::SetHP(float value) {
    // At least 1, so that SetHP(0) shows an empty bar instead of dividing by zero.
    full = std::max(value, 1.f);
    UpdateHealthUI(value);
}

void EnemyHealthDisplay::UpdateHealthUI(float value) {
    healthSlider->SetFillAmount(value / full);
}
