/*
 * Adds the effects of two buffs to the timing of the base class. One delays its start until the
 * hands are washed and then sets a flag on the punch script; the other has the player's speeds
 * worked out again whenever it starts or ends.
 */
#include "player/buffs/PlayerBuffs.h"

#include "engine/animation/Animator.h"
#include "engine/render/ParticleEmitter.h"
#include "player/PlayerPunchScript.h"
#include "player/PlayerScript.h"

DESCRIBE(PlayerBuff1HitPunch) {
    FIELDS(soapParticle);
}
DESCRIBE(PlayerBuffMoveSpeed) {}

// --- one punch is enough

void PlayerBuff1HitPunch::OnStart() {
    for (const Ref<Object>& soap : soapParticle) {
        if (!soap) continue;
        soap->SetActive(false);
        for (const Ref<ParticleEmitter>& foam : soap->GetAllInChildren<ParticleEmitter>(true)) particles.push_back(foam);
    }
}

static void WashHands(bool washing) {
    Ref<Animator> hand = PlayerScript::Instance()->mainPlayerHandAnimator;
    if (hand && hand->Has("IsCuciTangan")) hand->Set("IsCuciTangan", washing);
}

void PlayerBuff1HitPunch::ActivateBuff(float duration) {
    WashHands(true);
    for (const Ref<Object>& soap : soapParticle) {
        if (soap) soap->SetActive(true);
    }
    for (const Ref<ParticleEmitter>& foam : particles) {
        foam->SetEmission(true);
        foam->Play();
    }
    // A new activation during the washing replaces the waiting one, so the buff starts once,
    // kWashing seconds after the latest call. One that already runs keeps counting down meanwhile.
    Tween::Cancel(washed);
    washed = Tween::Later(object(), kWashing, [self = Ref<PlayerBuff1HitPunch>(this), duration] {
                 // Names the base class outright: a virtual call would land in this override again
                 // and restart the washing without end.
                 self->PlayerBuffBaseClass::ActivateBuff(duration);
                 PlayerScript::Instance()->playerPunchScript->is1HitPunch = true;
                 WashHands(false);
                 for (const Ref<ParticleEmitter>& foam : self->particles) foam->SetEmission(false);
             }).Id();
}

void PlayerBuff1HitPunch::DeactivateBuff() {
    PlayerBuffBaseClass::DeactivateBuff();
    PlayerScript::Instance()->playerPunchScript->is1HitPunch = false;
}

// --- faster; PlayerScript works the speeds out, together with the skills

void PlayerBuffMoveSpeed::ActivateBuff(float duration) {
    PlayerBuffBaseClass::ActivateBuff(duration);
    // Comes after the base call, which sets isActive; PlayerBuffManager::Factor counts only active
    // buffs. DeactivateBuff keeps the same order.
    PlayerScript::Instance()->RecalculateSkillBuff();
}

void PlayerBuffMoveSpeed::DeactivateBuff() {
    PlayerBuffBaseClass::DeactivateBuff();
    PlayerScript::Instance()->RecalculateSkillBuff();
}
