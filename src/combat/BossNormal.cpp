/*
 * Gives the common boss a ragdoll fall and a sound of his own when hit. Fall drops the body after
 * the common fall, and InitializeEnemy undoes that before it sets him up again.
 */
#include "combat/BossNormal.h"

#include "combat/AnimationControllerBoss.h"
#include "characters/RagdollController.h"

DESCRIBE(BossNormal) {
    FIELDS(isOverrideSfxTakeDamage, overrideSfxTakeDamage);
}

BossNormal::BossNormal() {
    swingSound = "Punch Swish";
    strikeSound = "Player Hit";
}

/// Who lies there stands up again.
void BossNormal::InitializeEnemy(bool reset) {
    FallLikeADoll(false);
    BossBaseClass::InitializeEnemy(reset);
}

void BossNormal::TakeDamage(int value) {
    int before = Health();
    BossBaseClass::TakeDamage(value);
    // Health is compared, not the value, so a blow that was refused makes no sound here.
    if (Health() < before) PlaySound(isOverrideSfxTakeDamage ? overrideSfxTakeDamage : "Preman Hit");
}

void BossNormal::Fall() {
    BossBaseClass::Fall();
    FallLikeADoll(true);
}

void BossNormal::FallLikeADoll(bool on) {
    bossAnimator->SetBodyEnabled(!on);
    bossAnimator->SetBlendShapeEyeClosed(on);
    ragdollController->SetRagdoll(on);
}
