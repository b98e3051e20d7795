/*
 * Turns a press of the fire action into one punch with the bare hand. StartPunch only raises
 * _isPunching and fires the animator's trigger; the blow and the swish follow when the clip's
 * events reach the handler at the bottom, which passes them to the punch script of the
 * PlayerScript instance. The flag falls with the clip's last event or with a timer, whichever
 * comes first, and CanPunch refuses a new punch until then.
 */
#include "player/PlayerPunchScript.h"

#include "core/sound/AudioManager.h"
#include "engine/animation/Animator.h"
#include "player/HitFinder.h"
#include "player/IPunchableObject.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerScript.h"
#include "player/controller/InputManager.h"

DESCRIBE(PlayerPunchScript) {
    FIELDS(playerCamera, raycastLayerMask, raycastDist, hitParticle, punchTrigger, longestPunch);
    OPERATIONS(StartPunch, PunchAnimEvent, PlaySwishSFXAnimEvent, PunchingAnimDone);
}
DESCRIBE(PlayerHandAnimEventHandler) {
    OPERATIONS(AnimEventApplyPunch, AnimEventPlaySFXSwish, AnimEventPunchDone);
}

void PlayerPunchScript::OnUpdate() {
    const Ref<InputAction>& fire = Gaitwork::InputManager::Instance()->fireInputAction;
    if (fire && fire->WasPressed()) StartPunch();
}

bool PlayerPunchScript::CanPunch() const {
    Ref<PlayerScript> player = PlayerScript::Instance();
    Ref<PickupPlaceScript> hand = player->pickupScript;
    return !_isPunching && Time::Scale() != 0 && !player->PlayerActionsDisabled() &&
           (!hand || (hand->canPickupThrowSwitch() && !hand->isHoldingObject()));
}

void PlayerPunchScript::StartPunch() {
    if (!CanPunch()) return;
    Ref<Animator> hand = PlayerScript::Instance()->mainPlayerHandAnimator;
    if (!hand) return;
    _isPunching = true;
    hand->Fire(punchTrigger);
    // An interrupted clip never tells its end.
    tweenID = Tween::Later(object(), longestPunch, [self = Ref<PlayerPunchScript>(this)] {
                  self->tweenID = -1;
                  self->_isPunching = false;
              }).Id();
}

void PlayerPunchScript::PunchAnimEvent() { StartRoutine(Strike()); }

/// By what the picture shows: before that the view is a frame behind those who run.
Routine PlayerPunchScript::Strike() {
    co_await EndOfFrame();
    Hit hit = Physics::CastRay(playerCamera->Position(), playerCamera->Forward(), raycastDist, raycastLayerMask, Triggers::Include);
    Ref<IPunchableObject> target = FindHit<IPunchableObject>(hit);
    // The target has the last word: if Punched returns false, there is neither particle nor sound,
    // just as when nothing was hit.
    if (!target || !target->Punched(is1HitPunch)) co_return;
    if (hitParticle) {
        hitParticle->SetPosition(hit.point);
        hitParticle->SetActive(false);  // shown again it begins anew
        hitParticle->SetActive(true);
    }
    AudioManager::Instance()->PlaySFX("PunchHit");
}

void PlayerPunchScript::PlaySwishSFXAnimEvent() {
    AudioManager::Instance()->PlaySFX("PunchSwish");
}

void PlayerPunchScript::PunchingAnimDone() {
    _isPunching = false;
    // The timer must go with its punch. If a clip ended after 0.5 s and the next punch began at
    // 0.6 s, a timer left running would fire at 1.5 s and clear the flag in the middle of the
    // second one.
    Tween::Cancel(std::exchange(tweenID, -1));
}

static Ref<PlayerPunchScript> Fist() {
    return PlayerScript::Instance()->playerPunchScript;
}

void PlayerHandAnimEventHandler::AnimEventApplyPunch() {
    Fist()->PunchAnimEvent();
}

void PlayerHandAnimEventHandler::AnimEventPlaySFXSwish() {
    Fist()->PlaySwishSFXAnimEvent();
}

void PlayerHandAnimEventHandler::AnimEventPunchDone() {
    Fist()->PunchingAnimDone();
}
