/*
 * Sets the talking flag and draws a new variant at every call, when the talking stops too; without
 * an Animator it does nothing.
 */
#include "characters/TalkingNPCScript.h"

#include "engine/Random.h"
#include "engine/animation/Animator.h"

DESCRIBE(TalkingNPCScript) {
    FIELDS(anim);
    OPERATIONS(SetTalkingAnim);
}

void TalkingNPCScript::SetTalkingAnim(bool isTalking) {
    if (!anim) anim = object()->GetInChildren<Animator>(true);
    if (!anim) return;
    anim->Set("talking", isTalking);
    anim->Set("talkingRandom", float(Random::Range(0, 4)));
}
