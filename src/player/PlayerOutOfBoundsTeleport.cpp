/*
 * Brings a player who enters its trigger back to a set place, moving them once the fade has
 * covered the picture.
 */
#include "player/PlayerOutOfBoundsTeleport.h"

#include "engine/physics/Collider.h"
#include "player/PlayerScript.h"
#include "ui/UIUtilityManager.h"

DESCRIBE(PlayerOutOfBoundsTeleport) {
    FIELDS(targetTeleport);
}

void PlayerOutOfBoundsTeleport::OnTriggerEnter(Ref<Collider> other) {
    if (other->object()->tag != "Player") return;
    FadeTransitionData fade;
    fade.holds = kWalk | kLook;
    // The target is copied now, so the callback doesn't need this component.
    fade.onFadeInDone = [target = targetTeleport] {
        PlayerScript::Instance()->TeleportPlayer(target->Position(), target->EulerAngles(), true, false);
    };
    UIUtilityManager::Instance()->FadeTransition(fade);
}
