/*
 * Lets the shared hand swap of PlayerHandModels work on the hand held by PlayerScript.
 */
#include "venue_services/PlayerHandChangeSystem.h"

#include "engine/animation/Animator.h"
#include "player/PlayerScript.h"
#include "player/controller/Player.h"
#include "player/controller/PlayerMovement.h"

DESCRIBE(PlayerHandChangeSystem) { FIELDS(handModelDisplay); }

Ref<Object> PlayerHandChangeSystem::CurrentHand() const { return PlayerScript::Instance()->mainPlayerHand; }

void PlayerHandChangeSystem::UseHand(const Ref<Object>& hand) {
    Ref<PlayerScript> player = PlayerScript::Instance();
    player->mainPlayerHand = hand;
    player->mainPlayerHandAnimator = hand->GetInChildren<Animator>(true);
    // The movement controller holds its own reference to the animator, which must follow the swap
    // or it would still point at the old hand's.
    if (player->playerMovementScript) player->playerMovementScript->controller->handAnimator = player->mainPlayerHandAnimator;
}
