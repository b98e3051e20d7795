#include "player/PlayerOutOfBoundsTeleport.h"

#include "engine/physics/Collider.h"
#include "player/PlayerScript.h"
#include "ui/UIUtilityManager.h"

DESCRIBE(PlayerOutOfBoundsTeleport) {
    FIELDS(targetTeleport);
}

void PlayerOutOfBoundsTeleport::OnTriggerEnter(Ref<Collider> other) {
    if (other->object()->tag != "Player") return;
    auto free = [](bool value) {
        Ref<PlayerScript> player = PlayerScript::Instance();
        player->SetPlayerCanMove(value);
        player->SetLook(value);
    };
    free(false);
    FadeTransitionData fade;
    fade.onFadeInDone = [target = targetTeleport] {
        PlayerScript::Instance()->TeleportPlayer(target->Position(), target->EulerAngles(), true, false);
    };
    fade.onFadeOutDone = [free] { free(true); };
    UIUtilityManager::Instance()->FadeTransition(fade);
}
