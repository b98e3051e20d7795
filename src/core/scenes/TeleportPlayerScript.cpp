/*
 * Moves the player once the fade has covered the screen, then raises OnTeleport. Teleport uses the
 * configured target and leaves the transition's timings at their defaults. CustomTeleport takes
 * its target from the caller, applies the timings set here and adds a sound.
 */
#include "core/scenes/TeleportPlayerScript.h"

#include "player/PlayerScript.h"
#include "ui/UIUtilityManager.h"

DESCRIBE(TeleportPlayerScript) {
    FIELDS(fadeInDur, fadeOutDur, fadeInDelay, fadeOutDelay, audioSource, teleportSFX, targetTeleport, OnTeleport);
    OPERATIONS(Teleport, CustomTeleport, PlaySfx, StopSfx);
}

void TeleportPlayerScript::Teleport() {
    FadeTransitionData fade;
    fade.holds = kWalk | kLook | kAct;
    fade.onFadeInDone = [self = Ref<TeleportPlayerScript>(this)] {
        // The target's pose is read when the fade-in is done, not at the call, so a target that
        // moved meanwhile counts where it is now.
        PlayerScript::Instance()->TeleportPlayer(self->targetTeleport->Position(), self->targetTeleport->EulerAngles(),
                                                 true, true);
        self->OnTeleport();
    };
    UIUtilityManager::Instance()->FadeTransition(fade);
}

void TeleportPlayerScript::CustomTeleport(Ref<Object> target) {
    Ref<TeleportPlayerScript> self(this);
    FadeTransitionData fade;
    fade.fadeInStartDelay = fadeInDelay;
    fade.fadeInDur = fadeInDur;
    fade.fadeOutStartDelay = fadeOutDelay;
    fade.fadeOutDur = fadeOutDur;
    fade.holds = kWalk | kLook | kAct;
    fade.onFadeInDone = [self, target] {
        PlayerScript::Instance()->TeleportPlayer(target->Position(), target->EulerAngles(), true, true);
        self->PlaySfx();
        self->OnTeleport();
    };
    // Cuts off a clip that outlasts the fade-out.
    fade.onFadeOutDone = [self] { self->StopSfx(); };
    UIUtilityManager::Instance()->FadeTransition(fade);
}

void TeleportPlayerScript::PlaySfx() {
    // The sound is optional: it takes both a source and a clip with a path.
    if (audioSource && !teleportSFX.Path().empty()) audioSource->PlayClip(teleportSFX);
}

void TeleportPlayerScript::StopSfx() {
    if (audioSource && !teleportSFX.Path().empty()) audioSource->Stop();
}
